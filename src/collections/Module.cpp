#include "app/Entrances.h"
#include "app/GameMainWindow.h"
#include "collections/CollectionLinks.h"
#include "collections/NewPaintedNoDataTipComp.h"
#include "collections/NewPaintedWindow.h"
#include "collections/PaintedSinglePicList.h"
#include "collections/Panel_DailyRewardTipView.h"
#include "collections/daily/CalendarMonth.h"
#include "collections/daily/DailyMonthItem.h"
#include "collections/daily/DailyPictures.h"
#include "collections/daily/DailyRewardDataProxy.h"
#include "collections/daily/NewDailyWindow.h"
#include "collections/daily/Panel_Canlendar.h"
#include "collections/features/FeatureCard.h"
#include "collections/features/FeatureListPage.h"
#include "collections/features/FeatureWindow.h"
#include "collections/features/Panel_NewStoryTipView.h"
#include "collections/features/Panel_StoryFullView.h"
#include "collections/features/RenderStoryFullComp.h"
#include "collections/features/RewardWindow_Feature.h"
#include "collections/features/StoryWindow.h"
#include "collections/jigsaw/Panel_JigsawDetail.h"
#include "collections/jigsaw/Panel_JigsawFinish.h"
#include "collections/news/EventListPage.h"
#include "collections/news/FeatureAndEventRedPointCheckCtrl.h"
#include "collections/news/NewsItem.h"
#include "collections/news/NewsWindow.h"
#include "collections/sets/PictureSetDetailWindow.h"
#include "collections/sets/SelectSetListItem.h"
#include "collections/sets/SelectSetListPage.h"
#include "engine/scene/Templates.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "gallery/NewGalleryWindow.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static void FillOpeners()
{
  using Window = NewPaintedWindow;
  ScreenOpeners::GetWorksWindow.Fill([]() -> IPictureWindowAgent* { return Window::m_instance.Get(); });
  ScreenOpeners::GetWorksTag.Fill(
      [] { return Window::m_instance ? Window::m_instance->GetCurrentTagType() : PaintTagType(); });
  ScreenOpeners::ShowWorks.Fill([](PaintTagType tag, const std::string& picName) {
    if (!Window::m_instance)
      return;
    Window::m_instance->ChangeToTargetTagType(tag, false);
    if (!picName.empty())
      Window::m_instance->MoveToPicItem(picName);
  });
  ScreenOpeners::ShowJigsawDetail.Fill(&Panel_JigsawDetail::ShowView);
  ScreenOpeners::ShowJigsawFinish.Fill([](const std::string& picName, const PictureItemClickArgs& click,
                                          SceneObject*) { Panel_JigsawFinish::ShowView(picName, click); });
  ScreenOpeners::ShowDailyRewardTip.Fill([](DailyRewardTipViewType viewType) -> BaseWindow* {
    return Panel_DailyRewardTipView::ShowView(viewType);
  });
}

static void RegisterDaily()
{
  DataSets<LocalData>::Fill<DailyRewardDataProxy>(LocalData::DailyReward);
  Templates::Register<CalendarItem>();
  Templates::Register<CalendarMonth>();
  Templates::Register<DailyBigPicItem>();
  Templates::Register<DailyListPage>();
  Templates::Register<DailyMonthItem>();
  Templates::Register<DailyMonthNotifyIconComp>();
  Templates::Register<DailyMonthProgressItem>();
  Templates::Register<DailyRewardInfoComp>();
  Templates::Register<DailySmallPicItem>();
  GameMainWindow::RegisterPanel<NewDailyWindow>();
  UIManager::RegisterWindow<Panel_Canlendar>();
  UIManager::RegisterWindow<Panel_DailyRewardTipView>();
  Entrance calendar;
  calendar.templateName = "CalendarGuideTarget";
  calendar.tabs = {GameMainPanelType::Daily};
  calendar.open = [] { UIManager::Instance()->ShowWindow<Panel_Canlendar>(); };
  Entrances::Add(calendar);
}

static void RegisterNews()
{
  Templates::Register<EventListPage>();
  Templates::Register<FeatureAndEventTagComp>();
  Templates::Register<FeatureBookItemBadgeComp>();
  Templates::Register<FeatureItem_BookTheme_New>();
  Templates::Register<FeatureListPanel>();
  Templates::Register<FeatureListPanel_TestB>();
  Templates::Register<NewsItem>();
  Templates::Register<SelectSetListItem>();
  Templates::Register<SelectSetListPanel>();
  Templates::Register<SelectSetListViewInNew>();
  GameMainWindow::RegisterPanel<NewsWindow>();
  ScreenOpeners::HasNewsRedPoint.Fill([](RedPointType type) {
    return FeatureAndEventRedPointCheckCtrl::Instance()->GetRedPointStatus(type);
  });
}

static void RegisterFeatures()
{
  Templates::Register<CollectionHead>();
  Templates::Register<FeatureDetailBadgeComp>();
  Templates::Register<FeatureStoryBookItem>();
  Templates::Register<RenderStoryFullComp>();
  Templates::Register<SectorTitleDetailListItem>();
  Templates::Register<StoryPictureItem>();
  UIManager::RegisterWindow<Panel_FeatureThemeDetailView_New>();
  UIManager::RegisterWindow<Panel_FeatureThemeDetailView_Story>();
  UIManager::RegisterWindow<Panel_NewStoryTipView>();
  UIManager::RegisterWindow<Panel_StoryFullView>();
  UIManager::RegisterWindow<PictureSetDetailWindow>();
  UIManager::RegisterWindow<RewardWindow_Feature>();
  ScreenOpeners::ShowFeatureTheme.Fill(&Panel_FeatureThemeDetailView_New::ShowView);
  ScreenOpeners::ShowFeatureStory.Fill(&Panel_FeatureThemeDetailView_Story::ShowView);
  ScreenOpeners::ShowLastPictureSet.Fill(&PictureSetDetailWindow::ShowView);
  ScreenOpeners::PlayFinishFeature.Fill(&FeatureWindow::PlayFinishFeature);
  NewGalleryWindow::RegisterPage(AppConst::kPicClassId_Feature, "FeatureListPanel");
  NewGalleryWindow::RegisterPage(AppConst::kPicClassId_SelectSet, "SelectSetListPanel");
}

void RegisterCollections()
{
  Templates::Register<JigsawPicFinishItem>();
  Templates::Register<NewPaintedNoDataTipComp>();
  Templates::Register<NewPaintedTagComp>();
  Templates::Register<PaintedSinglePicList>();
  Templates::Register<PlayInfo>();
  GameMainWindow::RegisterPanel<NewPaintedWindow>();
  UIManager::RegisterWindow<Panel_JigsawDetail>();
  UIManager::RegisterWindow<Panel_JigsawFinish>();
  RegisterDaily();
  RegisterNews();
  RegisterFeatures();
  FillCollectionLinks();
  FillOpeners();
}

}  // namespace vessa
