#include "bench/Bench.h"
#include "engine/base/Json.h"

using namespace engine;
using namespace bench;

namespace {

// A record as large as that of a painted picture, to measure reading and writing JSON.
struct Work {
  std::string id, className;
  float progress = 0;
  bool isFinished = false;
  float seconds = 0;
  int hints = 0, buckets = 0;
  std::string time;
};
REFLECT(Work, id, className, progress, isFinished, seconds, hints, buckets, time)

std::vector<Work> MakeWorks()
{
  std::vector<Work> works;
  for (int i = 0; i < 10'000; ++i)
    works.push_back({"pic_" + std::to_string(100'000 + i), "Animals", float(i) / 10'000, i % 2 == 0,
                     i * 1.37f, i % 5, i % 3, std::to_string(1'700'000'000 + i)});
  return works;
}

void WriteTenThousandRecords(benchmark::State& state)
{
  const auto works = MakeWorks();
  for (auto _ : state)
    benchmark::DoNotOptimize(ToJson(works));
}
BENCH(WriteTenThousandRecords, 8ms);

void ReadTenThousandRecords(benchmark::State& state)
{
  const std::string text = ToJson(MakeWorks());
  for (auto _ : state) {
    std::vector<Work> works;
    FromJson(text, works);
    benchmark::DoNotOptimize(works.size());
  }
}
BENCH(ReadTenThousandRecords, 20ms);

}  // namespace
