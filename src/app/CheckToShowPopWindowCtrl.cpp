#include "app/CheckToShowPopWindowCtrl.h"

#include "analytics/Liquidity.h"
#include "app/DataSaver.h"
#include "app/GameHelper.h"
#include "app/GameMainWindow.h"
#include "app/Panel_Comment.h"
#include "app/Panel_HidePictureGuide.h"
#include "app/Panel_SamplingSurveyView.h"
#include "app/Panel_VersionUpdate.h"
#include "app/PopUITaskMananger.h"
#include "app/account/SignInPrompts.h"
#include "app/notifications/NotificationSysSettingStatusManager.h"
#include "app/notifications/Panel_NotificationSettingTip.h"
#include "app/storage/Panel_DiskFullErrorTip.h"
#include "app/storage/Panel_LowMemoryClearCacheTip.h"
#include "app/storage/Panel_QuitUnsavedTip.h"
#include "data/DailyReward.h"
#include "data/DataHelper.h"
#include "data/FileIOErrorListener.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "sdk/SDKManager.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr char showVersionUpdatePanelDate[] = "hasShownVersionUpdatePanelDateString";

static PopUITaskMananger& Queues()
{
  return *PopUITaskMananger::Instance();
}

void CheckToShowPopWindowCtrl::OnInit()
{
  PopUITaskMananger::Instance();
  UIBridge::onLoadingViewExit.Subscribe(this, &CheckToShowPopWindowCtrl::OnLoadingViewExit);
  FileIOErrorListener::Instance()->onShowDiskFullTip.Subscribe(this, &CheckToShowPopWindowCtrl::OnDiskFull);
  DataSaver::Instance()->onWouldLose.Subscribe(this, &CheckToShowPopWindowCtrl::OnWouldLose);
}

void CheckToShowPopWindowCtrl::OnDiskFull()
{
  Panel_DiskFullErrorTip::TryToShowView();
}

void CheckToShowPopWindowCtrl::OnWouldLose()
{
  Panel_QuitUnsavedTip::ShowView();
}

void CheckToShowPopWindowCtrl::TryToPause(bool flag)
{
  m_pauseCount += flag ? 1 : -1;
  if (PopUITaskMananger* const queues = PopUITaskMananger::Instance())
    queues->SetPause(m_pauseCount > 0);
}

void CheckToShowPopWindowCtrl::SetMainActive(bool flag)
{
  m_main_activeCount += flag ? 1 : -1;
  if (PopUITaskMananger* const queues = PopUITaskMananger::Instance())
    queues->SetActive(PopWindowScene::Main, m_main_activeCount > 0, GameMainWindow::instance.Get());
}

void CheckToShowPopWindowCtrl::CheckPopViewWhenGameMainInit()
{
  CheckToShowNewVersionWindow();
  CheckToShowApplyNotificationTip();
  GameResponse::NetLoad::onAfterFinishLoadGroupConfig.Subscribe(
      this, &CheckToShowPopWindowCtrl::OnAfterFinishLoadGroupConfig);
  GameResponse::Data::onNotificationSysSettingStatusChanged.Subscribe(
      this, &CheckToShowPopWindowCtrl::CheckToShowApplyNotificationTip);
}

void CheckToShowPopWindowCtrl::OnAfterFinishLoadGroupConfig()
{
  CheckToShowNewVersionWindow();
  CheckToShowApplyNotificationTip();
}

void CheckToShowPopWindowCtrl::CheckPopViewWhenFinishPainting(const std::string& picName)
{
  CheckToShowApplyNotificationTip();
  CheckIsShowCommentWindow();
  SignInPrompts::CheckToShowFaceBookGateWindow();
  CheckToShowLowMemoryClearCacheTip();
  CheckToShowHideColoredGuide();
  CheckToShowDailyRewardTip(picName);
  SignInPrompts::Check2ShowLoginView();
}

void CheckToShowPopWindowCtrl::CheckPopViewWhenLeavingPicture(const std::string& picName)
{
  CheckToShowSamplingSurvery(picName);
  SignInPrompts::Check2ShowLoginView();
}

// Called when the player returns from the loading window without having opened the picture.
void CheckToShowPopWindowCtrl::OnLoadingViewExit()
{
  SignInPrompts::Check2ShowLoginView();
}

// Tells the player about a newer version, at most once a day and only if there is a store page. The day is
// that of the device's clock in UTC.
bool CheckToShowPopWindowCtrl::CheckToShowNewVersionWindow()
{
  const auto getToday = [] { return DateTime::FromUnixSeconds(Clock::DeviceTime()).ToString("yyyy-MM-dd"); };
  const auto isDue = [getToday] {
    if (!GameHelper::HasStorePage() || !DataHelper::IsNeedUpdateApp())
      return false;
    const bool isShown = GamePrefs::GetString(showVersionUpdatePanelDate) == getToday();
    Log::Info(std::string("版本升级今天已经弹出过： ") + (isShown ? "True" : "False"));
    return !isShown;
  };
  return !Queues().IsExistWindow(PopWindowScene::Main) &&
         Queues().QueueWhenDue(
             {.window = std::string(Panel_VersionUpdate::className), .isDue = isDue, .useUp = [getToday] {
                GamePrefs::SetString(showVersionUpdatePanelDate, getToday());
              }});
}

static const char* GetPushTipTypeRecordKey(int type)
{
  const char* const keys[] = {nullptr, GamePrefsKey::IsShownApplyNotificationTip,
                              GamePrefsKey::IsShownApplyNotificationTip_times,
                              GamePrefsKey::IsShownApplyNotificationTip_days};
  return keys[type];
}

// Returns the reason to ask for notifications now. Each reason is used once, and only when its count equals
// the server's value exactly.
CheckToShowPopWindowCtrl::PushTipType CheckToShowPopWindowCtrl::GetPushTipType()
{
  const auto fits = [](PushTipType type, int wanted, int count) {
    return wanted >= 1 && count == wanted && !GamePrefs::GetBool(GetPushTipTypeRecordKey(int(type)));
  };
  using namespace ServerConfigHelper;
  if (fits(PushTipType::finishPicCount, GetFinishPicCountToShowApplyNotifictionTip(),
           DataHelper::GetAllFinishPicCount()))
    return PushTipType::finishPicCount;
  if (fits(PushTipType::activityDay, Get_test_notification_permissions_days(), GlobalData::activeDayCount))
    return PushTipType::activityDay;
  if (fits(PushTipType::launchCount, Get_test_notification_permissions_times(),
           StatisticsHelper::Liquidity::GetAppLaunchCount()))
    return PushTipType::launchCount;
  return PushTipType::none;
}

// Remembers the reason when the window is added to the queue. The reason stays valid even if the counts
// change before the window opens.
void CheckToShowPopWindowCtrl::CheckToShowApplyNotificationTip()
{
  const auto canShow = [this] {
    return ServerConfigHelper::IsReceivedConfig() && !m_shownNotificationTipThisSession &&
           NotificationSysSettingStatusManager::Instance()->CanShowNotificationPopView();
  };
  if (!canShow() || Queues().IsExistWindow(PopWindowScene::Main, Panel_NotificationSettingTip::className))
    return;
  const PushTipType type = GetPushTipType();
  static const char* const names[] = {"none", "finishPicCount", "launchCount", "activityDay"};
  Log::Info(std::string("NotificationTipType:") + names[int(type)]);
  if (type == PushTipType::none)
    return;
  Queues().QueueWhenDue({.window = std::string(Panel_NotificationSettingTip::className),
                         .isDue = canShow,
                         .useUp =
                             [type, this] {
                               GamePrefs::SetBool(GetPushTipTypeRecordKey(int(type)), true);
                               m_shownNotificationTipThisSession = true;
                             },
                         .show =
                             [] {
                               using Source = StatisticsHelper::Source_Dlg_Notification_Guide;
                               return Panel_NotificationSettingTip::ShowView(Source::auto_);
                             }});
}

void CheckToShowPopWindowCtrl::CheckIsShowCommentWindow()
{
  Queues().QueueWhenDue(
      {.window = std::string(Panel_Comment::className), .isDue = &Panel_Comment::CanShowCommentView});
}

void CheckToShowPopWindowCtrl::CheckToShowLowMemoryClearCacheTip()
{
  constexpr std::int64_t minStorageSpace = 25 << 20;
  const auto isDue = [this] {
    // The window says "Your paintings stay", so it isn't shown while the disk refuses to save some of them.
    if (Files::HasRefusedWork())
      return false;
    const std::int64_t free = m_hsaTipClearCache ? -1 : SDKManager::Instance()->GetFreeStorageSpace();
    return free >= 0 && free < minStorageSpace;
  };
  if (!Queues().IsExistWindow(PopWindowScene::Main))
    Queues().QueueWhenDue({.window = std::string(Panel_LowMemoryClearCacheTip::className),
                           .isDue = isDue,
                           .useUp = [this] { m_hsaTipClearCache = true; }});
}

void CheckToShowPopWindowCtrl::CheckToShowHideColoredGuide()
{
  Queues().QueueWhenDue({.window = std::string(Panel_HidePictureGuide::className),
                         .isDue = &Panel_HidePictureGuide::IsDue,
                         .useUp = [] {
                           Panel_HidePictureGuide::SetPicCountRecordShowColoredGuide(
                               DataHelper::GetAllFinishPicCount());
                         }});
}

// Returns the survey to show. There is one for players who leave a picture on their first day without having
// finished any, and one for players who play rarely.
static std::optional<Panel_SamplingSurveyView::Type> GetSurvey()
{
  const int active = GlobalData::activeDayCount, days = GlobalData::retentionDayCount;
  if (GamePrefs::GetBool(GamePrefsKey::HasShownSamplingSurveyView))
    return {};
  if (active == 1 && DataHelper::GetRecordFinishedPicCount() < 1)
    return Panel_SamplingSurveyView::Type::play_days_1;
  if (days >= 8 && active < 0.25 * days)
    return Panel_SamplingSurveyView::Type::retention_days_over_7;
  return {};
}

void CheckToShowPopWindowCtrl::CheckToShowSamplingSurvery(const std::string& picName)
{
  Queues().QueueWhenDue(
      {.window = std::string(Panel_SamplingSurveyView::className),
       .isDue = [] { return GetSurvey().has_value(); },
       .show = [picName] { return Panel_SamplingSurveyView::ShowView(*GetSurvey(), picName); }});
}

// Returns the kind of window for the daily reward, if the player returns to the daily tab from the finished
// picture of today, or from the earlier one whose reward is next, and hasn't received its reward. Otherwise
// returns nothing.
static std::optional<DailyRewardTipViewType> GetDailyReward(const std::string& picName)
{
  const auto& mainWindow = GameMainWindow::instance;
  const bool isBack = mainWindow && mainWindow->IsShown() &&
                      mainWindow->GetCurSelectingPanelType() == GameMainPanelType::Daily;
  if (!isBack || !ServerConfigHelper::Get_DailyRewardTest())
    return {};
  const auto* const today = DataHelper::GetCurrentDailyPicRewardStatusData();
  if (today && today->status == DailyRewardStatus::NoGet && today->picName == picName)
    return DailyRewardTipViewType::finishToMain;
  const auto* const yesterday = DataHelper::GetDailyRewardOverDayData();
  if (yesterday && yesterday->rewardStatus == DailyRewardStatus::NoGet && yesterday->picName == picName)
    return DailyRewardTipViewType::paintFinish;
  return {};
}

void CheckToShowPopWindowCtrl::CheckToShowDailyRewardTip(const std::string& picName)
{
  Queues().QueueWhenDue(
      {.window = "Panel_DailyRewardTipView",
       .isDue = [picName] { return GetDailyReward(picName).has_value(); },
       .show = [picName] { return ScreenOpeners::ShowDailyRewardTip(*GetDailyReward(picName)); },
       .kind = PopUpKind::Earned});
}

}  // namespace vessa
