/*
 * Measures a store of 10,000 texts: opening it from its file, overwriting single texts and reading
 * them. Each benchmark fills the store through GamePrefs before its loop, so filling isn't timed.
 */
#include "bench/Bench.h"
#include "data/GamePrefs.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "phone/TextStore.h"

using namespace vessa;
using namespace bench;

namespace {

std::string Key(int i)
{
  return "__SomeFeature_" + std::to_string(i);
}

void FillTexts()
{
  // Lengths vary with the index: text 250 ends in 50 times x, text 300 in none.
  for (int i = 0; i < 10'000; ++i)
    GamePrefs::SetString(Key(i), "2024-3-7-" + std::to_string(i) + std::string(i % 100, 'x'));
}

void OpenTenThousandTexts(benchmark::State& state)
{
  Application app;
  FillTexts();
  for (auto _ : state)
    benchmark::DoNotOptimize(TextStore(Files::DataFolder() + "Phone/texts.log").Get(Key(7)));
}
BENCH(OpenTenThousandTexts, 20ms);

void WriteOneOfTenThousandTexts(benchmark::State& state)
{
  Application app;
  FillTexts();
  int i = 0;
  for (auto _ : state) {
    // Keys repeat after 10,000 writes but values don't: key 1 gets "1", later "10001", so every
    // write changes its text.
    ++i;
    GamePrefs::SetString(Key(i % 10'000), std::to_string(i));
  }
}
BENCH(WriteOneOfTenThousandTexts, 200us);

void ReadOneOfTenThousandTexts(benchmark::State& state)
{
  Application app;
  FillTexts();
  int i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(GamePrefs::GetString(Key(++i % 10'000)));
}
BENCH(ReadOneOfTenThousandTexts, 2us);

}  // namespace
