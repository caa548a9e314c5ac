#pragma once

#include <string>

#include "framework/Singleton.h"

namespace vessa {

// Decides about many pop-ups that the player hasn't asked for. At certain moments each rule checks whether
// its window is due, and then adds it to the queue of the main screen.
class CheckToShowPopWindowCtrl : public Singleton<CheckToShowPopWindowCtrl> {
public:
  // These functions are called at the moment in their name. They check which windows have become due.
  void CheckPopViewWhenGameMainInit();
  void CheckPopViewWhenFinishPainting(const std::string& picName);
  void CheckPopViewWhenLeavingPicture(const std::string& picName);  // only for unfinished pictures

  // Pauses all pop-ups (true) or ends one pause (false). Pauses are counted; better use PopUpPause.
  void TryToPause(bool flag);
  // Starts or stops the pop-ups of the main screen. Called by GameMainWindow when it is shown or hidden.
  void SetMainActive(bool flag);

private:
  enum class PushTipType : std::int32_t { none, finishPicCount, launchCount, activityDay };

  // Each of these functions checks the rule for one window, and adds the window to the queue if it is due.
  bool CheckToShowNewVersionWindow();
  void CheckToShowApplyNotificationTip();
  void CheckIsShowCommentWindow();
  void CheckToShowLowMemoryClearCacheTip();  // at most once per run
  void CheckToShowHideColoredGuide();
  void CheckToShowDailyRewardTip(const std::string& picName);
  void CheckToShowSamplingSurvery(const std::string& picName);

  void OnInit() override;
  void OnDiskFull();
  void OnWouldLose();
  void OnLoadingViewExit();
  void OnAfterFinishLoadGroupConfig();
  static PushTipType GetPushTipType();

  int m_pauseCount = 0;
  int m_main_activeCount = 0;
  bool m_shownNotificationTipThisSession = false;
  bool m_hsaTipClearCache = false;
};

}  // namespace vessa
