#pragma once

#include <functional>
#include <iosfwd>
#include <string>

#include "engine/app/Application.h"

namespace engine {

// Plays the game by typed lines, without a display:
//
//   touch 540 900            or the name of an object: touch menu/play
//   press 540 900            a finger that stays down until "lift"; "move 600 900" moves it
//   drag 540 900 540 300 1   from, to, and in how many seconds
//   wheel 540 900 -3
//   key back                 or several at once: key Ctrl+V
//   type Good morning        into the field that was touched
//   wait 2                   seconds
//   picture a.png
//
// Points are in pixels of the logical size, from the upper left corner, as in a picture.
class ScriptPlayer {
public:
  explicit ScriptPlayer(Application& app) : m_app(app) {}

  // One more word for the scripts of this run. It gets the rest of its line, and may write an answer. What
  // doesn't fit is thrown as a sentence.
  using Word = std::function<void(const std::string& rest, std::ostream& output)>;
  static void AddWord(const std::string& name, Word play);

  // Returns what is wrong with the line; empty: it was played.
  std::string Play(const std::string& line, std::ostream& output);
  // Until the end of the input or of the game. Writes down what was wrong; false: something was.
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
