#include "app/CheckToShowPopWindowCtrl.h"

#include "analytics/Liquidity.h"
#include "app/GameMainWindow.h"
#include "app/NotificationSysSettingStatusManager.h"
#include "app/Panel_Comment.h"
#include "app/Panel_NotificationSettingTip.h"
#include "app/Panel_VersionUpdate.h"
#include "app/PopUITaskMananger.h"
#include "app/storage/Panel_DiskFullErrorTip.h"
#include "app/storage/Panel_LowMemoryClearCacheTip.h"
#include "config/ServerConfigHelper.h"
#include "data/DailyReward.h"
#include "data/DataHelper.h"
#include "data/FileIOErrorListener.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "framework/events/NetLoad.h"
#include "framework/events/UIBridge.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr char showVersionUpdatePanelDate[] = "hasShownVersionUpdatePanelDateString";

static PopUITaskMananger& Queues()
{
  return *PopUITaskMananger::Instance();
}

void CheckToShowPopWindowCtrl::OnInit()
{
  PopUITaskMananger::Instance();
  FileIOErrorListener::Instance()->onShowDiskFullTip.Subscribe(this, &CheckToShowPopWindowCtrl::OnDiskFull);
}

void CheckToShowPopWindowCtrl::OnDiskFull()
{
  Panel_DiskFullErrorTip::TryToShowView();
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
    queues->SetActive(PopWindowScene::Main, m_main_activeCount > 0);
}

// The moments

void CheckToShowPopWindowCtrl::CheckPopViewWhenGameMainInit()
{
  CheckToShowNewVersionWindow();
  CheckToShowApplyNotificationTip();
  GameResponse::NetLoad::onAfterFinishLoadGroupConfig.Subscribe(
      this, &CheckToShowPopWindowCtrl::OnAfterFinishLoadGroupConfig);
  GameResponse::Data::onNotificationSysSettingStatusChanged.Subscribe(
      this, &CheckToShowPopWindowCtrl::OnNotificationSysSettingStatusChanged);
}

void CheckToShowPopWindowCtrl::OnAfterFinishLoadGroupConfig(const FinishLoadGroupConfigArgs&)
{
  CheckToShowNewVersionWindow();
  CheckToShowApplyNotificationTip();
}

void CheckToShowPopWindowCtrl::OnNotificationSysSettingStatusChanged(
    const NotificationSysSettingStatusChangeArgs&)
{
  CheckToShowApplyNotificationTip();
}

void CheckToShowPopWindowCtrl::CheckPopViewWhenFinishPainting(const std::string& picName)
{
  CheckToShowApplyNotificationTip();
  CheckIsShowCommentWindow();
  CheckToShowLowMemoryClearCacheTip();
  CheckToShowDailyRewardTip(picName);
}

// The rules

bool CheckToShowPopWindowCtrl::CheckToShowNewVersionWindow()
{
  if (Queues().IsExistWindow(PopWindowScene::Main) || !DataHelper::IsNeedUpdateApp())
    return false;
  const std::string today = DateTime::FromUnixSeconds(Clock::DeviceTime()).ToString("yyyy-MM-dd");
  const bool isShown = GamePrefs::GetString(showVersionUpdatePanelDate) == today;
  Log::Info(std::string("版本升级今天已经弹出过： ") + (isShown ? "True" : "False"));
  if (isShown)
    return false;
  Queues().AddWindow(PopWindowScene::Main, Panel_VersionUpdate::className);
  GamePrefs::SetString(showVersionUpdatePanelDate, today);
  return true;
}

static const char* GetPushTipTypeRecordKey(int type)
{
  const char* const keys[] = {nullptr, GamePrefsKey::IsShownApplyNotificationTip,
                              GamePrefsKey::IsShownApplyNotificationTip_times,
                              GamePrefsKey::IsShownApplyNotificationTip_days};
  return keys[type];
}

// Each trigger asks once, and only when its count fits exactly.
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

void CheckToShowPopWindowCtrl::CheckToShowApplyNotificationTip()
{
  const auto canShow = [] {
    return NotificationSysSettingStatusManager::Instance()->CanShowNotificationPopView();
  };
  if (!ServerConfigHelper::IsReceivedConfig() || m_shownNotificationTipThisSession || !canShow() ||
      Queues().IsExistWindow(PopWindowScene::Main, Panel_NotificationSettingTip::className))
    return;
  const PushTipType type = GetPushTipType();
  static const char* const names[] = {"none", "finishPicCount", "launchCount", "activityDay"};
  Log::Info(std::string("NotificationTipType:") + names[int(type)]);
  if (type == PushTipType::none)
    return;
  Queues().AddWindow<Panel_NotificationSettingTip>(PopWindowScene::Main, [=, this]() -> BaseWindow* {
    if (!canShow())
      return nullptr;
    GamePrefs::SetBool(GetPushTipTypeRecordKey(int(type)), true);
    m_shownNotificationTipThisSession = true;
    return Panel_NotificationSettingTip::ShowView(StatisticsHelper::Source_Dlg_Notification_Guide::auto_);
  });
}

void CheckToShowPopWindowCtrl::CheckIsShowCommentWindow()
{
  if (Panel_Comment::CanShowCommentView() &&
      !Queues().IsExistWindow(PopWindowScene::Main, Panel_Comment::className))
    Queues().AddWindow(PopWindowScene::Main, Panel_Comment::className);
}

void CheckToShowPopWindowCtrl::CheckToShowLowMemoryClearCacheTip()
{
  constexpr std::int64_t minStorageSpace = 25 << 20;
  if (m_hsaTipClearCache || Queues().IsExistWindow(PopWindowScene::Main))
    return;
  const std::int64_t free = SDKManager::Instance()->GetFreeStorageSpace();
  if (free < 0 || free >= minStorageSpace)
    return;
  Queues().AddWindow(PopWindowScene::Main, Panel_LowMemoryClearCacheTip::className);
  m_hsaTipClearCache = true;
}

// Who comes back to the days with the picture of today gets its reward.
static bool CanShowDailyRewardTip(const std::string& picName)
{
  const auto& mainWindow = GameMainWindow::instance;
  const auto* const today = DataHelper::GetCurrentDailyPicRewardStatusData();
  return mainWindow && mainWindow->IsShown() &&
         mainWindow->GetCurSelectingPanelType() == GameMainPanelType::Daily &&
         ServerConfigHelper::Get_DailyRewardTest() && today && today->status == DailyRewardStatus::NoGet &&
         today->picName == picName;
}

void CheckToShowPopWindowCtrl::CheckToShowDailyRewardTip(const std::string& picName)
{
  constexpr char window[] = "Panel_DailyRewardTipView";
  if (CanShowDailyRewardTip(picName) && !Queues().IsExistWindow(PopWindowScene::Main, window))
    Queues().AddWindow(PopWindowScene::Main, window, [picName] {
      return CanShowDailyRewardTip(picName)
                 ? ScreenOpeners::ShowDailyRewardTip(DailyRewardTipViewType::finishToMain)
                 : nullptr;
    });
}

}  // namespace vessa
