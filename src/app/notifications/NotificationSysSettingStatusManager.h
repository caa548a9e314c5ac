#pragma once

#include "framework/Singleton.h"

namespace vessa {

// Checks whether the phone shows the game's notifications. The player can change that outside the game, so it
// is checked again after each return.
class NotificationSysSettingStatusManager : public Singleton<NotificationSysSettingStatusManager> {
public:
  bool AllowNotification() const { return m_allowNotification; }
  bool CanShowNotificationUI() const;
  bool CanShowNotificationPopView() const;

private:
  void OnInit() override;
  void OnDataInitFinish();
  void OnPause(const bool& pause);
  void Refresh();

  bool m_allowNotification = true;
  bool m_isDataInitFinish = false;
  double m_lastPauseTime = 0;
};

}  // namespace vessa
