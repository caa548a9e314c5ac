#include <algorithm>

#include "activities/cards/SeasonFlipGame.h"
#include "activities/common/ActivityKinds.h"
#include "activities/dice/SeasonRollGame.h"
#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Format.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// A running game in which benchmarks play the games of the garden.
struct Garden {
  Garden() { StartGame(app, DateTime(2026, 3, 2, 12, 0, 0)); }
  template <class Game>
  Game* Begin(const char* kind)
  {
    DebugOptions::Do(Format("Activity {0}", kind));
    app.StepUntil([] { return ActivityKinds::Find<Game>() != nullptr; }, 100);
    return ActivityKinds::Find<Game>();
  }
  void Open(CommonActivityType type)
  {
    ActivityKinds::Open(type);
    const std::string& window = ActivityKinds::GetKind(type)->window;
    app.StepUntil([&] { return UIManager::Instance()->IsWindowShown(window); });
    StepFor(app, 2);
  }
  void Close(CommonActivityType type)
  {
    UIManager::Instance()->HideWindow(ActivityKinds::GetKind(type)->window, false);
    StepFor(app, 4);
  }
  // Plays with the given number of touches and returns the longest frame in milliseconds, without drawing. A
  // touch follows every 12 frames.
  template <class FindTouch>
  double Play(int touches, int frames, FindTouch findTouch)
  {
    double longest = 0;
    for (int i = 0; i < frames; ++i) {
      if (const int touch = i / 12; touch < touches && i % 12 < 2)
        app.SendTouch(1, i % 12 == 0 ? TouchPhase::Began : TouchPhase::Ended, findTouch(touch));
      const double start = ThreadMilliseconds();
      app.Step();
      longest = std::max(longest, ThreadMilliseconds() - start);
    }
    return longest;
  }

  Application app;
};

// Opens nine seed packets of an endless round within two seconds, after which the next nine are dealt.
void OpenNinePackets(benchmark::State& state)
{
  Garden garden;
  auto* const game = garden.Begin<ActivityMemoryData_SeasonFlip>("season_flip");
  if (!game)
    return state.SkipWithError("The game doesn't open");
  double longest = 1000;  // longest frame in milliseconds, in the best of all rounds
  for (auto _ : state) {
    state.PauseTiming();
    game->save.chapterIndex = 8;
    game->save.list_haveFlipCardIndex.clear();
    game->save.list_reward.clear();
    game->save.token = 9;
    game->OnRecordRead();
    garden.Open(CommonActivityType::season_flip);
    state.ResumeTiming();
    const double frame = garden.Play(9, 360, [&](int card) {
      return PlaceOnScreen(*garden.app.Find(Format("Guide_FlipCard_{0}", card + 1))).Center();
    });
    longest = std::min(longest, frame);
    state.PauseTiming();
    garden.Close(CommonActivityType::season_flip);
    state.ResumeTiming();
  }
  SetFigure(state, "packets left", game->save.token, 0);
  SetFigure(state, "ms of the longest frame", longest, 2);
}
BENCH(OpenNinePackets, 120ms)->Iterations(5);

// Throws five dice, each as soon as a touch has skipped the walk that follows the last throw.
void ThrowFiveDice(benchmark::State& state)
{
  Garden garden;
  auto* const game = garden.Begin<SeasonRollActivityMemoryData>("season_roll");
  if (!game)
    return state.SkipWithError("The game doesn't open");
  game->save.showGuide = true;
  double longest = 1000;
  for (auto _ : state) {
    state.PauseTiming();
    game->save.token = 5;
    game->Store();
    garden.Open(CommonActivityType::season_roll);
    state.ResumeTiming();
    const double frame =
        garden.Play(9, 360, [&](int) { return PlaceOnScreen(*garden.app.Find("btn_play")).Center(); });
    longest = std::min(longest, frame);
    state.PauseTiming();
    garden.Close(CommonActivityType::season_roll);
    state.ResumeTiming();
  }
  SetFigure(state, "dice left", game->save.token, 0);
  SetFigure(state, "ms of the longest frame", longest, 2);
}
BENCH(ThrowFiveDice, 120ms)->Iterations(5);

}  // namespace
