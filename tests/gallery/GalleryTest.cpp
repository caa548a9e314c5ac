#include <gtest/gtest.h>

#include "app/GameMainWindow.h"
#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/GamePrefs.h"
#include "engine/app/Application.h"
#include "engine/kit/StepFor.h"
#include "paint/PaintController.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

TEST(Gallery, ATouchOpensAPictureAndTheBackKeyReturns)
{
  Application app;
  RegisterModules();
  ASSERT_TRUE(app.Start("Game"));
  GameManager::Instance();
  // Turns off the tutorial. Otherwise, the back key would end the tutorial instead of closing the picture.
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown<GameMainWindow>(); }));
  for (int i = 0; i < 3; ++i) {
    StepFor(app, 1);  // a second touch shortly after the first is ignored
    app.Tap({300, 1000});
    ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_PaintView"); }));
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown<GameMainWindow>());
    app.Step(1);  // time for the toolbars to appear
    app.SendKey("Escape");
    EXPECT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown<GameMainWindow>(); }, 2));
    StepFor(app, 1);
    if (UIManager::Instance()->IsWindowShown("Panel_SamplingSurveyView"))  // the survey appears only once
      app.SendKey("Escape");
    app.StepUntil([] { return !UIManager::Instance()->IsWindowShown("Panel_PaintViewTransition"); });
    EXPECT_EQ(PaintController::Instance()->GetCurrentState(), PaintController::State::None);
  }
}
