#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/sound/Sound.h"

using namespace engine;
using namespace bench;

namespace {

// Looks up a sound clip 300 times. The clip is released at once, so no lookup finds it in the cache.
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
