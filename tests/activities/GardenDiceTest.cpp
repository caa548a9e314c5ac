/*
 * Plays the dice event through its real window and compares three things: the saved game state,
 * what the window shows, and where objects are on the screen. Most tests begin the event with a
 * generated ring, set the number of dice, open the window and tap the button that throws. The
 * saved state changes with the tap itself, while the walk and the flying rewards follow over many
 * frames, so the tests read the state first and then step or wait until the window has caught up.
 */
#include "tests/activities/GardenStrip.h"
#include "tests/activities/RollPlayer.h"
#include "tests/ads/UseToken.h"

using namespace vessa;

// Builds the JSON for a ring of the given size. Cell 0 gets type 2, each cell whose index leaves 5
// when divided by 7 gets type 1, and the others get type 0. Reward types cycle through 1, 2 and 3,
// so cell 5 has type 1 and a reward of type 3.
static std::string MakeRing(int cells)
{
  std::string list;
  for (int i = 0; i < cells; ++i)
    list += Format(
        R"({0}{"id": "c{1}", "type": {2}, "weight": 1, "rewards": {"normal": {"type": {3}, "count": 2}}})",
        i == 0 ? "" : ", ", i,
        i == 0       ? 2
        : i % 7 == 5 ? 1
                     : 0,
        i % 3 + 1);
  return R"({"itemConfigs": [)" + list + "]}";
}

// Rings with 2 to 32 cells must fit on each screen. The snail must follow its path by as many cells as the
// die shows.
TEST(GardenDice, BoardFitsAndSnailMovesAsFarAsTheDieShows)
{
  constexpr Vec2Int screens[] = {{1080, 1920}, {1080, 2400}, {1536, 2048}};
  constexpr int rings[] = {2, 6, 20, 32};
  // There are four rings but three screens, so the largest ring is tried on the first screen
  // again.
  for (int i = 0; i < 4; ++i) {
    const Vec2Int size = screens[i % 3];
    SCOPED_TRACE(Format("{0} cells on {1} x {2}", rings[i], size.x, size.y));
    RollPlayer player({.size = size});
    ASSERT_NO_FATAL_FAILURE(player.BeginRoll(MakeRing(rings[i])));
    player.SetDice(10);
    player.Open();
    player.Wait(1);
    RollRing& ring = player.GetRing();
    ASSERT_EQ(ring.GetCount(), rings[i]);
    const SceneObject& window = *player.App().Find(player.GetWindowName());
    const Rect stump = PlaceOnScreen(*window.Find("btn_play")), top = PlaceOnScreen(*window.Find("top"));
    for (int cell = 0; cell < ring.GetCount(); ++cell) {
      const Rect place = PlaceOnScreen(ring.GetCell(cell).GetIcon());
      EXPECT_GE(place.x, 0);
      EXPECT_LE(place.Max().x, Application::GetScreenSize().x);
      // Screen y grows upwards here: a cell must lie above the button's upper edge and below the
      // lower edge of the top bar.
      EXPECT_GT(place.y, stump.Max().y);
      EXPECT_LT(place.Max().y, top.y);
    }

    const SeasonRollActivityMemoryData& game = *RollPlayer::FindRoll();
    for (int die = 0; die < 3; ++die) {
      const int from = game.GetCell();
      player.App().Tap(player.GetWindowName() + "/btn_play");
      const int to = game.GetCell();
      EXPECT_EQ(game.save.token, 9 - die);
      // Gives 1 to the ring's size, also across the start cell. In a ring of 20, from 18 to 2 is
      // (2 - 18 + 19) % 20 + 1 = 4. Ending on the same cell counts as a full lap, not as 0 steps.
      const int steps = (to - from + rings[i] - 1) % rings[i] + 1;
      float walked = 0;
      Vec2 last = player.GetTokenPlace();
      // Steps frame by frame, because the sum of the small moves gives the length of the path,
      // where start and end alone would hide a shortcut.
      while (window.Find("touch")->IsActive()) {
        player.App().Step();
        const Vec2 place = player.GetTokenPlace();
        walked += (place - last).Length();
        last = place;
      }
      float way = 0;
      // Measures the same stretch on the ring's curve in pieces of a twentieth of a cell.
      // Positions may run past the last cell, such as 22 in a ring of 20.
      for (float cell = 0; cell < float(steps); cell += 0.05f)
        way += (ring.GetPoint(float(from) + cell + 0.05f) - ring.GetPoint(float(from) + cell)).Length();
      EXPECT_NEAR(walked, way, 0.03f * way);
      player.ExpectRollInStep();
    }
    player.Wait(3);
    for (const PropType type : {PropType::Hint, PropType::VideoToken, PropType::Bucket})
      EXPECT_EQ(DataHelper::GetPropCount_Show(type), DataHelper::GetPropCount(type));
  }
}

// Rewards must start flying at their cells, in the order in which the snail passes the cells.
TEST(GardenDice, RewardsFlyFromTheirCells)
{
  RollPlayer player;
  ASSERT_NO_FATAL_FAILURE(player.BeginRoll(MakeRing(20)));
  SeasonRollActivityMemoryData& game = *RollPlayer::FindRoll();
  // Two cells before the start, so that the first or second throw comes round to it.
  game.save.rollDiceInfo.id = "c18";
  player.SetDice(100);
  player.Open();
  player.Wait(1);
  for (int passed = 0; passed < 2;) {  // repeats until a throw has reached or passed the start cell
    const int from = game.GetCell();
    player.App().Tap(player.GetWindowName() + "/btn_play");
    const int to = game.GetCell();
    // From 18 to 3, the rewards of cells 0 and 3 must fly, in this order. Landing exactly on 0
    // gives just one flight.
    std::vector<int> cells{to};
    if (to < from && to > 0)
      cells.insert(cells.begin(), 0);
    passed += to < from ? 2 : 0;
    for (const int cell : cells) {
      const Vec2 icon = player.MiddleOf(player.GetRing().GetCell(cell).GetIcon());
      EXPECT_LT((player.WaitForFlight() - icon).Length(), 4) << cell;
      player.Wait(1.05f);  // the reward is still flying to its counter
    }
    player.Wait(3);
  }
}

TEST(GardenDice, RewardsAlsoFlyAfterLeavingTheWindow)
{
  RollPlayer player;
  ASSERT_NO_FATAL_FAILURE(player.BeginRoll(MakeRing(20)));
  player.SetDice(1);
  player.Open();
  player.Wait(1);
  player.App().Tap(player.GetWindowName() + "/btn_play");
  player.App().SendKey("Escape");
  player.WaitForFlight();
}

// One touch throws the die. A touch during the snail's walk only ends the animation.
TEST(GardenDice, TouchDuringTheWalkOnlyEndsTheAnimation)
{
  RollPlayer player;
  ASSERT_NO_FATAL_FAILURE(player.BeginRoll());
  player.SetDice(12);
  player.Open();
  player.Wait(1);
  const SeasonRollActivityMemoryData& game = *RollPlayer::FindRoll();
  const std::string stump = player.GetWindowName() + "/btn_play";
  const Vec2 place = player.MiddleOf(*player.App().Find(stump));
  // Ten of the twelve dice are used, so the throws never run out.
  for (int die = 0; die < 10; ++die) {
    player.App().Tap(place);
    EXPECT_EQ(game.save.token, 11 - die);
    player.Wait(0.4f);
    player.App().Tap(place);
    EXPECT_EQ(game.save.token, 11 - die);
    player.ExpectRollInStep();
    player.Wait(0.4f);
  }
  player.Wait(4);
  for (const PropType type : {PropType::Hint, PropType::VideoToken, PropType::Bucket})
    EXPECT_EQ(DataHelper::GetPropCount_Show(type), DataHelper::GetPropCount(type));
}

// A picture brings two dice, a video one, up to a daily limit.
TEST(GardenDice, AreEarnedByVideosAndFivePicturesADay)
{
  RollPlayer player;
  ASSERT_NO_FATAL_FAILURE(player.BeginRoll());
  SeasonRollActivityMemoryData& game = *RollPlayer::FindRoll();
  player.SetDice(0);
  for (int i = 1; i <= 7; ++i) {
    game.OnPictureFinished();
    // The total goes 2, 4, 6, 8, 10 and then stays at 10.
    EXPECT_EQ(game.save.token, 2 * std::min(i, 5));
  }
  player.SetDice(0);
  EXPECT_EQ(game.GetBadge(), -1) << "new tasks";
  player.Open();
  player.Touch(player.GetWindowName() + "/btn_play");
  ASSERT_TRUE(player.WaitForWindow("Panel_GetTokens"));
  player.Wait(0.5f);
  const TokenTaskRow& video = *player.App().Find("Panel_GetTokens")->GetAllBelow<TokenTaskRow>().at(1);
  player.App().Tap(player.MiddleOf(*video.GetObject().Find("todo")));
  UseToken(player.App());
  ASSERT_TRUE(player.WaitFor([&] { return game.save.token == 1; }, 60));
  ASSERT_TRUE(player.WaitFor([] { return !UIManager::Instance()->IsWindowShown("Panel_GetTokens"); }));
  // The saved count is already 1 at this point, but the window still shows the old one.
  EXPECT_EQ(player.App().Find(player.GetWindowName() + "/propCount")->Get<Text>()->GetText(), "0")
      << "the new die must fly in first";
  player.Wait(3);
  player.ExpectRollInStep();
  EXPECT_FALSE(game.HasNewTasks());
  // The next day makes the tasks new again and sets the count of pictures back.
  TimeManager::Instance()->AddDateCount(1);
  EXPECT_TRUE(game.HasNewTasks());
  EXPECT_EQ(game.save.rollTaskInfo.picDayCount, 0);
}

// Draws film strips into the folder for temporary files (roll-N.png) for visual checks. "./test full" draws
// all three.
TEST(GardenDiceFilmStrips, AreDrawnForVisualChecks)
{
  // Needs an entry for each strip, since the strip's index selects the ring.
  constexpr int rings[] = {32, 2, 6};
  for (int i = 0; i < GardenStrip::Count(); ++i) {
    RollPlayer player(GardenStrip::GetOptions(i), [i] { GardenStrip::Prepare(i); });
    ASSERT_NO_FATAL_FAILURE(player.BeginRoll(MakeRing(rings[i])));
    player.SetDice(10);
    player.Open();
    player.Wait(1);
    FilmStrip strip(player.App(), 0.25f, 8, 400);
    player.App().Tap(player.GetWindowName() + "/btn_play");
    strip.Record(6);
    EXPECT_TRUE(strip.Save(testing::TempDir() + Format("roll-{0}.png", i)));
  }
}
