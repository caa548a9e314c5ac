#include "app/notifications/NotificationSysSettingStatusManager.h"

#include "analytics/LaunchEvents.h"
#include "app/notifications/PushManager.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "framework/GameSystem.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "sdk/SDKManager.h"

namespace vessa {

void NotificationSysSettingStatusManager::OnInit()
{
  GameResponse::Common::onDataInitFinish.Subscribe(this,
                                                   &NotificationSysSettingStatusManager::OnDataInitFinish);
  GameSystem::onApplicationPauseCallbackEngine.Subscribe(this, &NotificationSysSettingStatusManager::OnPause);
}

static bool HasResult()
{
  return PushManager::Instance()->GetCheckIsAllowNotificationState() !=
         PushManager::CheckIsAllowNotificationState::WaitResult;
}

// Whether the settings and the calendar offer to allow notifications. They don't until the game has requested
// the permission for the first time.
bool NotificationSysSettingStatusManager::CanShowNotificationUI() const
{
  return ServerConfigHelper::CanNotificationPopup() && PushManager::IsAlreadyRequestPushPermission() &&
         HasResult() && !m_allowNotification;
}

bool NotificationSysSettingStatusManager::CanShowNotificationPopView() const
{
  return HasResult() && !m_allowNotification;
}

void NotificationSysSettingStatusManager::OnDataInitFinish()
{
  m_isDataInitFinish = true;
  Refresh();
}

void NotificationSysSettingStatusManager::OnPause(const bool& pause)
{
  if (pause || Clock::RealTime() - m_lastPauseTime <= 0.2)
    return;
  m_lastPauseTime = Clock::RealTime();
  Refresh();
}

void NotificationSysSettingStatusManager::Refresh()
{
  if (!m_isDataInitFinish)
    return;
  SDKManager::Instance()->CheckIsAllowNotification([this](const bool& isAllow) {
    Log::Info("<--NotificationSysSetting-->  收到推送开关状态 isAllow:" +
              std::string(isAllow ? "True" : "False"));
    m_allowNotification = isAllow;
    GameResponse::Data::onNotificationSysSettingStatusChanged.Raise({});
    StatisticsHelper::SendProperty_PushState(isAllow ? "on" : "off");
  });
}

}  // namespace vessa
