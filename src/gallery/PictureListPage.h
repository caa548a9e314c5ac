#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "gallery/GalleryScrollView.h"

namespace vessa {

// A page with one list of pictures. The list may change at any time: what is seen keeps its place.
class PictureListPage : public PageViewItem {
public:
  void OnInit() override;
  void OnRefresh() override;
  void OnRecycle() override;

  virtual void RefreshSubList() = 0;             // follows what has changed in the data
  virtual void TryAgain() { RefreshSubList(); }  // to get pictures, where there are none
  void RefrehsVisible() { static_cast<ScrollView&>(*m_myScrollView).RefreshItem(); }
  void ScrollToTop(std::function<void()> onFinish);  // only the page that shows
  bool MoveToListItem(const std::string& picName);   // false: it isn't listed
  GalleryScrollView& GetList() const { return *m_myScrollView; }

protected:
  // Where the list was left in this run.
  virtual std::optional<float> GetLastPos() const = 0;
  virtual void UpdateLastPos(int index, Vec2 pos, Vec2 contentPos) = 0;
  // The list is at its upper end as long as its content has moved no further.
  virtual float GetUpperEnd() const { return 0; }
  virtual float GetLeastPos() const { return 0; }
  virtual void OnScrolling(bool isDragged, Vec2 from, Vec2 to);

  void ShowEntries(std::vector<GalleryEntryPtr> entries);

  Ref<GalleryScrollView> m_myScrollView;

private:
  bool HasPictures() const;             // not only a tip
  std::string GetFirstPicture() const;  // that is seen
  void OnMoved(Vec2 from, Vec2 to);

  bool m_isFilled = false;

  REFLECT_FIELDS_FROM(PictureListPage, PageViewItem, m_myScrollView)
};

}  // namespace vessa
