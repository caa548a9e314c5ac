#pragma once

#include <functional>
#include <iosfwd>
#include <string>

#include "engine/app/Application.h"

namespace engine {

// Plays the game without a display, by lines of text:
//
//   touch 540 900            or the name of an object: touch menu/play
//   press 540 900            a finger that stays down until "lift"; "move 600 900" moves it
//   drag 540 900 540 300 1   start, end and duration in seconds
//   wheel 540 900 -3         position of the mouse, and notches to turn
//   key back                 or several keys at once: key Ctrl+V
//   type Good morning        into the text field that was touched last
//   wait 2                   seconds
//   picture a.png            saves the screen
//
// Points are in pixels of the logical size, from the upper left corner, as in a picture.
class ScriptPlayer {
public:
  explicit ScriptPlayer(Application& app) : m_app(app) {}

  // AddWord() adds a command for the scripts of this run. The command's function receives the rest of the
  // line and can write output. It reports mistakes by throwing a std::runtime_error.
  using Word = std::function<void(const std::string& rest, std::ostream& output)>;
  static void AddWord(const std::string& name, Word play);

  // Runs one line. Returns an error message, or "" if the line was correct.
  std::string Play(const std::string& line, std::ostream& output);
  // Runs lines until the input ends or the game quits. Writes mistakes to the output, and returns whether
  // there were none.
  bool PlayAll(std::istream& input, std::ostream& output);

private:
  class Words;
  void Do(const std::string& command, Words& words, std::ostream& output);
  void MoveFinger(TouchPhase phase, Vec2 point);

  Application& m_app;
  Vec2 m_finger;
  bool m_isPressed = false;
};

}  // namespace engine
