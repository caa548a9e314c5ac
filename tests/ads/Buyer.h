#pragma once

#include "analytics/AdEvents.h"
#include "app/PopUITaskMananger.h"
#include "app/TokenOrVideo.h"
#include "tests/rewards/RewardRun.h"

namespace vessa {

// Offers the player something for a video, and counts what was given and how it was paid.
struct Buyer : RewardRun {
  Buyer() { HttpClient::SetOffline(false); }
  void Ask(const Tracked* owner,
           StatisticsHelper::Scenes_ShowAd scene = StatisticsHelper::Scenes_ShowAd::click_hint)
  {
    TokenOrVideo::Ask(owner, {.label = "test",
                              .scene = scene,
                              .takesTokens = false,
                              .give =
                                  [this](TokenOrVideo::Paid) {
                                    ++given;
                                    return true;
                                  },
                              .onEnd = [this](TokenOrVideo::Paid paid) { ends.push_back(paid); }});
  }
  // Returns whether a pop-up can open. After a request for a video has ended, nothing may block pop-ups.
  bool LetsPopUpsCome()
  {
    PopUITaskMananger& queues = *PopUITaskMananger::Instance();
    bool hasCome = false;
    queues.SetActive(PopWindowScene::Main, true);
    queues.AddAction(PopWindowScene::Main, [&](const std::function<void()>& done) {
      hasCome = true;
      done();
    });
    Wait(1);
    return hasCome && !UIManager::Instance()->IsWindowShown("Panel_TopMaskWindow");
  }

  Tracked window;
  int given = 0;
  std::vector<TokenOrVideo::Paid> ends;
};

}  // namespace vessa
