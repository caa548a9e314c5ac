#pragma once

#include "gallery/GalleryTopArea.h"
#include "gallery/lists/BaseListPage.h"

namespace vessa {

// Base class of pages for NewGalleryWindow::RegisterPage. It extends a BaseListPage: the list begins below
// the tabs and returns to the position that it last had in this run.
template <class ListPage>
class GalleryPage : public ListPage {
public:
  void OnInit() override
  {
    ListPage::OnInit();
    GetTopArea().Follow(this->GetScrollView());
  }

protected:
  virtual int GetClassId() const = 0;
  GalleryTopArea& GetTopArea() const { return *GalleryTopArea::instance; }

  // Returns nothing while the whole banner is visible, so that all lists begin at their top.
  std::optional<LastScrollViewPosData> GetLastPos() const override
  {
    if (GetTopArea().GetPosY() <= 0)
      return std::nullopt;
    return ListPosRecord::GalleryRecord->GetLastPos(GetClassId());
  }
  void UpdateLastPos(int index, Vec2 pos, Vec2 contentPos) override
  {
    ListPosRecord::GalleryRecord->UpdateLastPos(GetClassId(), index, pos, contentPos);
  }
  float GetUpperEnd() const override { return GetTopArea().GetBannerHeight(); }
  // Returns the scroll position at which the list begins right below the tabs, however far these have moved
  // up.
  float GetLeastPos() const override { return GetTopArea().GetPosY(); }
};

}  // namespace vessa
