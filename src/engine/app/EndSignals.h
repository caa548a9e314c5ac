#pragma once

#include <array>
#include <csignal>

namespace engine {

// Lets the program end itself, with all that is to be saved, when the system asks for it: by Ctrl+C, at the
// end of the session, or because the terminal closes in which it runs. What was to be ignored stays ignored.
class EndSignals {
public:
  EndSignals();
  ~EndSignals();
  EndSignals(const EndSignals&) = delete;

  bool HaveCome();  // since the last question
  static bool HaveEverCome();

private:
  struct Former {
    int signal;
    struct sigaction action;
  };
  std::array<Former, 4> m_former;
};

}  // namespace engine
