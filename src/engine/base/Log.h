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

// Sets the lowest level that is written to the terminal. Listeners of onLine receive all levels.
void SetOutput(LogLevel lowest);
// Raised on the main thread for each line: at once if the main thread has logged it, else in the next frame.
// Lines that are logged by a listener are not passed on.
extern Event<LogLevel, std::string> onLine;

// Returns the last line of level Error. Tests use it to check expected errors.
std::string LastError();

// Calls a function whose exceptions must not stop the frame, such as a hook of the game. If the function
// throws, logs an error that begins with the text in "complaint", and returns false.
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
