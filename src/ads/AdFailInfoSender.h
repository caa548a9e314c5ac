#pragma once

#include <deque>
#include <set>
#include <string>

#include "framework/Singleton.h"

namespace vessa {

namespace StatisticsHelper {
enum class Scenes_ShowAd : std::int32_t;
}

// Reports what the phone says of ads that couldn't be loaded or shown: each text once in a run, and at most
// one of each kind a second.
class AdFailInfoSender : public Singleton<AdFailInfoSender> {
public:
  // What the latest ad was asked for.
  StatisticsHelper::Scenes_ShowAd PlayScene{};

private:
  struct Texts {
    std::deque<std::string> waiting;
    std::set<std::string> handled;

    std::string Take();  // the next that is new; empty: none
  };

  void OnInit() override;
  void AddAdLoadFailed(const std::string& info) { m_adLoadFailed.waiting.push_back(info); }
  void AddAdPlayFailed(const std::string& info) { m_adPlayFailed.waiting.push_back(info); }
  void Tick();

  Texts m_adLoadFailed, m_adPlayFailed;
};

}  // namespace vessa
