#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "gallery/lists/IGalleryPage.h"
#include "gallery/lists/ListPosRecord.h"
#include "gallery/lists/LoadingTipComp.h"
#include "net/AskUntilAnswered.h"
#include "ui/lists/ScrollView.h"

namespace vessa {

// A page with one long list, which may change at any time: what is seen keeps its place. It follows the
// player's works by itself.
class BaseListPage : public PageViewItem, public ITryAgain, public IGalleryPage {
public:
  void OnInit() override;
  void OnRefresh() override;
  void OnRecycle() override;

  virtual ScrollView& GetScrollView() const = 0;
  bool HasMoreBelow() const;  // entries that are not yet in view
  void RefrehsVisible() const { GetScrollView().RefreshItem(); }
  void ScrollToTop(std::function<void()> onFinish) override;
  bool MoveToListItem(const std::string& id) override
  {
    return MoveToEntry(GetScrollView().FindEntry(id, 0));
  }
  SceneObject* FindPicture(const std::string&) const override { return nullptr; }
  PicPaintStatusComp* FindPicturePPSC(const std::string&) const override { return nullptr; }

protected:
  using Entries = std::vector<ScrollViewItemDataPtr>;
  // Where new entries go whose place is above all others, while the list is at its upper end.
  enum class Arrival : std::int32_t {
    IntoView,  // in the place of what was there
    Above      // what is seen stays
  };

  // Where the list was left in this run.
  virtual std::optional<LastScrollViewPosData> GetLastPos() const = 0;
  virtual void UpdateLastPos(int index, Vec2 pos, Vec2 contentPos) = 0;
  // The list is at its upper end as long as its content has moved no further.
  virtual float GetUpperEnd() const { return 0; }
  virtual float GetLeastPos() const { return 0; }

  // Each id once, where it comes first.
  void ShowEntries(const Entries& entries, Arrival arrival = Arrival::IntoView);
  void BeginAnew() { m_isFilled = false; }  // the next ones show as after a start
  bool MoveToEntry(int index);              // into the middle of the view; false: there is none
  // For what the server lists in pages. False: the list moves on meanwhile.
  virtual bool LoadNextPage() { return false; }
  void FillView();  // the next page comes by itself where nothing lies below
  // Once, until it has come or the page shows no more.
  void AskForNextPage(const std::string& record, AskServer ask);
  void PreLoadPictures() const;  // the thumbnails that the player is about to see

private:
  bool HasContent() const;         // not only a tip
  std::string GetFirstId() const;  // of those in view
  void OnScrolling(bool isDragged, Vec2 from, Vec2 to);
  void OnMoved(Vec2 from, Vec2 to);

  bool m_isFilled = false;
  Routine m_nextPage;

  REFLECT_FIELDS_FROM(BaseListPage, PageViewItem)
};

}  // namespace vessa
