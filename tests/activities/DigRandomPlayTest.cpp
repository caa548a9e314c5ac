#include <cstdlib>

#include "activities/common/CommonActivityDataProxy.h"
#include "engine/base/Random.h"
#include "engine/kit/RandomPlayer.h"
#include "framework/time/TimeManager.h"
#include "tests/activities/DigPlayer.h"
#include "tests/play/GoHome.h"

using namespace vessa;

namespace {

// Touches several blocks at once and causes random disturbances: a link opens a picture, the event ends,
// saved data arrives from another device.
struct Visitor : DigPlayer {
  using DigPlayer::DigPlayer;

  void TouchBlocks()
  {
    std::vector<MyVector2Int> cells = GetCells();
    const int fingers = std::min(int(cells.size()), Random::Range(1, 5));
    std::vector<Vec2> places;
    for (int i = 0; i < fingers; ++i) {
      std::swap(cells[std::size_t(i)], cells[std::size_t(Random::Range(i, int(cells.size())))]);
      if (const SceneObject* const block = FindBlock(cells[std::size_t(i)]))
        places.push_back(MiddleOf(*block));
    }
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
      for (int i = 0; i < int(places.size()); ++i)
        App().SendTouch(50 + i, phase, places[std::size_t(i)]);
      App().Step();
    }
  }
  void Disturb()
  {
    const ActivityKind& kind = *ActivityKinds::GetKind(Game().type);
    CommonActivityDataProxy& activities = *CommonActivityDataProxy::Get();
    JsonValue record = activities.GetSaveData()[kind.saveKey];
    const std::string level = kind.type == CommonActivityType::dig ? "curLevelIndex" : "levelIndex";
    JsonValue cloud;
    switch (Random::Range(0, 5)) {
      case 0:  // a link or a push notification opens a picture
        OpenPictureByLink();
        break;
      case 1:
        Game().endDt = TimeManager::Instance()->GetTime();
        break;
      case 2:
        record.Set(level, record[level].GetInteger() + 1);
        record.Set("haveHitIndexV2", JsonValue::List());
        cloud.Set(kind.saveKey, record);
        activities.MergeData(cloud);
        break;
      case 3:
        App().SendKey("Escape");
        break;
      default:
        break;
    }
  }
};

}  // namespace

// Random visits must always leave the window and the saved state in agreement. "./test full" plays 300
// visits, otherwise 20.
TEST(DigGame, WindowMatchesTheSavedStateAfterRandomPlay)
{
  const int seeds = std::getenv("FULL_TESTS") ? 30 : 2;
  for (int seed = 1; seed <= seeds; ++seed) {
    Visitor visitor(seed % 2 ? CommonActivityType::dig : CommonActivityType::season_dig);
    Random::Seed(seed);
    ASSERT_TRUE(visitor.GoHome());
    ASSERT_NO_FATAL_FAILURE(visitor.Begin());
    dig::DigGame& game = visitor.Game();
    const DateTime end = game.endDt;
    for (int visit = 0; visit < 10; ++visit) {
      SCOPED_TRACE("seed " + std::to_string(seed) + ", visit " + std::to_string(visit));
      game.endDt = end;
      ASSERT_TRUE(visitor.WaitFor([&] { return visitor.Find(); }, 20));
      game.SetTokens(Random::Range(0, 30));
      game.Store();
      visitor.Open();
      RandomPlayer random(visitor.App(), {.drag = 1, .pinch = 0, .wheel = 0, .back = 0});
      for (int i = 0; i < 6 && visitor.Find(); ++i) {
        visitor.TouchBlocks();
        visitor.Wait(float(Random::Range(0, 60)) / 60);
      }
      if (Random::Range(0, 2) == 0)
        random.Play(60);
      if (visitor.Find())
        visitor.Disturb();
      random.Play(60);
      random.LiftAll();

      ASSERT_TRUE(visitor.GoHome()) << "it ends in "
                                    << UIManager::Instance()->GetCurrentTopWindow()->GetClass().name;
      EXPECT_TRUE(SeesPopUps(visitor));
      EXPECT_EQ(DataHelper::GetPropCount_Show(PropType::Hint), DataHelper::GetPropCount(PropType::Hint));
      game.endDt = end;
      ASSERT_TRUE(visitor.WaitFor([&] { return visitor.Find(); }, 20));
      visitor.Open();
      visitor.Wait(1);
      visitor.ExpectInStep();
      ASSERT_TRUE(visitor.GoHome());
    }
  }
}
