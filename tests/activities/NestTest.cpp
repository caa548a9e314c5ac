/*
 * Tests the running total of the egg event on its own, and the event's window under random
 * interruptions and in three languages. NestPlayer starts the event at a fixed time and compares
 * the window with the record. The random test hands in eggs, raises the world's total, claims
 * rewards and leaves the window at odd moments, but it compares only once at the end, after
 * reopening and a long wait. That wait matters, because the shown totals lag behind while they are
 * moving.
 */
#include <cstdlib>

#include "activities/egg/EggActivityMemoryData.h"
#include "activities/egg/EggLevels.h"
#include "activities/egg/ShownTotal.h"
#include "engine/Random.h"
#include "engine/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "tests/activities/DigPlayer.h"

using namespace vessa;

namespace {

// The clock and language are set in the function given to DigPlayer. It captures by value, so it
// does not depend on the constructor's arguments staying alive.
struct NestPlayer : DigPlayer {
  explicit NestPlayer(Vec2Int size = {1080, 1920}, const char* language = "en")
      : DigPlayer(CommonActivityType::egg, {.size = size}, [=] {
          Clock::SetDeviceTime(DateTime(2026, 3, 2, 12, 0, 0).ToUnixSeconds(), 0);
          Settings::Set("language", language);
        })
  {
  }
  // This is valid only after BeginEggs has found the event.
  static EggActivityMemoryData& Eggs() { return *ActivityKinds::Find<EggActivityMemoryData>(); }
  void BeginEggs()
  {
    EXPECT_EQ(DebugOptions::Do("Activity egg"), "");
    // The event does not have to exist right after the command, so the player waits for it. A
    // failure leaves only this function, which is why the tests wrap the call.
    ASSERT_TRUE(WaitFor([] { return ActivityKinds::Find<EggActivityMemoryData>(); }, 100));
    ButtonGuide::MarkSeen("Guide_Activity_Egg_1");
  }
  // Each bar, badge and gift says what is stored.
  void ExpectTruth()
  {
    const SceneObject& window = *App().Find(GetWindowName());
    const EggCurrentTokenInfo& totals = Eggs().save.currentTokenInfo;
    EXPECT_EQ(totals.globalToken_show, totals.globalToken);
    EXPECT_EQ(totals.userToken_show, totals.userToken);
    const auto levels = window.GetAllBelow<EggGlobaLevelListItemComp>();
    ASSERT_EQ(levels.size(), Eggs().GetGlobalLevels().size());
    for (std::size_t i = 0; i < levels.size(); ++i) {
      // The window lists the highest level first, so the first item belongs to the last level.
      const EggGlobalLevelConfig& level = Eggs().GetGlobalLevels()[levels.size() - 1 - i];
      const SceneObject& object = levels[i]->GetObject();
      const bool isReached = level.IsFinish(totals.globalToken, totals.userToken);
      // A badge means reached but not yet taken. After the reward is taken, the badge must go and
      // the "got" mark appear.
      EXPECT_EQ(object.Find("redTip")->IsActive(), isReached && !Eggs().IsGot(level)) << level.id;
      EXPECT_EQ(object.Find("got")->IsActive(), Eggs().IsGot(level)) << level.id;
    }
    EXPECT_EQ(window.Find("basket/count/text")->Get<Text>()->GetText(), std::to_string(Eggs().save.token));
  }
};

}  // namespace

TEST(ShownTotal, ClimbsAsFastAtAnyFrameRate)
{
  for (const int rate : {10, 60, 120}) {
    SCOPED_TRACE(rate);
    ShownTotal total;
    // The total starts at 50 with steps at 100, 300 and 301, so the way to 200 is half of the
    // first level and half of the second.
    total.Start(50, {100, 300, 301});
    total.SetGoal(200);
    // The lower goal is ignored, so the total still has to arrive at 200.
    total.SetGoal(60);  // never back
    int frames = 0, last = 0;
    for (; total.IsMoving(); ++frames) {
      total.Move(1 / float(rate));
      EXPECT_GE(total.Get(), last);
      last = total.Get();
    }
    // Half a level, a rest, half a level.
    EXPECT_NEAR(frames / float(rate), 0.25 + 0.5 + 0.25, 0.11);
    EXPECT_EQ(total.Get(), 200);
    // This goal lies beyond the last step. The total must reach it within three seconds, across
    // the tiny level from 300 to 301.
    total.SetGoal(5000);
    for (int i = 0; i < 3 * rate; ++i)
      total.Move(1 / float(rate));
    EXPECT_EQ(total.Get(), 5000);
  }
}

// Eggs are handed in, the world's total leaps, and the window closes or a painting starts in the middle of
// it.
TEST(Nest, LaddersNeverLie)
{
  NestPlayer player;
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.BeginEggs());
  Random::Seed(5);
  const int steps = std::getenv("FULL_TESTS") ? 500 : 40;
  const std::string window = player.GetWindowName();
  // The loop ends at the first failure, so the trace names the step that caused it and no later
  // errors pile up.
  for (int i = 0; i < steps && !testing::Test::HasFailure(); ++i) {
    SCOPED_TRACE(i);
    // An earlier step may have closed the window or covered it with a painting, so the player
    // first finds the way back.
    if (!UIManager::Instance()->IsWindowShown(window)) {
      ASSERT_TRUE(player.GoHome());
      ASSERT_NO_FATAL_FAILURE(player.Open());
    }
    EggActivityMemoryData& eggs = player.Eggs();
    switch (Random::Range(0, 6)) {
      case 0:
        eggs.OnPictureFinished();
        break;
      case 1:
        player.App().Tap(window + "/btn_submit");
        break;
      case 2:
        // The total is raised in the record itself, as if other players had handed in eggs. It
        // never falls.
        eggs.save.currentTokenInfo.globalToken += Random::Range(0, 900000);
        eggs.OnPropUsed();
        break;
      case 3:
        // Each level is tried, so the call also meets levels that are not reached yet or were
        // taken before.
        for (const EggGlobalLevelConfig& level : eggs.GetGlobalLevels())
          eggs.TayToGatherGlobalReward(level.id);
        break;
      case 4:
        player.GoBack();
        break;
      default:
        if (Random::Range(0, 4) == 0)
          player.OpenPictureByLink();
        break;
    }
    // The wait is often shorter than the animations, so the next step interrupts them.
    player.Wait(float(Random::Range(0, 90)) / 60);
  }
  // The window is closed and opened afresh, so the check covers what it builds from the record.
  // The ten seconds let the totals catch up.
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Open());
  player.Wait(10);
  player.ExpectTruth();
}

TEST(Nest, HasRoomForItsTexts)
{
  const std::pair<Vec2Int, const char*> screens[] = {
      {{1080, 1920}, "en"}, {{1080, 2400}, "de"}, {{1536, 2048}, "ja"}};
  for (const auto& [size, language] : screens) {
    SCOPED_TRACE(language);
    // Each screen gets a player of its own, since size and language are fixed when it is built.
    NestPlayer player(size, language);
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.BeginEggs());
    ASSERT_NO_FATAL_FAILURE(player.Open());
    player.Wait(2);
    for (const std::string& fault : CheckTexts(*player.App().Find(player.GetWindowName())))
      ADD_FAILURE() << fault;
    player.Touch(player.GetWindowName() + "/btn_info");
    player.Wait(3);
    for (const std::string& fault : CheckTexts(*player.App().Find("Panel_ActivityInfo")))
      ADD_FAILURE() << fault;
  }
}
