#include "engine/base/Log.h"
#include "framework/GameEvents.h"
#include "framework/time/TimeManager.h"
#include "packages/GamePackageLoader.h"
#include "tests/activities/DigPlayer.h"

using namespace vessa;

namespace {

// Opens the digging game on its first board, with 50 hammers.
struct RunningDigGame : testing::Test {
  void SetUp() override
  {
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.Begin());
    player.Game().SetTokens(50);
    ASSERT_NO_FATAL_FAILURE(player.Open());
    player.Wait(1);
  }
  // Breaks all blocks above things except the last one. Returns the cell of the remaining block.
  std::vector<MyVector2Int> BreakAllButOne()
  {
    std::vector<MyVector2Int> cells;
    for (const dig::DigThing& thing : player.Game().GetBoard().things)
      cells.insert(cells.end(), thing.cells.begin(), thing.cells.end());
    for (; cells.size() > 1; cells.erase(cells.begin()))
      player.App().Tap(player.MiddleOf(*player.FindBlock(cells[0])));
    player.Wait(3);
    return cells;
  }
  std::string GetCount()
  {
    return player.App().Find(player.GetWindowName())->Find("propCount")->Get<Text>()->GetText();
  }

  DigPlayer player{CommonActivityType::dig};
};

}  // namespace

TEST_F(RunningDigGame, SecondFingerBreaksNothingOnTheNextBoard)
{
  const MyVector2Int last = BreakAllButOne().at(0);
  std::vector<MyVector2Int> cells = player.GetCells();
  std::erase(cells, last);
  ASSERT_FALSE(cells.empty());
  const int tokens = player.Game().GetSave().token;
  const Vec2 places[] = {player.MiddleOf(*player.FindBlock(last)),
                         player.MiddleOf(*player.FindBlock(cells[0]))};
  for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
    for (int i = 0; i < 2; ++i)
      player.App().SendTouch(50 + i, phase, places[i]);
    player.App().Step();
  }
  EXPECT_EQ(player.Game().GetLevel(), 1);
  EXPECT_EQ(player.Game().GetSave().token, tokens - 1);
  EXPECT_TRUE(player.Game().GetSave().haveHitIndexV2.empty());
}

TEST_F(RunningDigGame, HintCounterIsCorrectIfTheEventEndsSuddenly)
{
  const MyVector2Int last = BreakAllButOne().at(0);
  player.App().Tap(player.MiddleOf(*player.FindBlock(last)));
  player.Game().endDt = TimeManager::Instance()->GetTime();
  player.Wait(4);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown(player.GetWindowName()));
  EXPECT_EQ(DataHelper::GetPropCount_Show(PropType::Hint), DataHelper::GetPropCount(PropType::Hint));
}

TEST_F(RunningDigGame, ClosesItsWindowsWhenAPictureOpens)
{
  player.Touch(player.GetWindowName() + "/addProp_btn");
  ASSERT_TRUE(player.WaitForWindow("Panel_GetTokens"));
  player.OpenPictureByLink();
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"))
      << UIManager::Instance()->GetCurrentTopWindow()->GetClass().name;
  player.Wait(1);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_GetTokens"));
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown(player.GetWindowName()));
  EXPECT_FALSE(UIManager::Instance()->GetWindow(player.GetWindowName()));
}

TEST_F(RunningDigGame, CounterShowsNewTokensAtOnce)
{
  EXPECT_EQ(GetCount(), "50");
  // adds 3 tokens while the window for earning tokens is closed; a video that ends late does the same
  player.Game().GetTokenTasks()[0].act(&player.Game(), [] {});
  EXPECT_EQ(GetCount(), "53");
}

TEST_F(RunningDigGame, BlocksKeepTheirSizeWhenTouchedWithoutTokens)
{
  player.Game().SetTokens(0);
  const SceneObject& figure = *player.FindBlock(player.GetCells()[0])->Find("figure");
  const auto getWidth = [&] {
    return (figure.GetToWorld() * Vec3(1, 0, 0)).x - (figure.GetToWorld() * Vec3()).x;
  };
  const float width = getWidth();
  player.App().Tap(player.MiddleOf(figure));
  player.Wait(1);
  EXPECT_FLOAT_EQ(getWidth(), width);
}

// If the event ends while its package is still loading, nothing of it may stay and no error may be logged.
// Each repetition ends the event one frame later.
TEST(DigGame, ClosesWithoutErrorsIfTheEventEndsWhileLoading)
{
  DigPlayer player(CommonActivityType::dig);
  ASSERT_TRUE(player.GoHome());
  const std::string before = Log::LastError();
  for (int frames = 0;; ++frames) {
    SCOPED_TRACE(frames);
    EXPECT_EQ(DebugOptions::Do("Activity dig"), "");
    for (int i = 0; i < frames; ++i)
      player.App().Step();
    if (player.Find())
      break;
    TimeManager::Instance()->SetTime(TimeManager::Instance()->GetTime().AddDays(100));
    eventOf<GameEventType::NetTime_Update>.Raise();
    player.Wait(2);
    EXPECT_EQ(Log::LastError(), before);
    EXPECT_FALSE(player.Find());
    EXPECT_FALSE(GamePackageLoader::Instance()->GetPackage("dig"));
  }
}
