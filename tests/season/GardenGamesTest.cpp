#include "activities/common/ActivityEntrance.h"
#include "tests/season/Gardener.h"

using namespace vessa;

// The card game and the dice game must open by a touch in the garden, and closing them must lead back there.
TEST(GardenGames, AreOpenedFromTheGardenAndLeadBack)
{
  Gardener player(DateTime(2026, 12, 10, 15, 0, 0));
  ASSERT_TRUE(player.GoHome());
  for (const char* const kind : {"season_flip", "season_roll", "season_dig"})
    EXPECT_EQ(DebugOptions::Do(std::string("Activity ") + kind), "");
  ASSERT_NO_FATAL_FAILURE(player.BeginSeason());
  ASSERT_TRUE(player.WaitFor(
      [] {
        return ActivityKinds::Find(CommonActivityType::season_flip) &&
               ActivityKinds::Find(CommonActivityType::season_roll);
      },
      100));
  player.Enter();
  player.FollowGuide();
  player.Wait(2);
  const std::pair<const char*, const char*> games[] = {{"flip", "Panel_ActivityMainView_SeasonFlip"},
                                                       {"roll", "Panel_ActivityMainView_SeasonRoll"}};
  for (const auto& [entrance, window] : games) {
    SCOPED_TRACE(entrance);
    const SceneObject* const place = player.App().Find(std::string("SeasonMainWindow/entrances/") + entrance);
    ASSERT_TRUE(place && place->Get<ActivityEntrance>()->IsThere());
    player.App().Tap(player.MiddleOf(*place));
    ASSERT_TRUE(player.WaitForWindow(window));
    player.Wait(2);
    player.App().Tap(Vec2(20, 20));  // closes the guide, if there is one, by a touch beside it
    player.Wait(1);
    player.Touch(std::string(window) + "/closeBtn");
    ASSERT_TRUE(player.WaitFor([&] { return !UIManager::Instance()->IsWindowShown(window); }));
    EXPECT_TRUE(player.IsInGarden());
  }
}
