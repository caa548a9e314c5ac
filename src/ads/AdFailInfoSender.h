#pragma once

#include <deque>
#include <set>
#include <string>

#include "framework/Singleton.h"

namespace vessa {

namespace StatisticsHelper {
enum class Scenes_ShowAd : std::int32_t;
}

// Reports why ads couldn't be loaded or shown. The texts come from the phone. Each text is reported once per
// run, and at most one load failure and one play failure are reported per second.
class AdFailInfoSender : public Singleton<AdFailInfoSender> {
public:
  // Purpose of the last video that the player has requested.
  StatisticsHelper::Scenes_ShowAd PlayScene{};

private:
  // The phone's JSON reports about ads that failed to load, or about ads that failed to play.
  struct Texts {
    std::deque<std::string> waiting;
    std::set<std::string> handled;

    std::string Take();  // returns the next text; empty if there is none or if it was already reported
  };

  void OnInit() override;
  void AddAdLoadFailed(const std::string& info) { m_adLoadFailed.waiting.push_back(info); }
  void AddAdPlayFailed(const std::string& info) { m_adPlayFailed.waiting.push_back(info); }
  void Tick();

  Texts m_adLoadFailed, m_adPlayFailed;
};

}  // namespace vessa
