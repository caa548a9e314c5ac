#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <string>

#include "engine/app/Application.h"

namespace engine {

// Plays the game in a child process, which is killed at random moments, again and again on one data folder.
// The child is the test program, started anew for this test alone; it never comes further than Play.
class KillRuns {
public:
  struct Options {
    int times = 50;  // in ./test full; otherwise a tenth
    int seed = 1;
    float longestSeconds = 0.3f;  // real time from the child's start of playing to its kill
    int leastConfirmed = 0;       // on a busy machine children live longer and longer until one comes so far
    RunOptions run;               // without a data folder they get one of their own
  };
  class Child {
  public:
    int Confirmed() const;     // the last number that any child has confirmed
    void Confirm(int number);  // reaches the parent even if the kill follows at once

  private:
    friend class KillRuns;
    struct Shared;
    Shared* m_shared = nullptr;  // memory of both processes
  };

  explicit KillRuns(const Options& options) : KillRuns(options, CurrentTest()) {}
  ~KillRuns();
  KillRuns(const KillRuns&) = delete;

  void Play(const std::function<void(Application&, Child&)>& play);
  // After each kill, in a run on the folder that the child left. Throws when a child ended by itself, with
  // what it had to say.
  void Check(const std::function<void(Application&, int confirmed)>& check);

private:
  KillRuns(const Options& options, std::string test);
  static std::string CurrentTest()
  {
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    return std::string(test.test_suite_name()) + "." + test.name();
  }
  int StartChild() const;
  void PlayAndKill(std::chrono::duration<float> time);

  Options m_options;
  std::string m_test;
  int m_number;  // among those of the test
  bool m_isChild;
  std::string m_folder;  // of the parent: data folder and output of the children
  int m_memory = -1;     // the file behind the shared memory
  Child m_child;
};

}  // namespace engine
