#pragma once

#include <memory>
#include <random>
#include <string>

#include "engine/base/Math.h"

namespace engine {

// Starts another program on the current X display and plays it through its window, with mouse and keyboard.
// Points are in logical pixels from the lower left corner.
class DeskRun {
public:
  // Logical size of the program's screen on a display that is wider than high.
  static constexpr Vec2Int logicalSize{1536, 2048};

  // Starts the program of this name, which lies in the same folder as the running program. The started
  // program stores its files in "home" and plays no sound.
  DeskRun(const std::string& program, const std::string& home);
  ~DeskRun();  // kills the program if it still runs
  DeskRun(const DeskRun&) = delete;

  bool WaitForWindow(double seconds = 30);  // returns false if no window appears
  bool IsRunning() const;
  int GetProcess() const { return m_process; }

  void MoveMouse(Vec2 point);
  void Press();
  void Lift();
  void Click(Vec2 point);
  void TurnWheel(int notches);      // positive notches scroll up
  void PressKey(const char* name);  // X11 key name such as "Escape" or "a"
  Color32 See(Vec2 point) const;
  // Clicks, drags, turns the wheel and presses Escape at random until the time is over or the program has
  // ended. Without mayLeave, Escape is never pressed, since it can close the game.
  void PlayAtRandom(double seconds, std::minstd_rand& random, bool mayLeave = true);

  // How the program is asked to end: by its window's close button, by a closed terminal (SIGHUP) or by the
  // end of the desktop session (SIGTERM).
  enum class Way : std::int32_t { Cross, Terminal, Session };
  void AskToEnd(Way way);
  struct End {
    int code = -1;       // exit code; -1 if a signal ended the program or it had to be killed
    double seconds = 0;  // time from the call of WaitForEnd() to the program's end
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
