#include <fstream>
#include <thread>

#include "bench/Bench.h"
#include "engine/kit/DeskRun.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/VirtualScreen.h"

using namespace engine;
using namespace bench;

namespace {

// Returns the memory of the game's process in megabytes, including what software rendering uses in place of a
// graphics card.
double ReadMemory(const DeskRun& desk)
{
  std::ifstream status("/proc/" + std::to_string(desk.GetProcess()) + "/status");
  for (std::string word; status >> word;) {
    double kilobytes = 0;
    if (word == "VmRSS:" && status >> kilobytes)
      return kilobytes / 1024;
  }
  return 0;
}

// Plays at random in a real window for the given time, then measures the memory of the gallery and how long
// the game takes to close.
void PlayAtADesk(benchmark::State& state, double seconds)
{
  for (auto _ : state) {
    const VirtualScreen screen;
    const LastingFolder home;
    DeskRun desk("vessa", home.path);
    std::minstd_rand random(1);
    if (!desk.WaitForWindow())
      return state.SkipWithError("it doesn't start");
    desk.PlayAtRandom(seconds, random, false);
    for (int i = 0; i < 9; ++i) {
      desk.PressKey("Escape");
      std::this_thread::sleep_for(2s);
    }
    if (!desk.IsRunning())
      return state.SkipWithError("it has ended");
    SetFigure(state, "MB in the gallery", ReadMemory(desk), 500);
    desk.AskToEnd(DeskRun::Way::Cross);
    SetFigure(state, "seconds to close", desk.WaitForEnd().seconds, 2);
  }
}

void MinutesAtADesk(benchmark::State& state)
{
  PlayAtADesk(state, IsBrief() ? 5 : 120);
}
BENCH(MinutesAtADesk, 60s)->Iterations(1);

void AnHourAtADesk(benchmark::State& state)
{
  PlayAtADesk(state, 3600);
}
BENCH(AnHourAtADesk, 60s)->Iterations(1);

}  // namespace
