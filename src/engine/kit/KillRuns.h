#pragma once

#include <functional>
#include <memory>

#include "engine/Application.h"

namespace engine {

// Plays the game in a child process, which is killed at random moments, again and again on one data folder.
// The child is the test program, started anew.
class KillRuns {
public:
  struct Options {
    int times = 10;
    int seed = 1;
    float longestSeconds = 0.5f;  // real time from the child's start of playing to its kill
    RunOptions run;
  };
  class Child {
  public:
    int Confirmed() const { return m_confirmed; }  // the last number that any child has confirmed
    void Confirm(int number);                      // reaches the parent even if the kill follows at once

  private:
    friend class KillRuns;
    int m_confirmed = 0;
  };

  explicit KillRuns(Options options);
  ~KillRuns();
  void Play(std::function<void(Application&, Child&)> play);
  // After each kill, in a run on the folder that the child left.
  void Check(std::function<void(Application&, int confirmed)> check);

private:
  struct State;
  std::unique_ptr<State> m_state;
};

}  // namespace engine
