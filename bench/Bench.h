#pragma once

#include <benchmark/benchmark.h>

#include <chrono>

// Registers a benchmark with what one round of its loop may take, in processor time of its thread:
//
//   void OpenPicture(benchmark::State& state)
//   {
//     for (auto _ : state)
//       ...
//   }
//   BENCH(OpenPicture, 30ms);
//
// More settings can follow, such as ->Arg(1000), or ->UseRealTime() where others do the work.
#define BENCH(function, budget) \
  static benchmark::internal::Benchmark* const bench_##function = bench::Register(#function, function, budget)

namespace bench {

using namespace std::chrono_literals;

benchmark::internal::Benchmark* Register(const char* name, void (*function)(benchmark::State&),
                                         std::chrono::duration<double> budget);

// Whether it only matters that the benchmarks run.
bool IsBrief();

// Adds a line for another figure, such as bytes or allocations. It is not scaled to the machine.
void SetFigure(benchmark::State& state, const std::string& name, double figure, double budget);

double ThreadMilliseconds();  // processor time of this thread, to measure parts of a round

}  // namespace bench
