#include "framework/StartUp.h"

#include <array>

#include "engine/base/PerRun.h"
#include "framework/Opener.h"

namespace vessa {

namespace {

struct Step {
  void (*run)() = nullptr;
  std::source_location by;
};
using Steps = std::array<Step, std::size_t(StartUpStep::Count)>;
PerRun<Steps> steps;

}  // namespace

void StartUp::Fill(StartUpStep step, void (*run)(), const std::source_location& by)
{
  Step& place = (*steps)[std::size_t(step)];
  if (place.run)
    StopAtSecondOwner("the same step of the start", place.by, by);
  place = {run, by};
}

bool StartUp::IsFilled(StartUpStep step)
{
  return (*steps)[std::size_t(step)].run != nullptr;
}

void StartUp::Run()
{
  for (const Step& step : *steps) {
    if (step.run)
      step.run();
  }
}

}  // namespace vessa
