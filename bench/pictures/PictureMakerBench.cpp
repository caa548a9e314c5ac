#include <fstream>
#include <iterator>

#include "bench/Bench.h"
#include "pictures/PictureMaker.h"

using namespace bench;

namespace {

void MakeAPicture(benchmark::State& state)
{
  std::ifstream file("assets/pictures/mandala.svg");
  const std::string art{std::istreambuf_iterator<char>(file), {}};
  for (auto _ : state)
    benchmark::DoNotOptimize(pictures::MakePicture(art, {.mend = true}).file);
}
BENCH(MakeAPicture, 5s);

}  // namespace
