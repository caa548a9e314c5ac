#pragma once

#include <map>
#include <string>

#include "framework/Singleton.h"

namespace vessa {

enum class IVTrigger : std::int32_t;

// Decides when an ad may be shown automatically: when a picture is opened or left, and when the player
// returns to the game. Also passes the server's settings for ads to the phone.
class AdShowChecker : public Singleton<AdShowChecker> {
public:
  bool AllowShowInterstitialAD(IVTrigger trigger);
  void RecordInterstitialADShow();  // counts an interstitial that was closed, whoever requested it

private:
  // Conditions for ads at a trigger, such as leaving a picture. One fulfilled condition is enough; -1
  // disables a condition.
  struct IVControlParam {
    int picCount = 3;  // minimum number of finished pictures
    int retentionDay = -1;
  };

  void OnInit() override;
  void OnDataInitFinish();
  void OnRefreshNetGlobalConfig();
  void OnNetAdStrategyChanged();
  void OnPreFinishAllPaint() { ++m_currentFinishPicCount; }
  void UpdateIVControl();

  bool IsTriggered(IVTrigger trigger) const;
  bool CheckShowInterstitialADCountLimit() const;
  void CheckShowWarmBootAD();
  bool AllowShowWarmBootAD() const;

  std::map<IVTrigger, IVControlParam> m_ivShowControl;
  int m_currentFinishPicCount = 0;
};

}  // namespace vessa
