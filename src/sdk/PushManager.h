#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Singleton.h"

namespace vessa {

// A reminder to come back.
struct NotifInfo {
  int Day = 0;  // from today
  int Hour = 0;
  std::string Title;
  std::string Content;
};
REFLECT(NotifInfo, Day, Hour, Title, Content)

// Whether the phone may show the game's reminders, and, where it takes them one by one, which ones.
class PushManager : public Singleton<PushManager> {
public:
  enum class CheckIsAllowNotificationState : std::int32_t { WaitResult, Allow, NotAllow };

  CheckIsAllowNotificationState GetCheckIsAllowNotificationState() const { return m_state; }
  // At least once on this installation, or it was allowed from the start.
  static bool IsAlreadyRequestPushPermission();
  // Whether the phone would still ask the player, instead of sending him to its settings.
  bool ShouldRequestPushPermission() const;
  void RequestPushPermissionAndRegisterPush();
  void RegisterPush(const std::vector<NotifInfo>& list);  // once the permission has been asked for

private:
  void OnInit() override;
  static void RegisterNotifications(const std::vector<NotifInfo>& list);

  std::optional<std::vector<NotifInfo>> m_notifInfo;  // waits for the permission
  CheckIsAllowNotificationState m_state = CheckIsAllowNotificationState::WaitResult;
};

}  // namespace vessa
