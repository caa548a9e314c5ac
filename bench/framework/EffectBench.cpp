#include "bench/Bench.h"
#include "engine/app/Application.h"
#include "engine/kit/Counts.h"
#include "engine/scene/Templates.h"
#include "framework/pools/PoolEffect.h"
#include "framework/pools/PoolManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Takes an effect from the pool, colours it, plays it for a frame and puts it back, as for each painted room.
void PlayPooledEffect(benchmark::State& state)
{
  Application app;
  Templates::Register<PoolEffect>();
  Templates::SetText(
      "sparkle",
      "<object name='sparkle' rect='left 0 10, top 0 10'><PoolEffect/><Particles burst='5'/></object>");
  PoolManager& pools = *PoolManager::Instance();
  const auto play = [&] {
    auto& effect = dynamic_cast<BaseEffect&>(*pools.TakeOut("sparkle"));
    effect.SetColor({1, 0.5f, 0, 1});
    effect.Play();
    app.Step();
    effect.Stop();
  };
  play();
  const auto before = Counts::Allocations();
  for (auto _ : state)
    play();
  SetFigure(state, "allocations", double(Counts::Allocations() - before) / state.iterations(), 0);
}
BENCH(PlayPooledEffect, 6us);

}  // namespace
