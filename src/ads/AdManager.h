#pragma once

#include <functional>
#include <optional>

#include "ads/ADStateChecker.h"
#include "ads/AdCooldown.h"
#include "framework/SceneSingleton.h"

namespace vessa {

class SDKManager;
struct DataInitFinishArgs;

// The phone's ads: which are ready, one at a time that fills the screen, and the banner. It pays nothing:
// that is up to whoever asks for one.
class AdManager : public SceneSingleton<AdManager> {
public:
  // What becomes of an ad that fills the screen.
  enum class Moment : std::int32_t {
    Shown,      // it covers the game
    Watched,    // to its end. This may still come after GivenUp
    BrokenOff,  // too early to count
    Refused,    // the phone can't show it after all
    GivenUp     // the phone says nothing
  };
  using Listener = std::function<void(Moment)>;

  bool CanWatchVideoAD();
  bool CanShowInterstitialAD(bool isIgnoreCooldown = false);
  // False: another one is on its way, or the phone doesn't want to. Then the listener hears nothing. With
  // startCD no ad comes by itself for a while afterwards.
  bool WatchVideoAD(bool startCD, Listener listener);
  bool ShowInterstitialAD(bool startCD, Listener listener);
  bool IsShowingAD() const { return m_ad.has_value(); }
  // Whether the player is there, or has only just come back.
  bool IsBackFromAD() const;

  AdCooldown cooldown;

private:
  struct FullScreenAD {
    UICustomAdType type{};
    bool startCD = false;
    Listener listener;
    double startTime = 0;
  };

  void OnInit() override;
  void OnDataInitFinish(const DataInitFinishArgs& args);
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
  std::optional<FullScreenAD> m_givenUp;  // the last one that was: the phone may still come up with it
  int m_waits = 0;                        // for news of m_ad; only the last one can end in vain
  std::optional<double> m_backTime;

  REFLECT_FIELDS(AdManager)
};

}  // namespace vessa
