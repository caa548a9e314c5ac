#include <cstdlib>

#include "engine/base/Random.h"
#include "engine/kit/RandomPlayer.h"
#include "framework/time/TimeManager.h"
#include "net/ServerRecords.h"
#include "tests/activities/FlipPlayer.h"

using namespace vessa;

namespace {

// Touches several cards at once and causes random disturbances: a link opens a picture, the event ends, the
// game pauses, time passes.
struct CardVisitor : FlipPlayer {
  using FlipPlayer::FlipPlayer;

  void TouchCards()
  {
    const int fingers = Random::Range(1, 4);
    std::vector<Vec2> places;
    for (int i = 0; i < fingers; ++i)
      places.push_back(MiddleOf(GetCard(Random::Range(0, 8)).GetObject()));
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
      for (int i = 0; i < fingers; ++i)
        App().SendTouch(50 + i, phase, places[std::size_t(i)]);
      App().Step();
    }
  }
  void Disturb(FlipCardActivityData& cards)
  {
    switch (Random::Range(0, 7)) {
      case 0:
        OpenPictureByLink();
        break;
      case 1:
        cards.EndDt = TimeManager::Instance()->GetTime();
        Proxy().TotalCheck();
        break;
      case 2: {  // the server's list suddenly has one more card
        TempData_FlipCardInfo info{.id = cards.id, .start = "2026-02-23", .end = "2026-04-09"};
        info.picList.emplace_back().picName = Format("card-{0}", cards.containPicNameArray.size());
        const auto prizes = cards.rewardsPicNameArray;
        Proxy().AddInfos({{info}});
        cards.rewardsPicNameArray = prizes;
        break;
      }
      case 3:
        App().SendKey("Escape");
        break;
      case 4:
        App().SetPaused(true);
        Wait(1);
        App().SetPaused(false);
        break;
      case 5:
        TimeManager::Instance()->AddHourCount(12);
        break;
      default:
        break;
    }
  }
};

}  // namespace

// After random visits, the window must show the saved state. "./test full" plays 300 visits, otherwise 20.
TEST(FlipCards, WindowMatchesTheSavedStateAfterRandomPlay)
{
  const int seeds = std::getenv("FULL_TESTS") ? 30 : 2;
  for (int seed = 1; seed <= seeds; ++seed) {
    CardVisitor visitor;
    Random::Seed(std::uint64_t(seed));
    ASSERT_TRUE(visitor.GoHome());
    ASSERT_NO_FATAL_FAILURE(visitor.Begin());
    auto& cards = visitor.Cards();
    const auto open = [&] {
      visitor.Wait(0.5f);  // the window may still be closing
      ASSERT_TRUE(Panel_ActvityFlipDetailView::Enter(cards.id));
      ASSERT_TRUE(visitor.WaitForWindow(visitor.window));
    };
    for (int visit = 0; visit < 10; ++visit) {
      SCOPED_TRACE("seed " + std::to_string(seed) + ", visit " + std::to_string(visit));
      cards.haveShowMainWindow = Random::Range(0, 3) > 0;
      cards.tokenCount = Random::Range(0, 4);
      for (FlipCardActivityPicData& card : cards.containPicNameArray)
        card.haveFlip &= Random::Range(0, 2) == 0;
      ASSERT_NO_FATAL_FAILURE(open());
      int stored = cards.tokenCount;
      for (const FlipCardActivityPicData& card : cards.containPicNameArray)
        stored += card.haveFlip;
      for (int i = 0; i < 6 && UIManager::Instance()->IsWindowShown(visitor.window); ++i) {
        visitor.TouchCards();
        visitor.Wait(float(Random::Range(0, 60)) / 60);
      }
      RandomPlayer random(visitor.App(), {.drag = 1, .pinch = 0, .wheel = 0, .back = 0});
      if (Random::Range(0, 2) == 0)
        random.Play(60);
      visitor.Disturb(cards);
      random.Play(60);
      random.LiftAll();

      ASSERT_TRUE(visitor.GoHome()) << "it ends in "
                                    << UIManager::Instance()->GetCurrentTopWindow()->GetClass().name;
      EXPECT_GE(cards.tokenCount, 0);
      int now = cards.tokenCount;
      for (const FlipCardActivityPicData& card : cards.containPicNameArray)
        now += card.haveFlip;
      EXPECT_GE(now, stored);
      ASSERT_NO_FATAL_FAILURE(open());
      visitor.Wait(4);
      visitor.ExpectInStep(cards);
      // A card must still react to the next touch.
      const auto hidden =
          std::ranges::find(cards.containPicNameArray, false, &FlipCardActivityPicData::haveFlip);
      if (hidden != cards.containPicNameArray.end() && !cards.haveClaimRewardPic) {
        cards.tokenCount = 1;
        visitor.TouchCard(int(hidden - cards.containPicNameArray.begin()));
        EXPECT_TRUE(hidden->haveFlip);
      }
      ASSERT_TRUE(visitor.GoHome());
    }
  }
}
