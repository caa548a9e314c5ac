#include "engine/kit/KillRuns.h"

namespace engine {

struct KillRuns::State {
  Options options;
};

void KillRuns::Child::Confirm(int number)
{
  m_confirmed = number;
}

KillRuns::KillRuns(Options options) : m_state(std::make_unique<State>(std::move(options))) {}

KillRuns::~KillRuns() = default;

void KillRuns::Play(std::function<void(Application&, Child&)>) {}

void KillRuns::Check(std::function<void(Application&, int confirmed)>) {}

}  // namespace engine
