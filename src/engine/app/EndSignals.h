#pragma once

#include <array>
#include <csignal>

namespace engine {

// Catches the signals that end a program, so that the game can save everything first: Ctrl+C, the end of the
// session, or a closed terminal. Signals that were ignored before stay ignored.
class EndSignals {
public:
  EndSignals();
  ~EndSignals();
  EndSignals(const EndSignals&) = delete;

  bool HaveCome();  // returns true if a signal has arrived since the last call
  static bool HaveEverCome();

private:
  struct Former {
    int signal;
    struct sigaction action;
  };
  std::array<Former, 4> m_former;
};

}  // namespace engine
