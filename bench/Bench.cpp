#include "bench/Bench.h"

#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <cstring>
#include <ctime>
#include <map>
#include <optional>
#include <random>

// bench [NAME...] [--brief]: runs the benchmarks whose names contain one of the words, or all except
// AnHour..., and prints each figure beside its budget, the worst first. Fails if a figure is over its budget.
// With --brief, each benchmark runs only once and budgets are ignored.

namespace bench {

double ThreadMilliseconds()
{
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

namespace {

const char* const budgetMark = ", budget";
// Figures with the budget 0 pass up to this value: a single event during the start still shows in the average
// of many rounds.
constexpr double rare = 0.001;

std::map<std::string, double>& Budgets()
{
  static std::map<std::string, double> budgets;  // in seconds, by the name of the benchmark
  return budgets;
}

// Returns how many times longer a fixed piece of work takes on this machine than on the one for which the
// budgets were set. The result is at least 1, so a faster machine keeps the same budgets.
double MeasureSlowness()
{
  constexpr double reference = 72;
  double best = 1e9;
  for (int i = 0; i < 15; ++i) {
    std::mt19937 random(1);
    std::vector<std::uint32_t> numbers(1'000'000);
    const double start = ThreadMilliseconds();
    std::ranges::generate(numbers, random);
    std::ranges::sort(numbers);
    benchmark::DoNotOptimize(numbers.data());
    best = std::min(best, ThreadMilliseconds() - start);
  }
  return std::max(best / reference, 1.0);
}

// A line of the report. `ratio` is the figure divided by its budget.
struct Line {
  std::string name, figure, budget;
  double ratio;
};

std::pair<double, const char*> ChooseUnit(double seconds)
{
  if (seconds < 0.9995e-6)  // rounds to less than 1000 ns
    return {1e9, "ns"};
  if (seconds < 0.9995e-3)
    return {1e6, "us"};
  if (seconds < 0.9995)
    return {1e3, "ms"};
  return {1, "s"};
}

std::string TimeText(double seconds)
{
  const auto [factor, unit] = ChooseUnit(seconds);
  char text[32];
  std::snprintf(text, sizeof text, "%.3g %s", seconds * factor, unit);
  return text;
}

std::string NumberText(double number)
{
  char text[32];
  std::snprintf(text, sizeof text, "%.10g", number);
  return text;
}

// Returns the error message of a failed run, or nothing if the run succeeded. Newer versions of the benchmark
// library renamed these members.
template <class AnyRun>
std::optional<std::string> GetFailure(const AnyRun& run)
{
  if constexpr (requires { run.skip_message; })
    return run.skipped ? std::optional(run.skip_message) : std::nullopt;
  else
    return run.error_occurred ? std::optional(run.error_message) : std::nullopt;
}

// Collects the results of all benchmarks and prints them as a table, the worst first.
class Table : public benchmark::BenchmarkReporter {
public:
  explicit Table(double slowness) : m_slowness(slowness) {}

  bool ReportContext(const Context&) override { return true; }

  void ReportRuns(const std::vector<Run>& runs) override
  {
    for (const Run& run : runs) {
      const std::string name = run.benchmark_name();
      std::fprintf(stderr, "%s\n", name.c_str());
      if (const auto failure = GetFailure(run)) {
        m_lines.push_back({name + ": " + *failure, "failed", "", HUGE_VAL});
        m_hasFailed = true;
        continue;
      }
      const bool isRealTime = !run.run_name.time_type.empty();
      const double seconds =
          (isRealTime ? run.real_accumulated_time : run.cpu_accumulated_time) / run.iterations;
      const double budget = Budgets().at(run.run_name.function_name) * m_slowness;
      m_lines.push_back({name, TimeText(seconds), TimeText(budget), seconds / budget});
      for (const auto& [figure, value] : run.counters) {
        if (const auto limit = run.counters.find(figure + budgetMark); limit != run.counters.end()) {
          const double ratio = limit->second > 0 ? value / limit->second : value > rare ? HUGE_VAL : 0;
          m_lines.push_back({name + ", " + figure, NumberText(value), NumberText(limit->second), ratio});
        }
      }
    }
  }

  void Print()
  {
    std::ranges::sort(m_lines, std::greater(), &Line::ratio);
    std::printf("%8s %12s %12s\n", "ratio", "figure", "budget");
    for (const Line& line : m_lines)
      std::printf("%8.2f %12s %12s  %s\n", line.ratio, line.figure.c_str(), line.budget.c_str(),
                  line.name.c_str());
  }

  bool HasFailed() const { return m_hasFailed; }
  // valid after Print(), which puts the worst line first
  bool IsOverBudget() const { return !m_lines.empty() && m_lines.front().ratio > 1; }

private:
  bool m_hasFailed = false;
  double m_slowness;
  std::vector<Line> m_lines;
};

}  // namespace

benchmark::internal::Benchmark* Register(const char* name, void (*function)(benchmark::State&),
                                         std::chrono::duration<double> budget)
{
  if (!Budgets().emplace(name, budget.count()).second) {
    std::fprintf(stderr, "There are two benchmarks %s\n", name);
    std::exit(2);
  }
  return benchmark::RegisterBenchmark(name, function);
}

void SetFigure(benchmark::State& state, const std::string& name, double figure, double budget)
{
  state.counters[name] = figure;
  state.counters[name + budgetMark] = budget;
}

static bool isBrief = false;

bool IsBrief()
{
  return isBrief;
}

}  // namespace bench

int main(int count, char** arguments)
{
  std::vector<std::string> words(arguments + 1, arguments + count);
  const bool isBrief = bench::isBrief = std::erase(words, "--brief") > 0;
  std::string filter;
  for (const std::string& word : words) {
    if (word.starts_with('-')) {  // the library would take "-WORD" as "everything except WORD"
      std::fprintf(stderr, "There is no option %s\n", word.c_str());
      return 2;
    }
    filter += (filter.empty() ? "" : "|") + word;
  }

  std::string minTime = isBrief ? "--benchmark_min_time=0" : "--benchmark_min_time=0.3";
  char* options[] = {arguments[0], minTime.data()};
  int optionCount = 2;
  benchmark::Initialize(&optionCount, options);
  const double slowness = isBrief ? 1 : bench::MeasureSlowness();
  std::printf("Budgets are scaled by %.2f for this machine.\n", slowness);
  bench::Table table(slowness);
  if (benchmark::RunSpecifiedBenchmarks(&table, filter.empty() ? "-AnHour" : filter) == 0)
    return 2;
  table.Print();
  return table.HasFailed() || (!isBrief && table.IsOverBudget());
}
