#include "bench/FrameProfile.h"

#include <execinfo.h>
#include <signal.h>
#include <sys/syscall.h>
#include <time.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <utility>
#include <vector>

#include "bench/Bench.h"

namespace bench {

namespace {

constexpr int deepest = 120, mostSamples = 4000;
constexpr double slowFrame = 8;  // in milliseconds; the stacks of longer frames are written to the file

// The call stack of the main thread at one moment.
struct Sample {
  void* stack[deepest];
  int depth;
  double processorMilliseconds;  // processor time since the previous sample
};
Sample samples[mostSamples];
volatile int count = 0;
double lastTime = 0;
timer_t timer;

// A slow frame with the samples taken during it. `part` names the part of the run.
struct Frame {
  std::string part;
  double milliseconds, processorMilliseconds;
  std::vector<Sample> samples;
};
std::vector<Frame> slowFrames;

void Take()
{
  if (count < mostSamples) {
    const double now = ThreadMilliseconds();
    samples[count].depth = backtrace(samples[count].stack, deepest);
    samples[count].processorMilliseconds = now - std::exchange(lastTime, now);
    count = count + 1;
  }
}

// Handles the timer signal. A system call can block signals for several milliseconds; one signal then stands
// for all missed ones, and a sample is taken for each.
void OnTimer(int)
{
  for (int missed = timer_getoverrun(timer); missed >= 0; --missed)
    Take();
}

void Write(const char* path)
{
  std::ofstream file(path);
  file << std::ifstream("/proc/self/maps").rdbuf();
  constexpr int ownCalls = 3;  // innermost stack frames to leave out: the signal handler and its callers
  for (const Frame& frame : slowFrames) {
    file << "frame " << frame.milliseconds << ' ' << frame.processorMilliseconds << ' ' << frame.part << '\n';
    for (const Sample& sample : frame.samples) {
      file << sample.processorMilliseconds << ' ';
      for (int i = ownCalls; i < sample.depth; ++i)
        file << sample.stack[i] << ' ';
      file << '\n';
    }
  }
}

}  // namespace

static const char* const path = std::getenv("SLOW_FRAMES");

FrameProfile::FrameProfile()
{
  if (!path)
    return;
  Take();  // The first call of backtrace() loads a library, which must not happen in a signal handler.
  struct sigaction action {};
  action.sa_handler = &OnTimer;
  action.sa_flags = SA_RESTART;
  sigaction(SIGPROF, &action, nullptr);
  sigevent event{};
  event.sigev_notify = SIGEV_THREAD_ID;
  event.sigev_signo = SIGPROF;
  event._sigev_un._tid = pid_t(syscall(SYS_gettid));
  timer_create(CLOCK_MONOTONIC, &event, &timer);
  constexpr long interval = 1'000'000;
  const itimerspec times{{0, interval}, {0, interval}};
  timer_settime(timer, 0, &times, nullptr);
}

FrameProfile::~FrameProfile()
{
  if (!path)
    return;
  timer_delete(timer);
  Write(path);
}

void FrameProfile::EndFrame(const std::string& part, double milliseconds, double processorMilliseconds)
{
  if (path && std::max(milliseconds, processorMilliseconds) > slowFrame)
    slowFrames.push_back({part, milliseconds, processorMilliseconds, {samples, samples + count}});
  count = 0;
}

}  // namespace bench
