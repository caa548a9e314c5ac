#pragma once

#include <string>

#include "framework/Singleton.h"

namespace vessa {

struct DataInitFinishArgs;
struct FinishLoadGroupConfigArgs;
struct NotificationSysSettingStatusChangeArgs;

// Decides which pop-ups the player gets, and when: at a few fixed moments each rule looks at what the player
// has done so far, and puts its window into the queue of the main screen. A rule whose window the game
// doesn't have yet does nothing, and remembers nothing.
class CheckToShowPopWindowCtrl : public Singleton<CheckToShowPopWindowCtrl> {
public:
  // The moments
  void CheckPopViewWhenGameMainInit();
  void CheckPopViewWhenFinishPainting(const std::string& picName);

  void TryToPause(bool flag);     // all queues rest while anybody pauses them, best with a PopUpPause
  void SetMainActive(bool flag);  // counted too; an activity that covers the main window switches it off

  // The rules
  bool CheckToShowNewVersionWindow();
  void CheckToShowApplyNotificationTip();
  void CheckIsShowCommentWindow();
  void CheckToShowLowMemoryClearCacheTip();  // once a run
  void CheckToShowDailyRewardTip(const std::string& picName);

private:
  enum class PushTipType : std::int32_t { none, finishPicCount, launchCount, activityDay };

  void OnInit() override;
  void OnDiskFull();
  void OnAfterFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args);
  void OnNotificationSysSettingStatusChanged(const NotificationSysSettingStatusChangeArgs& args);
  static PushTipType GetPushTipType();

  int m_pauseCount = 0;
  int m_main_activeCount = 0;
  bool m_shownNotificationTipThisSession = false;
  bool m_hsaTipClearCache = false;
};

}  // namespace vessa
