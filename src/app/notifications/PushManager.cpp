#include "app/notifications/PushManager.h"

#include <cmath>

#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr char hasRequested[] = "_IsAlreadyRequestPushPermission";

void PushManager::OnInit()
{
  SDKManager::Instance()->CheckIsAllowNotification([this](const bool& isAllowed) {
    m_state = isAllowed ? CheckIsAllowNotificationState::Allow : CheckIsAllowNotificationState::NotAllow;
    if (isAllowed)
      GamePrefs::SetBool(hasRequested, true);
  });
}

bool PushManager::IsAlreadyRequestPushPermission()
{
  return GamePrefs::GetBool(hasRequested);
}

bool PushManager::ShouldRequestPushPermission() const
{
  return IsAlreadyRequestPushPermission() ? SDKManager::Instance()->CanApplyPushPermission()
                                          : m_state == CheckIsAllowNotificationState::NotAllow;
}

void PushManager::RequestPushPermissionAndRegisterPush()
{
  GamePrefs::SetBool(hasRequested, true);
  SDKManager::Instance()->RegisterPush();
  if (m_notifInfo)
    RegisterNotifications(*m_notifInfo);
}

void PushManager::RegisterPush(const std::vector<NotifInfo>& list)
{
  if (IsAlreadyRequestPushPermission())
    RegisterNotifications(list);
  else
    m_notifInfo = list;
}

// Registers the notifications that are still in the future, according to the device's clock.
void PushManager::RegisterNotifications(const std::vector<NotifInfo>& list)
{
  SDKManager& phone = *SDKManager::Instance();
  phone.ClearPush();
  const double now = Clock::DeviceTime() + Clock::UtcOffset();
  const double today = std::floor(now / 86400) * 86400;
  for (const NotifInfo& info : list) {
    const double delay = (today + info.Day * 86400.0 + info.Hour * 3600.0 - now) / 3600;
    if (delay > 0)
      phone.RegisterPush(info.Title, info.Content, float(delay), false);
  }
}

}  // namespace vessa
