#pragma once

#include <string>

#include "framework/Singleton.h"
#include "framework/events/Opening.h"

namespace vessa {

struct FinishLoadGroupConfigArgs;
struct LoadingViewExitArgs;
struct NotificationSysSettingStatusChangeArgs;

// Decides which pop-ups the player gets, and when: at a few fixed moments each rule looks at what the player
// has done so far, and puts its window into the queue of the main screen.
class CheckToShowPopWindowCtrl : public Singleton<CheckToShowPopWindowCtrl> {
public:
  // The moments
  void CheckPopViewWhenGameMainInit();
  void CheckPopViewWhenFinishPainting(const std::string& picName);
  void CheckPopViewWhenLeavingPicture(const std::string& picName);  // which is left unfinished

  void TryToPause(bool flag);     // all queues rest while anybody pauses them, best with a PopUpPause
  void SetMainActive(bool flag);  // counted too; an activity that covers the main window switches it off

private:
  enum class PushTipType : std::int32_t { none, finishPicCount, launchCount, activityDay };

  // The rules
  bool CheckToShowNewVersionWindow();
  void CheckToShowApplyNotificationTip();
  void CheckIsShowCommentWindow();
  void CheckToShowLowMemoryClearCacheTip();  // once a run
  void CheckToShowHideColoredGuide();
  void CheckToShowDailyRewardTip(const std::string& picName);
  void CheckToShowSamplingSurvery(const std::string& picName);

  void OnInit() override;
  void OnDiskFull();
  void OnWouldLose();
  void OnLoadingViewExit(const LoadingViewExitArgs& args);
  void OnAfterFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args);
  void OnNotificationSysSettingStatusChanged(const NotificationSysSettingStatusChangeArgs& args);
  static PushTipType GetPushTipType();

  int m_pauseCount = 0;
  int m_main_activeCount = 0;
  bool m_shownNotificationTipThisSession = false;
  bool m_hsaTipClearCache = false;
};

}  // namespace vessa
