#include "bench/Bench.h"
#include "engine/app/Application.h"

using namespace engine;
using namespace bench;

namespace {

void EmptyFrame(benchmark::State& state)
{
  Application app;
  for (auto _ : state)
    app.Step();
}
BENCH(EmptyFrame, 5us);

}  // namespace
