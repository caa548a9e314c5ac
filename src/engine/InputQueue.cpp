#include "engine/InputQueue.h"

#include <utility>

#include "engine/Application.h"

namespace engine {

namespace {

struct State {
  std::vector<inputqueue::Event> events;
};
PerRun<State> state;

}  // namespace

void inputqueue::Add(Event event)
{
  state->events.push_back(std::move(event));
}

std::vector<inputqueue::Event> inputqueue::Take()
{
  return std::exchange(state->events, {});
}

}  // namespace engine
