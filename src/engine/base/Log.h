#pragma once

#include <cstdint>
#include <exception>
#include <string>
#include <string_view>

#include "engine/base/Event.h"

namespace engine {

enum class LogLevel : std::int32_t { Info, Warning, Error, Nothing };

namespace Log {

void Info(const std::string& text);
void Warning(const std::string& text);
void Error(const std::string& text);
void Write(LogLevel level, const std::string& text);

// What reaches the terminal; listeners hear every line.
void SetOutput(LogLevel lowest);
// Raised on the main thread: at once for its own lines, in the next frame for those of other threads. What is
// logged during a raise is not raised again.
extern Event<LogLevel, std::string> onLine;

// What was logged last, for tests of what has to fail loudly.
std::string LastError();

// Runs a hook or call of the game, whose errors must not stop the frame: they are logged behind these words.
// False: there was one.
template <class Function>
bool Guard(std::string_view complaint, Function&& function)
{
  try {
    function();
    return true;
  } catch (const std::exception& error) {
    Error(std::string(complaint) + ": " + error.what());
    return false;
  }
}

}  // namespace Log
}  // namespace engine
