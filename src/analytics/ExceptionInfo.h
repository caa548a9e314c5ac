#pragma once

#include <cstdint>
#include <string>

#include "framework/Engine.h"

// Converts logged errors to the form in which they are reported.
namespace vessa::GameException {

enum class LogType : std::int32_t { Error, Assert, Exception };

struct ExceptionInfo {
  std::string name;    // type of the exception, or a general name such as "EngineError"
  std::string reason;  // text of the error, without its type
  std::string stack;
};

// Splits a logged line into its parts. Exceptions begin with their type and a colon. The text of unhandled
// exceptions can also contain the stack trace.
ExceptionInfo ParseException(LogType type, const std::string& condition, const std::string& stackTrace);

// Returns the digits as one number: "2.10.5" becomes 2105. Returns -1 if the version has fewer than three
// parts.
int TransVersionToInt(const std::string& version);

}  // namespace vessa::GameException
