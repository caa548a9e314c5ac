#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/sound/Sound.h"

using namespace engine;
using namespace bench;

namespace {

// Looks up 300 sound clips of a game that has just started, before any of them is cached.
void FindThreeHundredClips(benchmark::State& state)
{
  Application app;
  for (auto _ : state) {
    for (int i = 0; i < 300; ++i)
      benchmark::DoNotOptimize(Sound::Get("Sound/btn_0813"));
  }
}
BENCH(FindThreeHundredClips, 5ms);

}  // namespace
