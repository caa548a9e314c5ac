#pragma once

#include "app/PopUITaskMananger.h"
#include "tests/play/Player.h"

namespace vessa {

// Back to the gallery by the back key, but for the windows that want a touch. False: there is no way.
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

// Whether the pop-ups of the main window still come. Those that wait are looked at and closed.
inline bool SeesPopUps(Player& player)
{
  const auto isDone = std::make_shared<bool>(false);
  PopUITaskMananger::Instance()->AddAction(PopWindowScene::Main,
                                           [isDone](const std::function<void()>& done) {
                                             *isDone = true;
                                             done();
                                           });
  for (int i = 0; i < 5 && !player.WaitFor([&] { return *isDone; }, 5); ++i)
    GoHome(player);
  return *isDone;
}

}  // namespace vessa
