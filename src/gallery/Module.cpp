#include "app/GameMainWindow.h"
#include "engine/Templates.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/PicLoadingComp.h"
#include "gallery/PullRefresh.h"
#include "gallery/TotalListItems.h"

namespace vessa {

void RegisterGallery()
{
  Templates::Register<GalleryScrollView>();
  Templates::Register<GalleryPictureItem>();
  Templates::Register<GalleryNormalPictureItem>();
  Templates::Register<GalleryJigsawPictureItem>();
  Templates::Register<PicPaintStatusComp>();
  Templates::Register<PicLoadingComp>();
  Templates::Register<PicBadgeComp>();
  Templates::Register<PicCornerMarkComp>();
  Templates::Register<LongPressMaskComp>();
  Templates::Register<LongPressGuideComp>();
  Templates::Register<NormalTotalListItem>();
  Templates::Register<WallPaperTotalListItem>();
  Templates::Register<JigsawTotalListItem>();
  Templates::Register<EmptyScrollItemComp>();
  Templates::Register<PullRefresh>();
  GameMainWindow::RegisterPanel<NewGalleryWindow>();
}

}  // namespace vessa
