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

// Whether the pop-ups of the main window still come.
inline bool SeesPopUps(Player& player)
{
  bool isDone = false;
  PopUITaskMananger::Instance()->AddAction(PopWindowScene::Main, [&](const std::function<void()>& done) {
    isDone = true;
    done();
  });
  return player.WaitFor([&] { return isDone; }, 20);
}

}  // namespace vessa
