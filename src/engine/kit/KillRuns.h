#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <string>

#include "engine/app/Application.h"

namespace engine {

// Tests that the game loses no data when it is killed. Plays the game in a child process, kills the child at
// a random moment and checks the data folder, again and again. The child is the test program itself, started
// for this one test; its process ends in Play().
class KillRuns {
public:
  struct Options {
    int times = 50;  // number of kills in "./test full"; a tenth of it in other runs
    int seed = 1;
    float longestSeconds = 0.3f;  // longest real time between the start of play and the kill
    // Number that the children should reach with Confirm(). If a busy machine is too slow for that, up to
    // eight times as many children are killed, and they live longer and longer.
    int leastConfirmed = 0;
    RunOptions run;  // options of the game; without a data folder, a temporary one is used
  };
  // Used in the child process to confirm what is safely stored, as a number that the test chooses. After the
  // kill, Check() passes the last confirmed number to the test, which then looks for that data.
  class Child {
  public:
    int Confirmed() const;     // last number confirmed by this or an earlier child; 0: none
    void Confirm(int number);  // reaches the parent process even if the child is killed right afterwards

  private:
    friend class KillRuns;
    struct Shared;
    Shared* m_shared = nullptr;  // memory shared by both processes
  };

  explicit KillRuns(const Options& options) : KillRuns(options, CurrentTest()) {}
  ~KillRuns();
  KillRuns(const KillRuns&) = delete;

  void Play(const std::function<void(Application&, Child&)>& play);
  // Kills children and calls "check" after each kill, with a new run on the data folder that the child left.
  // Throws an exception with the child's output if a child failed before its kill.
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
  int m_number;  // number of this KillRuns within its test, from 1
  bool m_isChild;
  // Temporary folder of the parent process, with the data folder and the children's output.
  std::string m_folder;
  int m_memory = -1;  // file descriptor of the shared memory
  Child m_child;
};

}  // namespace engine
