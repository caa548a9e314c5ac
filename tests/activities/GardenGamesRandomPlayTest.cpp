/*
 * Plays both garden games with random touches and disturbances and then checks that the reopened
 * window agrees with the saved state. Visit holds the whole course and works for either game,
 * because PacketVisitor and RollVisitor offer the same functions: Begin, SetTokens,
 * TouchSomething, GoFurther and ExpectTruth. In each visit the window is opened, played, disturbed
 * and left, then opened once more for the check. The seed is fixed for each run, so a failure can
 * be repeated from the seed and visit in its trace.
 */
#include <cstdlib>

#include "app/PopUITaskMananger.h"
#include "engine/base/Random.h"
#include "engine/kit/RandomPlayer.h"
#include "tests/activities/PacketPlayer.h"
#include "tests/activities/RollPlayer.h"

using namespace vessa;

namespace {

struct PacketVisitor : PacketPlayer {
  // A fatal failure in BeginPackets only ends that function, so the event is looked up afterwards
  // and the caller must check it for null.
  ActivityMemoryData* Begin() { return BeginPackets(), FindPackets(); }
  static void SetTokens(int count) { FindPackets()->save.token = count; }
  void TouchSomething()
  {
    const int fingers = Random::Range(1, 4);
    std::vector<Vec2> places;
    for (int i = 0; i < fingers; ++i)
      places.push_back(PlaceOfCard(Random::Range(0, 9)));
    // All fingers go down before the first one is lifted, with one step between, so several cards
    // are touched in the same frame. Two fingers may also hit the same card.
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
      for (int i = 0; i < fingers; ++i)
        App().SendTouch(50 + i, phase, places[std::size_t(i)]);
      App().Step();
    }
  }
  // One more chapter is enough to put the record ahead of the local one, whatever its turned cards
  // and tokens.
  static void GoFurther(JsonValue& record)
  {
    record.Set("chapterIndex", record["chapterIndex"].GetInteger() + 1);
  }
  void ExpectTruth() { ExpectPacketsInStep(); }
};

struct RollVisitor : RollPlayer {
  ActivityMemoryData* Begin() { return BeginRoll(), FindRoll(); }
  static void SetTokens(int count) { FindRoll()->save.token = count; }
  void TouchSomething() { App().Tap(GetWindowName() + "/btn_play"); }
  // More throws put this record ahead. The id changes too, so the merge also moves the player to
  // another cell.
  static void GoFurther(JsonValue& record)
  {
    JsonValue info = record["rollDiceInfo"];
    info.Set("diceCount", info["diceCount"].GetInteger() + 5);
    info.Set("id", "7");
    record.Set("rollDiceInfo", info);
  }
  void ExpectTruth() { ExpectRollInStep(); }
};

// Causes a random disturbance, such as a link that opens a picture, the end of the event or progress from
// another device.
template <class Visitor>
void Disturb(Visitor& visitor, ActivityMemoryData& game)
{
  const ActivityKind& kind = *ActivityKinds::GetKind(game.type);
  CommonActivityDataProxy& activities = *CommonActivityDataProxy::Get();
  // The cloud record holds only this game's key, so the merge brings news of this game alone.
  JsonValue record = activities.GetSaveData()[kind.saveKey], cloud;
  switch (Random::Range(0, 7)) {
    case 0:
      visitor.OpenPictureByLink();
      break;
    case 1:
      // The event ends at this moment, perhaps with its window open. The next opening sets the end
      // back.
      game.endDt = TimeManager::Instance()->GetTime();
      break;
    case 2:
      Visitor::GoFurther(record);
      cloud.Set(kind.saveKey, record);
      activities.MergeData(cloud);
      break;
    case 3:
      visitor.App().SendKey("Escape");
      break;
    case 4:
      visitor.App().SetPaused(true);
      visitor.Wait(1);
      visitor.App().SetPaused(false);
      break;
    case 5:
      TimeManager::Instance()->AddHourCount(12);
      break;
    default:
      break;
  }
}

// Plays random visits of one game. "./test full" plays 150 of them, otherwise 10.
template <class Visitor>
void Visit()
{
  const int seeds = std::getenv("FULL_TESTS") ? 15 : 1;
  for (int seed = 1; seed <= seeds; ++seed) {
    Visitor visitor;
    Random::Seed(std::uint64_t(seed));
    ActivityMemoryData* game = visitor.Begin();
    ASSERT_TRUE(game);
    // Each visit moves the clock by at most 12 hours in Disturb, five days in ten visits, so an
    // end 20 days later is not reached by these jumps.
    const DateTime end = game->endDt.AddDays(20);
    for (int visit = 0; visit < 10; ++visit) {
      SCOPED_TRACE("seed " + std::to_string(seed) + ", visit " + std::to_string(visit));
      // The lambda changes the outer game pointer. Its assertions only leave the lambda, so each
      // call needs ASSERT_NO_FATAL_FAILURE around it.
      const auto open = [&] {
        if (!game->isOpen)
          game = visitor.Begin();  // the server's own event may have replaced the test's event
        ASSERT_TRUE(game);
        game->endDt = end;
        visitor.Open();
        if (UIManager::Instance()->IsWindowShown("ButtonGuide"))
          visitor.App().Tap(Vec2(20, 20));
      };
      Visitor::SetTokens(Random::Range(0, 30));
      game->Store();
      ASSERT_NO_FATAL_FAILURE(open());
      // A touch may close the window or open another, so this is asked again before each touch.
      // The random waits let touches fall into running animations.
      for (int i = 0; i < 8 && UIManager::Instance()->IsWindowShown(visitor.GetWindowName()); ++i) {
        visitor.TouchSomething();
        visitor.Wait(float(Random::Range(0, 40)) / 60);
      }
      RandomPlayer random(visitor.App(), {.drag = 1, .pinch = 0, .wheel = 0, .back = 0});
      // Playing before the disturbance only in some visits lets it strike both the game's window
      // and places further away.
      if (Random::Range(0, 2) == 0)
        random.Play(60);
      if (game->isOpen)
        Disturb(visitor, *game);
      random.Play(60);
      // Fingers still held down would disturb the way home.
      random.LiftAll();

      ASSERT_TRUE(visitor.GoHome()) << "it ends in "
                                    << UIManager::Instance()->GetCurrentTopWindow()->GetClass().name;
      visitor.Wait(3);
      // After the wait, the counts on display must have caught up with the real ones.
      for (const PropType type : {PropType::Hint, PropType::VideoToken, PropType::Bucket})
        EXPECT_EQ(DataHelper::GetPropCount_Show(type), DataHelper::GetPropCount(type));
      ASSERT_NO_FATAL_FAILURE(open());
      visitor.Wait(1);
      visitor.ExpectTruth();
      ASSERT_TRUE(visitor.GoHome());
    }
  }
}

}  // namespace

TEST(GardenCards, WindowMatchesTheSavedStateAfterRandomPlay)
{
  Visit<PacketVisitor>();
}

TEST(GardenDice, WindowMatchesTheSavedStateAfterRandomPlay)
{
  Visit<RollVisitor>();
}
