/*
 * Finishes pictures in an endless row and opens the next one from each finish screen, until the
 * program is killed. A picture is confirmed by its number as soon as its finish screen shows, and
 * the next start must find it finished. The numbers go on from run to run and are turned into
 * names by GetPicture.
 */
#include <thread>

#include "data/DataHelper.h"
#include "engine/Clock.h"
#include "engine/kit/KillRuns.h"
#include "framework/events/Opening.h"
#include "picture/RecommendPanel.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

// The names repeat after six: 1 is the cat, 6 the cottage and 7 the cat again.
static const std::string& GetPicture(int number)
{
  static const std::vector<std::string> names = {"cottage", "cat", "cupcake", "fish", "owl", "daisy"};
  return names[number % names.size()];
}

// As fast as for a player.
static void WaitAsAPlayer(Application& app, const std::string& window)
{
  // There is no time limit. The pause gives other threads real time to work, at about 60 steps per
  // second.
  while (!UIManager::Instance()->IsWindowShown(window)) {
    app.Step();
    std::this_thread::sleep_for(std::chrono::milliseconds(16));
  }
}

// The finish screen offers another picture, and a touch leads there.
TEST(KilledOnTheWayToTheNextPicture, TheFirstIsFinished)
{
  KillRuns runs({.times = 50, .longestSeconds = 3, .leastConfirmed = 1});
  runs.Play([](Application& app, KillRuns::Child& child) {
    // Each confirmed picture moves the clock on by 100, so a run that follows three of them starts
    // at 1'800'000'300.
    Clock::SetDeviceTime(1'800'000'000 + child.Confirmed() * 100, 0);
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    for (int number = child.Confirmed() + 1; !testing::Test::HasFailure(); ++number) {
      const std::string &picture = GetPicture(number), &next = GetPicture(number + 1);
      // As names come round again, an old save could pass for a new one. The next picture is
      // cleared too, so that it opens unpainted.
      for (const std::string& name : {picture, next}) {
        DataHelper::DeletePicSaveData(name, true);
        DataHelper::AddWatchUnlockVideoPic(name);
      }
      game.Finish(picture);
      WaitAsAPlayer(app, "Panel_PaintFinish");
      // From here on, a kill must not cost the picture, even while the next one opens.
      child.Confirm(number);
      ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
      PictureItemClickArgs click{.picName = next,
                                 .extraData = std::make_shared<NormalPicClickExtraData>(
                                     PicViewType::Recommend, DataHelper::PicTypeInUI::baseType)};
      // Calling the handler and raising the event directly lets the test decide which picture
      // opens.
      app.Find("recommendPanel")->Get<RecommendPanel>()->picItemBtnHandler(click);
      UIBridge::onPictureItemClick.Raise(click);
      WaitAsAPlayer(app, "Panel_PaintView");
      ASSERT_TRUE(game.WaitForWindow("Panel_PaintView"));
      EXPECT_EQ(PaintController::Instance()->GetCurrentPaintTextureData()->picNameID, next);
      app.SendKey("Escape");
      ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    }
  });
  int last = 0;
  runs.Check([&](Application& app, int confirmed) {
    PictureGame game(app);
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    // A run that was killed before it confirmed anything new has nothing to check.
    if (confirmed > last) {
      EXPECT_TRUE(DataHelper::IsPictureHasFinished(GetPicture(confirmed))) << GetPicture(confirmed);
    }
    last = confirmed;
  });
  // Without a single confirmed picture, the checks above would have passed without testing
  // anything.
  EXPECT_GT(last, 0);
}
