#pragma once

#include <gtest/gtest.h>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/GamePrefs.h"
#include "framework/ScreenOpeners.h"
#include "paint/PaintController.h"
#include "ui/UIManager.h"

namespace vessa {

// A run of the game by a player who knows it, with a quick way through a picture.
struct PictureRun : testing::Test, Tracked {
  explicit PictureRun(const RunOptions& options = {}) : app(options)
  {
    RegisterModules();
    EXPECT_TRUE(app.Start("Game"));
    GameManager::Instance();
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  }
  bool WaitForWindow(const std::string& name)
  {
    return app.StepUntil([&] {
      const BaseWindow* const window = UIManager::Instance()->GetWindow(name);
      return window && window->IsShown() && !window->IsLock();
    });
  }
  void Finish(const std::string& picture)
  {
    ScreenOpeners::StartPicture(picture, false);
    ASSERT_TRUE(WaitForWindow("Panel_PaintView"));
    PaintController& painting = *PaintController::Instance();
    for (const RoomGroupPtr& group : painting.GetCurrentPaintTextureData()->roomGroups)
      painting.PaintRoomGroup(group->groupID, false, {});
  }

  Application app;
};

}  // namespace vessa
