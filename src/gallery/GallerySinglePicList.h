#pragma once

#include <functional>
#include <string>
#include <vector>

#include "gallery/GalleryScrollView.h"
#include "gallery/PullRefresh.h"
#include "net/NetLoadTypes.h"
#include "paint/PicData.h"

namespace vessa {

class GalleryClassRows;
class NewGalleryWindow;

// The page of one picture class: its pictures, and below them what is still on its way.
class GallerySinglePicList : public PageViewItem {
public:
  void OnInit() override;
  void OnRefreshData(int index, const std::any& data) override;
  void OnRecycle() override;

  void RefreshSubList();
  void OnListLoaded(int classId);
  void ScrollToTop(std::function<void()> onFinish);
  bool MoveToListItem(const std::string& picName);       // false: the class doesn't have it
  std::string GetNormalPicNameByIndex(int index) const;  // of those in view, from 1
  GalleryScrollView& GetList() const { return *m_myScrollView; }

private:
  void SetPaddings();
  GalleryEntryPtr MakeTail() const;
  void Show(std::vector<GalleryEntryPtr> entries, bool isNew);
  void ReturnToLastPos();
  void LoadFirstPageIfNeeded();
  bool LoadNextPage();
  void OnScrolling(bool isDragged, Vec2 from, Vec2 to);
  void OnMoved(Vec2 from, Vec2 to);
  NewGalleryWindow& GetWindow() const;

  Ref<GalleryScrollView> m_myScrollView;
  Ref<PullRefresh> m_pullRefresh;
  PictureClass m_picClass{-1};
  bool m_inLoadindNeedRefresh = false;  // another request was running: its answer counts for this page too
  // What the list shows
  int m_version = 0;
  int m_count = 0;
  std::string m_tail;

  REFLECT_FIELDS_FROM(GallerySinglePicList, PageViewItem, m_myScrollView, m_pullRefresh)
};

}  // namespace vessa
