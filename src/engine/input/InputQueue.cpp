#include "engine/input/InputQueue.h"

#include <utility>

#include "engine/base/PerRun.h"

namespace engine {

namespace {

struct QueueState {
  std::vector<inputqueue::Event> events;
};
PerRun<QueueState> queueState;

}  // namespace

void inputqueue::Add(Event event)
{
  queueState->events.push_back(std::move(event));
}

std::vector<inputqueue::Event> inputqueue::Take()
{
  return std::exchange(queueState->events, {});
}

}  // namespace engine
