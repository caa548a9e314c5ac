#pragma once

#include "app/PopUITaskMananger.h"
#include "tests/play/Player.h"

namespace vessa {

// Returns to the gallery with the back key, or with a touch for windows that need one. Returns false if that
// fails.
inline bool GoHome(Player& player)
{
  for (int i = 0; i < 30; ++i) {
    player.Wait(1);
    const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
    if (top && top->GetClass().name == "GameMainWindow" && player.App().Tap("GameMainWindow/item_Gallery"))
      return true;
    if (top && top->GetClass().name == "Panel_Guide_Bucket")
      player.App().Tap(Vec2(20, 20));
    else if (!player.App().Tap("GetPictureRewardWindow/btnConfirm"))
      player.App().SendKey("Escape");
  }
  return false;
}

// Returns whether the main window's queue of pop-ups still runs. Adds an action to the queue, then closes
// pop-ups until the action is called.
inline bool SeesPopUps(Player& player)
{
  const auto isDone = std::make_shared<bool>(false);
  PopUITaskMananger::Instance()->AddAction(PopWindowScene::Main, [isDone](const std::function<void()>& done) {
    *isDone = true;
    done();
  });
  for (int i = 0; i < 5 && !player.WaitFor([&] { return *isDone; }, 5); ++i)
    GoHome(player);
  return *isDone;
}

}  // namespace vessa
