#include "engine/app/ScriptPlayer.h"

#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>

#include "engine/base/PerRun.h"
#include "engine/input/InputQueue.h"
#include "engine/widgets/TextField.h"

namespace engine {

static PerRun<std::map<std::string, ScriptPlayer::Word>> addedWords;

void ScriptPlayer::AddWord(const std::string& name, Word play)
{
  (*addedWords)[name] = std::move(play);
}

// Reads the words of a line. Throws a std::runtime_error with a message for the user if a word is missing or
// wrong.
class ScriptPlayer::Words {
public:
  explicit Words(const std::string& line) : m_line(line) {}

  std::string Text(const char* what)
  {
    std::string word;
    if (!(m_line >> word))
      throw std::runtime_error(std::string(what) + " is missing");
    return word;
  }
  float Number(const char* what)
  {
    const std::string word = Text(what);
    char* end = nullptr;
    const float number = std::strtof(word.c_str(), &end);
    if (*end != 0 || !std::isfinite(number))
      throw std::runtime_error("'" + word + "' is not a number");
    return number;
  }
  // Reads a point. Scripts count its y from the top, the game from the bottom.
  Vec2 Point()
  {
    const float x = Number("The place"), y = Number("The second number of the place");
    const Vec2 size = Application::GetScreenSize();
    if (x < 0 || y < 0 || x >= size.x || y >= size.y)
      throw std::runtime_error("The point is outside the screen");
    return {x, size.y - y};
  }
  bool AtNumber()
  {
    m_line >> std::ws;
    return std::isdigit(m_line.peek()) || m_line.peek() == '-';
  }
  bool AtEnd()
  {
    m_line >> std::ws;
    return m_line.peek() == EOF;
  }
  std::string Rest()
  {
    std::string rest;
    std::getline(m_line >> std::ws, rest);
    m_line.clear();
    return rest;
  }

private:
  std::istringstream m_line;
};

void ScriptPlayer::Do(const std::string& command, Words& words, std::ostream& output)
{
  if (command == "touch") {
    if (words.AtNumber())
      m_app.Tap(words.Point());
    else if (!m_app.Tap(words.Text("The name of the object")))
      throw std::runtime_error("There is no such object, or it can't be touched");
  } else if (command == "press") {
    MoveFinger(TouchPhase::Began, words.Point());
  } else if (command == "move") {
    MoveFinger(TouchPhase::Moved, words.Point());
  } else if (command == "lift") {
    MoveFinger(TouchPhase::Ended, m_finger);
  } else if (command == "drag") {
    const Vec2 from = words.Point(), to = words.Point();
    m_app.Drag(from, to, words.AtEnd() ? 0.2f : words.Number("The time"));
  } else if (command == "wheel") {
    const Vec2 point = words.Point();
    m_app.SendWheel(point, {0, words.Number("The distance")});
    m_app.Step();
  } else if (command == "key") {
    const std::string key = words.Text("The key");
    m_app.SendKey(key == "back" ? "Escape" : key);
    m_app.Step();
  } else if (command == "type") {
    if (!TextField::GetEdited())
      throw std::runtime_error("No text field is active; touch one first");
    inputqueue::Add({.kind = inputqueue::Event::Kind::Text, .text = words.Rest()});
    m_app.Step();
  } else if (command == "wait") {
    const float seconds = words.Number("The time");
    for (float time = 0; time < seconds && !Application::IsQuitting(); time += Application::frameLength)
      m_app.Step();
  } else if (command == "picture") {
    const std::string path = words.Text("The name of the picture");
    const std::string png = EncodePng(m_app.Screenshot());
    std::ofstream file(path, std::ios::binary);
    if (png.empty() || !(file << png << std::flush))
      throw std::runtime_error(path + " can't be written");
  } else if (const auto added = addedWords->find(command); added != addedWords->end()) {
    added->second(words.Rest(), output);
  } else {
    std::string known = "touch, press, move, lift, drag, wheel, key, type, wait";
    for (const auto& [word, play] : *addedWords)
      known += ", " + word;
    throw std::runtime_error("There is no command '" + command + "'; the commands are " + known +
                             " and picture");
  }
}

void ScriptPlayer::MoveFinger(TouchPhase phase, Vec2 point)
{
  if (m_isPressed != (phase != TouchPhase::Began))
    throw std::runtime_error(m_isPressed ? "The finger is down already" : "The finger isn't down");
  m_isPressed = phase != TouchPhase::Ended;
  m_finger = point;
  m_app.SendTouch(0, phase, point);
  m_app.Step();
}

std::string ScriptPlayer::Play(const std::string& line, std::ostream& output)
{
  Words words(line);
  if (words.AtEnd())
    return "";
  try {
    const std::string command = words.Text("");
    Do(command, words, output);
    return words.AtEnd() ? "" : "'" + command + "' has too many arguments";
  } catch (const std::runtime_error& mistake) {
    return mistake.what();
  }
}

bool ScriptPlayer::PlayAll(std::istream& input, std::ostream& output)
{
  bool isSound = true;
  int number = 0;
  for (std::string line; !Application::IsQuitting() && std::getline(input, line);) {
    ++number;
    const std::string mistake = line.starts_with('#') ? "" : Play(line, output);
    if (mistake.empty())
      continue;
    output << "Line " << number << ": " << mistake << std::endl;
    isSound = false;
  }
  if (m_isPressed && !Application::IsQuitting())
    Play("lift", output);
  return isSound;
}

}  // namespace engine
