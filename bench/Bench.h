#pragma once

#include <benchmark/benchmark.h>

#include <chrono>

// Registers a benchmark with its budget: the processor time that one round of the loop may take on its
// thread.
//
//   void OpenPicture(benchmark::State& state)
//   {
//     for (auto _ : state)
//       ...
//   }
//   BENCH(OpenPicture, 30ms);
//
// More settings can follow, such as ->Arg(1000), or ->UseRealTime() if other threads do the work.
#define BENCH(function, budget) \
  static benchmark::internal::Benchmark* const bench_##function = bench::Register(#function, function, budget)

namespace bench {

using namespace std::chrono_literals;

benchmark::internal::Benchmark* Register(const char* name, void (*function)(benchmark::State&),
                                         std::chrono::duration<double> budget);

// Whether the program was started with --brief. Benchmarks then do as little work as possible, as nobody
// reads their figures.
bool IsBrief();

// Adds a line to the report for another figure, such as bytes or allocations. The budget is not scaled to the
// speed of this machine.
void SetFigure(benchmark::State& state, const std::string& name, double figure, double budget);

double ThreadMilliseconds();  // processor time of the calling thread, to measure parts of a round

}  // namespace bench
