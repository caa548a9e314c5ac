#include <algorithm>
#include <chrono>

#include "bench/Bench.h"
#include "bench/StartGame.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/kit/StepFor.h"
#include "packages/ResourceManager.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Starts the game in a season and waits until the garden's packages are on disk.
void BeginSeason(Application& app)
{
  StartGame(app, DateTime(2026, 12, 10, 12, 0, 0));
  DebugOptions::Do("Season");
  app.StepUntil([] { return SeasonMgr::Instance()->CanShowEntrance(); }, 30);
  StepFor(app, 1);
}

void Enter(Application& app)
{
  SeasonMgr::Instance()->EnterSeason();
  app.StepUntil([] { return IsThere("SeasonMainWindow"); });
}

// Measures the time from the touch until the garden's window slides in. Its pictures are unpacked in the
// background.
void EnterTheGarden(benchmark::State& state)
{
  using Clock = std::chrono::steady_clock;
  Application app({.drawing = Drawing::Headless, .pixelScale = 0.25f});
  BeginSeason(app);
  double time = 0, longest = 1000;
  for (auto _ : state) {
    const auto begin = Clock::now();
    SeasonMgr::Instance()->EnterSeason();
    double frame = 0;
    while (!UIManager::Instance()->IsWindowShown("SeasonMainWindow")) {
      const double start = ThreadMilliseconds();
      app.Step();
      frame = std::max(frame, ThreadMilliseconds() - start);
      if (Clock::now() - begin > 10s)
        return state.SkipWithError("The garden doesn't open");
    }
    time = std::max(time, std::chrono::duration<double, std::milli>(Clock::now() - begin).count());
    longest = std::min(longest, frame);
    state.PauseTiming();
    app.StepUntil([] { return IsThere("SeasonMainWindow"); });
    UIManager::Instance()->DestroyWindowsOf(SeasonMgr::mainPackage);
    Game::ResourceManager::Instance()->Release_Ab_Package(SeasonMgr::mainPackage);
    StepFor(app, 1);
    state.ResumeTiming();
  }
  SetFigure(state, "ms until it comes", time, 500);
  SetFigure(state, "ms of the longest frame", longest, 8);
}
BENCH(EnterTheGarden, 500ms)->Iterations(3);

// Measures a frame of the main thread while flowers sway in the garden. Drawing isn't included.
void StandInTheGarden(benchmark::State& state)
{
  Application app;
  BeginSeason(app);
  Enter(app);
  for (const int flower : {81, 82}) {
    SeasonProxy::Get()->SowFlower(flower);
    SeasonProxy::Get()->AddNpkCount(20, GetNpkWay::editor);
    SeasonProxy::Get()->AddFlowerExp(flower, 20);
  }
  StepFor(app, 3);
  for (auto _ : state)
    app.Step();
}
BENCH(StandInTheGarden, 500us)->Iterations(600);

}  // namespace
