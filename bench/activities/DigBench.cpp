#include <algorithm>

#include "activities/common/ActivityKinds.h"
#include "activities/dig/DigKinds.h"
#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Format.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Measures the longest frame while ten blocks of the last board break within a second, until nothing moves
// any more. Drawing isn't included.
void DigTenBlocks(benchmark::State& state)
{
  Application app;
  StartGame(app, DateTime(2026, 3, 2, 12, 0, 0));
  ButtonGuide::MarkSeen("Guide_Activity_Dig_1");
  DebugOptions::Do("Activity dig");
  const auto find = [] { return ActivityKinds::Find<dig::DigActivityMemoryData>(); };
  if (!app.StepUntil(find, 100))
    return state.SkipWithError("The game doesn't open");
  dig::DigActivityMemoryData& game = *find();

  double longest = 1000;  // longest frame in milliseconds, in the best of all rounds
  for (auto _ : state) {
    state.PauseTiming();
    game.save.curLevelIndex = int(game.GetBoards().size()) - 1;
    game.save.haveHitIndexV2.clear();
    game.save.token = 100;
    ActivityKinds::Open(CommonActivityType::dig);
    app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_ActivityMainView_BreakBlock"); });
    StepFor(app, 2);
    state.ResumeTiming();
    double frame = 0;
    for (int i = 0; i < 120; ++i) {
      const int block = i / 6;
      if (block < 10 && i % 6 < 2) {
        const SceneObject* const object = app.Find(Format("block_{0}_{1}", block % 5, block / 5));
        app.SendTouch(1, i % 6 == 0 ? TouchPhase::Began : TouchPhase::Ended, PlaceOnScreen(*object).Center());
      }
      const double start = ThreadMilliseconds();
      app.Step();
      frame = std::max(frame, ThreadMilliseconds() - start);
    }
    longest = std::min(longest, frame);
    state.PauseTiming();
    UIManager::Instance()->HideWindow("Panel_ActivityMainView_BreakBlock", false);
    StepFor(app, 1);
    state.ResumeTiming();
  }
  SetFigure(state, "blocks left", 10 - double(game.save.haveHitIndexV2.size()), 0);
  SetFigure(state, "ms of the longest frame", longest, 2);
}
BENCH(DigTenBlocks, 120ms)->Iterations(5);

}  // namespace
