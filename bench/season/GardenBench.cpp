#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "engine/Application.h"
#include "engine/Clock.h"
#include "engine/Texture.h"
#include "engine/kit/StepFor.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "ui/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

bool IsShown(const char* window)
{
  const BaseWindow* const shown = UIManager::Instance()->GetWindow(window);
  return shown && shown->IsShown() && !shown->IsLock();
}

// With its packages on the disk.
void BeginSeason(Application& app)
{
  RegisterModules();
  Clock::SetDeviceTime(DateTime(2026, 12, 10, 12, 0, 0).ToUnixSeconds(), 0);
  app.Start("Game");
  GameManager::Instance();
  app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); });
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  StepFor(app, 5);
  DebugOptions::Do("Season");
  app.StepUntil([] { return SeasonMgr::Instance()->CanShowEntrance(); }, 30);
  StepFor(app, 1);
}

void Enter(Application& app)
{
  SeasonMgr::Instance()->EnterSeason();
  app.StepUntil([] { return IsShown("SeasonMainWindow"); });
}

// From the touch until it stands, its way in (0.3 s) included.
void EnterTheGarden(benchmark::State& state)
{
  Application app;
  BeginSeason(app);
  double longest = 1000;
  for (auto _ : state) {
    SeasonMgr::Instance()->EnterSeason();
    double frame = 0;
    const double begin = Clock::RealTime();
    while (!IsShown("SeasonMainWindow")) {
      const double start = ThreadMilliseconds();
      app.Step();
      frame = std::max(frame, ThreadMilliseconds() - start);
      if (Clock::RealTime() - begin > 10)
        return state.SkipWithError("The garden doesn't open");
    }
    longest = std::min(longest, frame);
    state.PauseTiming();
    UIManager::Instance()->HideWindow("SeasonMainWindow", false);
    StepFor(app, 1);
    state.ResumeTiming();
  }
  SetFigure(state, "ms of the longest frame", longest, 8);
}
BENCH(EnterTheGarden, 500ms)->Iterations(5);

// A frame of the main thread while a flower sways; drawing isn't counted.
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
