#pragma once

#include <memory>
#include <random>
#include <string>

#include "engine/base/Math.h"

namespace engine {

// A program that runs by itself, on the present screen, and is played as at a desk: by its window, with mouse
// and keyboard. Points are in pixels of the logical size, from the lower left corner.
class DeskRun {
public:
  // The program's logical size, if the display is wider than high.
  static constexpr Vec2Int logicalSize{1536, 2048};

  // The program lies beside this one. All that it keeps goes into the home folder, and it is silent.
  DeskRun(const std::string& program, const std::string& home);
  ~DeskRun();  // ends at once what still runs
  DeskRun(const DeskRun&) = delete;

  bool WaitForWindow(double seconds = 30);  // false: it doesn't come
  bool IsRunning() const;
  int GetProcess() const { return m_process; }

  void MoveMouse(Vec2 point);
  void Press();
  void Lift();
  void Click(Vec2 point);
  void TurnWheel(int notches);      // up is positive
  void PressKey(const char* name);  // as X calls it: "Escape", "a"
  Color32 See(Vec2 point) const;
  // Clicks, drags, turns the wheel and goes back, by chance, until the time is over or the program has ended.
  // Who may not leave the game goes back by its buttons alone.
  void PlayAtRandom(double seconds, std::minstd_rand& random, bool mayLeave = true);

  // What asks the program to end: its window's cross, the end of its terminal, the end of the session.
  enum class Way : std::int32_t { Cross, Terminal, Session };
  void AskToEnd(Way way);
  struct End {
    int code = -1;       // -1: a signal has ended it, or it had to be ended
    double seconds = 0;  // that it took
    std::string output;
  };
  End WaitForEnd();

private:
  struct Desk;
  const std::unique_ptr<Desk> m_desk;
  int m_process = -1;
  int m_output = -1;
};

}  // namespace engine
