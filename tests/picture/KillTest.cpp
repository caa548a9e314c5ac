#include <thread>

#include "data/DataHelper.h"
#include "engine/Files.h"
#include "engine/kit/KillRuns.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

static const std::vector<std::string> names = {"cottage", "cat", "cupcake", "fish", "owl", "daisy"};

TEST(KilledAfterTheLastStroke, ThePictureIsFinishedAndHasItsThumbnail)
{
  KillRuns runs({.times = 50, .longestSeconds = 3});
  runs.Play([](Application& app, KillRuns::Child& child) {
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    for (int i = child.Confirmed(); i < int(names.size()) && !testing::Test::HasFailure(); ++i) {
      game.Finish(names[i]);
      while (!UIManager::Instance()->IsWindowShown("Panel_PaintFinish")) {
        app.Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(16));  // as fast as for a player
      }
      child.Confirm(i + 1);
      ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
      app.SendKey("Escape");
      ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    }
    for (;;)
      app.Step();
  });
  int last = 0;
  runs.Check([&](Application& app, int confirmed) {
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    for (int i = 0; i < confirmed; ++i) {
      SCOPED_TRACE(names[i]);
      EXPECT_TRUE(DataHelper::IsPictureHasFinished(names[i]));
      EXPECT_TRUE(DataHelper::GetMyPic(names[i]));
      EXPECT_TRUE(app.StepUntil([&] { return !DataHelper::IsPicShouldRecover(names[i]); }, 2));
    }
    last = confirmed;
  });
  EXPECT_GT(last, 0);
}
