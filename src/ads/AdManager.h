#pragma once

#include <functional>
#include <optional>

#include "ads/ADStateChecker.h"
#include "ads/AdCooldown.h"
#include "framework/SceneSingleton.h"

namespace vessa {

class SDKManager;

// Checks which of the phone's ads are ready, and shows full-screen ads, one at a time. Callers give the
// player his reward.
class AdManager : public SceneSingleton<AdManager> {
public:
  // What can happen to a full-screen ad. After GivenUp the phone can still report how the ad ended.
  enum class Moment : std::int32_t {
    Shown,      // the ad covers the game
    Watched,    // the video was watched to the end or for over 25 s, or the interstitial was closed
    BrokenOff,  // closed too early to count as watched
    Refused,    // the phone couldn't show the ad
    GivenUp     // the phone didn't answer in time
  };
  using Listener = std::function<void(Moment)>;

  bool CanWatchVideoAD();
  bool CanShowInterstitialAD(bool isIgnoreCooldown = false);
  // Show a full-screen ad of the phone. Return false if another ad is showing or the phone refuses; then the
  // listener isn't called. startCD: whether the cooldown starts after the ad was watched.
  bool WatchVideoAD(bool startCD, Listener listener);
  bool ShowInterstitialAD(bool startCD, Listener listener);
  bool IsShowingAD() const { return m_ad.has_value(); }
  // Whether an ad is showing, or the player returned from one less than 2 seconds ago.
  bool IsBackFromAD() const;

  AdCooldown cooldown;

private:
  // An ad that was requested and hasn't ended yet.
  struct FullScreenAD {
    UICustomAdType type{};
    bool startCD = false;
    Listener listener;
    double startTime = 0;
  };

  void OnInit() override;
  void OnDataInitFinish();
  void OnPause(bool pause);
  static Routine WatchReadiness(AdManager* self);

  bool Show(FullScreenAD ad, bool (*ask)(SDKManager& phone));
  std::optional<FullScreenAD> Take(UICustomAdType type);
  void WaitForPhone();
  void GiveUp();
  void OnVideoComplete();
  void OnVideoFailed();
  void OnDisplayFailed();
  void OnInterstitialComplete();
  void EndVideo(const FullScreenAD& ad, Moment end);

  ADStateChecker m_adStateChecker;
  std::optional<FullScreenAD> m_ad;
  std::optional<FullScreenAD> m_givenUp;  // last ad that was given up; the phone may still report its result
  int m_waits = 0;  // number of the current timeout of WaitForPhone(); increasing it cancels the timeout
  std::optional<double> m_backTime;

  REFLECT_FIELDS(AdManager)
};

}  // namespace vessa
