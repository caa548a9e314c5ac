#pragma once

#include <cstdint>
#include <string>

#include "framework/Engine.h"

// An error as it is reported.
namespace vessa::GameException {

enum class LogType : std::int32_t { Error, Assert, Exception };

struct ExceptionInfo {
  std::string name;    // of the exception, or of the kind of the line
  std::string reason;  // the message
  std::string stack;
};

// Takes a logged line apart. Exceptions begin with their type and a colon; those that nobody has caught can
// carry their stack in the text.
ExceptionInfo ParseException(LogType type, const std::string& condition, const std::string& stackTrace);

// "2.10.5" is 2105; -1: it has fewer than three parts.
int TransVersionToInt(const std::string& version);

}  // namespace vessa::GameException
