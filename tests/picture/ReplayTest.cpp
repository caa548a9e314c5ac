#include <cstdlib>

#include "data/DataCacheManager.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/Files.h"
#include "engine/Random.h"
#include "engine/kit/Counts.h"
#include "engine/kit/SlowWorkers.h"
#include "framework/events/UIBridge.h"
#include "picture/PaintPlaybackController.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

struct ReplayTest : PictureRun {
  void Wait(float seconds)
  {
    app.StepUntil([] { return false; }, seconds);
  }
  void Meet(const std::string& picture)
  {
    switch (Random::Range(0, 6)) {
      case 0:
        return app.SendKey("Escape");
      case 1:
        return (void)app.Tap("picturePanel/btn");
      case 2:
        return (void)app.Tap("btn_playback");
      case 3:
        app.SetPaused(true);
        app.Step();
        return app.SetPaused(false);
      case 4:
        return Files::Save(PathDefine::GetPicSaveDataPath(picture), "broken");
      case 5:
        return PaintPlaybackHelper::Preprocess(picture, [](bool) {});
    }
  }
  void GoBack()
  {
    const auto isHome = [&] {
      app.SendKey("Escape");
      Wait(0.2f);
      return UIManager::Instance()->GetCurrentTopWindow() ==
             UIManager::Instance()->GetWindow("GameMainWindow");
    };
    ASSERT_TRUE(app.StepUntil(isHome, 30));
  }
};

}  // namespace

TEST_F(ReplayTest, WhateverMeetsItTheNextPictureOpens)
{
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  const std::vector<std::string> pictures = {"cottage", "cat"};
  for (const std::string& picture : pictures) {
    Finish(picture);
    ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
    GoBack();
  }
  const SlowWorkers slow;
  const int times = std::getenv("FULL_TESTS") ? 200 : 20;
  for (int i = 0; i < times && !HasFailure(); ++i) {
    SCOPED_TRACE(i);
    Random::Seed(i);
    ShowLarge(pictures[i % 2]);
    for (int meetings = Random::Range(0, 4); meetings > 0; --meetings) {
      Wait(Random::Range(0.0f, 1.2f));
      Meet(pictures[i % 2]);
    }
    UIManager::Instance()->HideWindow("Panel_PaintDetail", false);
    ScreenOpeners::StartPicture("fish", false);
    EXPECT_TRUE(WaitForWindow("Panel_PaintView"));
    GoBack();
  }
  Wait(3);
  for (const std::string& picture : pictures)
    EXPECT_FALSE(DataCacheManager::Instance()->GetImageDataCache(picture)) << picture;
}
