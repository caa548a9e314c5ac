#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/kit/Counts.h"
#include "framework/StartUp.h"
#include "framework/events/Common.h"
#include "framework/pools/PoolManager.h"
#include "framework/sound/SoundManager.h"
#include "framework/tasks/CTaskManager.h"
#include "framework/tools/ExpiredList.h"

using namespace vessa;

namespace vessa {
void RegisterFramework();
}
using namespace bench;

namespace {

// Measures a frame of the framework's managers without any work to do, including ticks and the game clock.
void RestingManagers(benchmark::State& state)
{
  Log::SetOutput(LogLevel::Error);
  Application app;
  RegisterFramework();
  StartUp::Run();
  CTaskManager::Instance();
  PoolManager::Instance();
  SoundManager::Instance();
  ExpiredList<int>::Instance();
  for (int i = 0; i < 100; ++i)
    app.Step();
  const auto before = Counts::Allocations();
  for (auto _ : state)
    app.Step();
  SetFigure(state, "allocations", double(Counts::Allocations() - before) / state.iterations(), 0);
}
BENCH(RestingManagers, 20us);

struct SecondsCounter : Tracked {
  void OnSecond() { ++seconds; }
  int seconds = 0;
};

void RaiseToTenListeners(benchmark::State& state)
{
  SecondsCounter listeners[10];
  for (SecondsCounter& listener : listeners)
    GameResponse::Common::onSecondTick.Subscribe(&listener, &SecondsCounter::OnSecond);
  const auto before = Counts::Allocations();
  for (auto _ : state)
    GameResponse::Common::onSecondTick.Raise();
  SetFigure(state, "allocations", double(Counts::Allocations() - before) / state.iterations(), 0);
}
BENCH(RaiseToTenListeners, 200ns);

}  // namespace
