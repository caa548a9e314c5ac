#pragma once

#include "tests/play/Player.h"

namespace vessa {

// Waits for the window that shows a reward, and takes the reward.
inline void TakeReward(Player& player)
{
  std::string window;
  EXPECT_TRUE(player.WaitFor([&] {
    for (const char* const name : {"GetRewardWindow", "GetPictureRewardWindow"}) {
      if (const BaseWindow* const shown = UIManager::Instance()->GetWindow(name);
          shown && shown->IsShown() && !shown->IsLock())
        window = name;
    }
    return !window.empty();
  }));
  EXPECT_TRUE(player.WaitFor([&] { return player.App().Tap(window + "/btnConfirm"); }));
  player.Wait(3);
}

}  // namespace vessa
