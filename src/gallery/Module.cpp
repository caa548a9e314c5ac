#include "app/GameMainWindow.h"
#include "engine/Templates.h"
#include "framework/ScreenOpeners.h"
#include "gallery/ForuEndTipItem.h"
#include "gallery/GeneralPictureListItem.h"
#include "gallery/ListCardItem.h"
#include "gallery/LoadingTipComp.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/PicLoadingComp.h"
#include "gallery/PullRefresh.h"
#include "gallery/TopBanner.h"
#include "gallery/TotalListItems.h"

namespace vessa {

static void FillOpeners()
{
  using Window = NewGalleryWindow;
  ScreenOpeners::GetGalleryWindow.Fill([]() -> IPictureWindowAgent* { return Window::m_instance.Get(); });
  ScreenOpeners::GetGalleryClass.Fill(
      [] { return Window::m_instance ? Window::m_instance->GetCurClassId() : -1; });
  ScreenOpeners::ChangeGalleryClass.Fill([](int classId, bool playAnimation) {
    if (Window::m_instance)
      Window::m_instance->ChangeToTargetClass(classId, playAnimation);
  });
  ScreenOpeners::CheckLongPressGuidePic.Fill([] {
    const bool isSeen = Window::m_instance && Window::m_instance->IsActive();
    LongPressGuideComp::CheckToSetLongPressGuidePic(isSeen ? Window::m_instance->GetPicNameByIndex(5) : "");
  });
}

void RegisterGallery()
{
  Templates::Register<GalleryScrollView>();
  Templates::Register<GalleryNormalPictureItem>();
  Templates::Register<GalleryJigsawPictureItem>();
  Templates::Register<GeneralPictureItem>();
  Templates::Register<GeneralPictureListItem>();
  Templates::Register<PicPaintStatusComp>();
  Templates::Register<PicLoadingComp>();
  Templates::Register<PicBadgeComp>();
  Templates::Register<PicCornerMarkComp>();
  Templates::Register<LongPressMaskComp>();
  Templates::Register<LongPressGuideComp>();
  Templates::Register<NormalListPictureItem>();
  Templates::Register<NormalTotalListItem>();
  Templates::Register<WallPaperTotalListItem>();
  Templates::Register<JigsawTotalListItem>();
  Templates::Register<EmptyScrollItemComp>();
  Templates::Register<PullRefresh>();
  Templates::Register<ListCardItem>();
  Templates::Register<TopBanner>();
  Templates::Register<GallerySinglePicList>();
  Templates::Register<GalleryTopArea>();
  Templates::Register<ForuEndTipItem>();
  Templates::Register<ForuReload>();
  Templates::Register<LoadingTipComp>();
  Templates::Register<CatalogTopBGMoveComp>();
  Templates::Register<MyNavigationBar>();
  Templates::Register<MyNavigationBarItem>();
  Templates::Register<NewPicturesTip>();
  GameMainWindow::RegisterPanel<NewGalleryWindow>();
  FillOpeners();
}

}  // namespace vessa
