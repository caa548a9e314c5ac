#pragma once

#include "gallery/GalleryTopArea.h"
#include "gallery/lists/BaseListPage.h"

namespace vessa {

// A list page for NewGalleryWindow::RegisterPage, made of a BaseListPage. It begins below the tabs and
// returns to where it was left in this run.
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

  // While the whole banner shows, all lists begin at their top.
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
  // Right below the tabs, however far these have gone up.
  float GetLeastPos() const override { return GetTopArea().GetPosY(); }
};

}  // namespace vessa
