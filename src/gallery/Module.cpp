#include "app/GameMainWindow.h"
#include "engine/scene/Templates.h"
#include "framework/AppConst.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Opening.h"
#include "gallery/BonusItems.h"
#include "gallery/GalleryLinks.h"
#include "gallery/NewGalleryWindow.h"
#include "gallery/Panel_BlockedPicture.h"
#include "gallery/Panel_LoadPictureTip.h"
#include "gallery/banners/BannerBaseItem.h"
#include "gallery/banners/RecommendBanner.h"
#include "gallery/banners/TopBanner.h"
#include "gallery/foryou/ForuCtrl.h"
#include "gallery/foryou/ForuEndTipItem.h"
#include "gallery/foryou/Panel_ForuTagSelectView.h"
#include "gallery/foryou/Panel_RecommendPicListView.h"
#include "gallery/lists/GalleryJigsawTotalFinishedPic.h"
#include "gallery/lists/GeneralPictureListItem.h"
#include "gallery/lists/ListCardItem.h"
#include "gallery/lists/LoadingTipComp.h"
#include "gallery/lists/PicLoadingComp.h"
#include "gallery/lists/PullRefresh.h"
#include "gallery/lists/TotalListItems.h"
#include "gallery/tabs/Panel_TitleDragSortView.h"
#include "ui/screen/FullViewTimer.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// Returns the name of the fifth picture in view if it is completely visible, otherwise that of the last one
// before it that is. Empty if there is none.
static std::string ChooseLongPressGuidePic()
{
  NewGalleryWindow* const window = NewGalleryWindow::m_instance.Get();
  for (int i = 5; window && window->IsActive() && i > 0; --i) {
    const std::string name = window->GetPicNameByIndex(i);
    const SceneObject* const picture = window->GetPictureRectTransform(name);
    if (picture && FullViewTimer::IsWhollyInView(*window, *picture))
      return name;
  }
  return "";
}

static void FillOpeners()
{
  using Window = NewGalleryWindow;
  ScreenOpeners::GetGalleryWindow.Fill([]() -> IPictureWindowAgent* { return Window::m_instance.Get(); });
  ScreenOpeners::GetGalleryClass.Fill(
      [] { return Window::m_instance ? Window::m_instance->GetCurClassId() : -1; });
  ScreenOpeners::IsGalleryLoading.Fill([] { return Window::m_instance && Window::m_instance->IsLoading(); });
  ScreenOpeners::ChangeGalleryClass.Fill([](int classId, bool playAnimation) {
    if (Window::m_instance)
      Window::m_instance->ChangeToTargetClass(classId, playAnimation);
  });
  ScreenOpeners::ShowPicturesToPaint.Fill(&ShowPicturesToPaint);
  ScreenOpeners::MoveToFeatureItem.Fill([](const std::string& featureId) {
    if (Window::m_instance)
      Window::m_instance->MoveToListItem(AppConst::kPicClassId_Feature, featureId);
  });
  ScreenOpeners::MoveToSelectSetItem.Fill([](const std::string& setId) {
    if (Window::m_instance)
      Window::m_instance->MoveToListItem(AppConst::kPicClassId_SelectSet, setId);
  });
  ScreenOpeners::ShowBlockedPictures.Fill(&Panel_BlockedPicture::ShowView);
  ScreenOpeners::ShowRecommendPicList.Fill(&Panel_RecommendPicListView::ShowView);
  ScreenOpeners::InitForuTags.Fill([] { ForuCtrl::Instance(); });
  ScreenOpeners::TakeForuTag.Fill([] { return ForuCtrl::Instance()->TakeForuTag(); });
  ScreenOpeners::CheckLongPressGuidePic.Fill(
      [] { LongPressGuideComp::CheckToSetLongPressGuidePic(ChooseLongPressGuidePic()); });
}

void RegisterGallery()
{
  Templates::Register<GalleryJigsawTotalFinishedPic>();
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
  Templates::Register<TitleItem>();
  Templates::Register<WallPaperTotalListItem>();
  Templates::Register<JigsawTotalListItem>();
  Templates::Register<EmptyScrollItemComp>();
  Templates::Register<PickedCover>();
  Templates::Register<BonusEmptyItem>();
  Templates::Register<FaceBookListItem>();
  Templates::Register<PullRefresh>();
  Templates::Register<ListCardItem>();
  Templates::Register<BannerBaseItem>();
  Templates::Register<GalleryWindowBannersSr>();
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
  Templates::Register<UnfinishPicQuiklyStartComp>();
  Templates::Register<ForuTagItem>();
  Templates::Register<RecommendBanner>();
  UIManager::RegisterWindow<Panel_BlockedPicture>();
  UIManager::RegisterWindow<Panel_ForuTagSelectView>();
  UIManager::RegisterWindow<Panel_LoadPictureTip>();
  UIManager::RegisterWindow<Panel_RecommendPicListView>();
  UIManager::RegisterWindow<Panel_TitleDragSortView>();
  GameMainWindow::RegisterPanel<NewGalleryWindow>();
  FillOpeners();
  FillGalleryLinks();
  RecommendBanner::AddToBanners();
}

}  // namespace vessa
