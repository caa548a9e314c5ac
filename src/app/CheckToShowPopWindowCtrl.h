#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "app/PopUITaskMananger.h"
#include "framework/Singleton.h"
#include "framework/events/Opening.h"

namespace vessa {

class BaseWindow;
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

  struct Rule {
    std::string window;                           // its class
    std::function<bool()> isDue;                  // only looks
    std::function<void()> useUp = nullptr;        // what keeps it from coming again, when it has opened
    std::function<BaseWindow*()> show = nullptr;  // unless it is shown like any window
    PopUpKind kind = PopUpKind::Offer;
  };
  // Queues a window for the main screen if it is due and doesn't wait already; it comes if it still is when
  // its turn comes. Who is killed in between gets it another time.
  static bool QueueWhenDue(const Rule& rule);

  void TryToPause(bool flag);     // all queues rest while anybody pauses them, best with a PopUpPause
  void SetMainActive(bool flag);  // counted too; an activity that covers the main window switches it off

  // The rules
  bool CheckToShowNewVersionWindow();
  void CheckToShowApplyNotificationTip();
  void CheckIsShowCommentWindow();
  void CheckToShowLowMemoryClearCacheTip();  // once a run
  void CheckToShowHideColoredGuide();
  void CheckToShowDailyRewardTip(const std::string& picName);
  void CheckToShowSamplingSurvery(const std::string& picName);

private:
  enum class PushTipType : std::int32_t { none, finishPicCount, launchCount, activityDay };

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
