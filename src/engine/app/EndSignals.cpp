#include "engine/app/EndSignals.h"

#include <utility>

namespace engine {

static volatile std::sig_atomic_t hasCome = false, hasEverCome = false;

static void Note(int)
{
  hasCome = true;
  hasEverCome = true;
}

EndSignals::EndSignals() : m_former{{{SIGINT, {}}, {SIGTERM, {}}, {SIGHUP, {}}, {SIGPIPE, {}}}}
{
  for (auto& [signal, action] : m_former) {
    sigaction(signal, nullptr, &action);
    if (action.sa_handler != SIG_DFL)
      continue;
    struct sigaction own = {};
    // SIGPIPE is ignored: it only means that the program which was reading the log has ended
    own.sa_handler = signal == SIGPIPE ? SIG_IGN : &Note;
    own.sa_flags = SA_RESTART;
    sigaction(signal, &own, nullptr);
  }
}

EndSignals::~EndSignals()
{
  for (const auto& [signal, action] : m_former)
    sigaction(signal, &action, nullptr);
}

bool EndSignals::HaveCome()
{
  return std::exchange(hasCome, false);
}

bool EndSignals::HaveEverCome()
{
  return hasEverCome;
}

}  // namespace engine
