#include "engine/Sequence.h"

namespace engine {

struct Sequence::State {
  std::vector<Motion> motions;
};

Sequence::Sequence(const Tracked*) : m_state(std::make_shared<State>()) {}

Sequence& Sequence::Append(Motion motion)
{
  m_state->motions.push_back(std::move(motion));
  return *this;
}

Motion NumberTo(float from, float to, float seconds, std::function<void(float)> set)
{
  return {.seconds = seconds, .apply = [=](float share) { set(from + (to - from) * share); }};
}

}  // namespace engine
