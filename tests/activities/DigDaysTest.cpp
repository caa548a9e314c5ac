#include <cstdlib>

#include "app/Entrances.h"
#include "engine/kit/LastingFolder.h"
#include "tests/activities/DigPlayer.h"
#include "tests/ads/UseToken.h"

using namespace vessa;

namespace {

// Returns the position of a button in the open Panel_GetTokens, which lists the ways to earn tokens.
Vec2 FindWay(const Player& player, int row, const char* button)
{
  const auto rows = Application::Current()->Find("Panel_GetTokens")->GetAllBelow<TokenTaskRow>();
  return player.MiddleOf(*rows.at(std::size_t(row))->GetObject().Find(button));
}

}  // namespace

// Plays the event once a day, from the first finished picture to the last board. "./test full" plays all 14
// days, otherwise 3.
TEST(DigGame, CanBePlayedDayByDayToTheLastBoard)
{
  const LastingFolder folder;
  const int days = std::getenv("FULL_TESTS") ? 14 : 3;
  const DateTime first(2026, 2, 23, 15, 0, 0);  // a day on which the event starts
  std::optional<dig::DigSaveData> last;
  for (int day = 0; day < days && !testing::Test::HasFatalFailure(); ++day) {
    SCOPED_TRACE(day);
    DigPlayer player(CommonActivityType::dig, {.dataFolder = folder.path},
                     [&] { Clock::SetDeviceTime(first.AddDays(day).ToUnixSeconds(), 0); });
    ASSERT_TRUE(player.GoHome());
    if (day == 0) {
      EXPECT_FALSE(Entrances::Find("BreakBlockEntrance"));
      player.FinishPicture(true);
    }
    ASSERT_TRUE(player.WaitFor([] { return Entrances::Find("BreakBlockEntrance"); }));
    player.Wait(1);
    player.Touch("BreakBlockEntrance");
    ASSERT_TRUE(player.WaitForWindow(player.GetWindowName()));
    if (last) {
      EXPECT_EQ(player.Game().GetSave().haveHitIndexV2, last->haveHitIndexV2);
      EXPECT_EQ(player.Game().GetSave().token, last->token);
    } else {
      // The guide shows two texts, then asks for the first block.
      for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(player.WaitForWindow("ButtonGuide"));
        player.Wait(0.5f);
        player.TapMiddle();
        player.Wait(0.5f);
      }
      ASSERT_TRUE(player.WaitForWindow("ButtonGuide"));
      player.Touch("block_1_1");
      EXPECT_EQ(player.Game().GetSave().haveHitIndexV2, std::vector<MyVector2Int>({{1, 1}}));
      player.Wait(1);
    }
    player.ExpectInStep();
    player.Dig();
    last = static_cast<dig::DigActivityMemoryData&>(player.Game()).save;
    if (player.Game().IsOver())
      break;

    // The player claims the daily tokens, then earns more with a video.
    const int before = player.Game().GetSave().token;
    player.Touch(player.GetWindowName() + "/addProp_btn");
    ASSERT_TRUE(player.WaitForWindow("Panel_GetTokens"));
    player.App().Tap(FindWay(player, 0, "claim"));
    player.Wait(2);
    EXPECT_EQ(player.Game().GetSave().token, before + 3);
    player.Touch(player.GetWindowName() + "/addProp_btn");
    player.App().Tap(FindWay(player, 2, "todo"));
    if (DataHelper::GetPropCount(PropType::VideoToken) > 0)
      UseToken(player.App());
    player.WaitFor([&] { return player.Game().GetSave().token > before + 3; }, 60);
    player.Wait(2);
    EXPECT_EQ(player.Game().GetSave().token, before + 6);
    player.ExpectInStep();
    player.Dig();
    ASSERT_TRUE(player.GoHome());
    for (int i = 0; i < 2 && day > 0; ++i)
      player.FinishPicture(false);
    player.Open();
    player.Dig();
    player.ExpectInStep();
    last = static_cast<dig::DigActivityMemoryData&>(player.Game()).save;
  }
  EXPECT_TRUE(last && (days < 14 || last->curLevelIndex == 12));
}

// After its six boards, the garden's game repeats three further boards endlessly.
TEST(GardenDigGame, RepeatsItsLastBoardsEndlessly)
{
  DigPlayer player(CommonActivityType::season_dig);
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  auto& save = static_cast<dig::ActivityMemoryData_SeasonDig&>(player.Game()).save;
  save.levelIndex = 4;
  save.token = 300;
  player.Open();
  const SceneObject* const mark = player.App().Find(player.GetWindowName())->Find("obj_endlesss");
  const std::string first = player.Game().GetBoard(6).id;
  for (int level = 5; level <= 10; ++level) {
    player.Dig(level);
    EXPECT_EQ(save.levelIndex, level);
    EXPECT_EQ(mark->IsActive(), level >= 6) << level;
    player.ExpectInStep();
  }
  EXPECT_EQ(player.Game().GetBoard(9).id, first);
  EXPECT_GT(player.Game().GetSave().token, 0);
}
