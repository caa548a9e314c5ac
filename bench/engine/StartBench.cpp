#include <cstdlib>
#include <filesystem>

#include "bench/Bench.h"

using namespace bench;

namespace {

// Measures the time from the start of the program to a screenshot of its first frame, with texts and sprites.
void FirstFrame(benchmark::State& state)
{
  const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("vessa");
  const std::string command = "echo picture /dev/null | '" + game + "' --script -";
  for (auto _ : state) {
    if (std::system(command.c_str()) != 0)
      state.SkipWithError("the game doesn't start");
  }
}
BENCH(FirstFrame, 300ms)->UseRealTime();

}  // namespace
