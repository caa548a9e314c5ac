#include <chrono>
#include <fstream>

#include "bench/Bench.h"
#include "engine/base/Log.h"
#include "tests/data/HostileFiles.h"

using namespace vessa;
using namespace bench;

namespace {

// Returns the peak memory of this process since the last call, in megabytes.
double TakePeakMegabytes()
{
  std::ifstream status("/proc/self/status");
  std::string word;
  while (status >> word && word != "VmHWM:") {
  }
  double kilobytes = 0;
  status >> kilobytes;
  std::ofstream("/proc/self/clear_refs") << 5;
  return kilobytes / 1024;
}

// Measures the time and memory that damaged or malicious files of each kind can cost.
void UseHostileFiles(benchmark::State& state)
{
  using Clock = std::chrono::steady_clock;
  Log::SetOutput(LogLevel::Nothing);
  Application app;
  app.Step();
  OutsideFiles files(app, IsBrief() ? 128 : 1024);
  double slowest = 0, hungriest = 0;
  for (auto _ : state) {
    for (const OutsideFile& file : files.GetAll()) {
      const auto measure = [&](const std::string& bytes) {
        TakePeakMegabytes();
        const double before = TakePeakMegabytes();
        const auto start = Clock::now();
        file.use(bytes);
        slowest = std::max(slowest, std::chrono::duration<double>(Clock::now() - start).count());
        return TakePeakMegabytes() - before;
      };
      const double honest = std::max(10.0, measure(file.sound));
      for (const std::string& madeUp : file.madeUp)
        hungriest = std::max(hungriest, measure(madeUp) / honest);
      std::mt19937 random(1);
      for (int i = 0; i < (IsBrief() ? 3 : 300); ++i)
        hungriest = std::max(hungriest, measure(OutsideFiles::Spoil(file.sound, random)) / honest);
    }
  }
  Log::SetOutput(LogLevel::Info);
  SetFigure(state, "s, the slowest", slowest, 1);
  SetFigure(state, "times the memory of an honest one, the hungriest", hungriest, 10);
}
BENCH(UseHostileFiles, 600s)->Iterations(1);

}  // namespace
