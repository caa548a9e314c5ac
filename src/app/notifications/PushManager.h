#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Singleton.h"

namespace vessa {

// A notification that reminds the player to return to the game.
struct NotifInfo {
  int Day = 0;  // days from today
  int Hour = 0;
  std::string Title;
  std::string Content;
};
REFLECT(NotifInfo, Day, Hour, Title, Content)

// Asks for the permission to show notifications, and registers reminders on platforms that need each one
// separately.
class PushManager : public Singleton<PushManager> {
public:
  enum class CheckIsAllowNotificationState : std::int32_t { WaitResult, Allow, NotAllow };

  CheckIsAllowNotificationState GetCheckIsAllowNotificationState() const { return m_state; }
  // Whether the permission was ever requested on this installation, or was granted from the start.
  static bool IsAlreadyRequestPushPermission();
  // Whether the phone can still ask the player for the permission. If not, only the phone's settings can
  // change it.
  bool ShouldRequestPushPermission() const;
  void RequestPushPermissionAndRegisterPush();
  // Registers these reminders as soon as the permission has been requested.
  void RegisterPush(const std::vector<NotifInfo>& list);

private:
  void OnInit() override;
  static void RegisterNotifications(const std::vector<NotifInfo>& list);

  // reminders to register when the permission is requested
  std::optional<std::vector<NotifInfo>> m_notifInfo;
  CheckIsAllowNotificationState m_state = CheckIsAllowNotificationState::WaitResult;
};

}  // namespace vessa
