#pragma once

#include <unistd.h>

#include <cerrno>

#include "engine/files/Files.h"

namespace vessa {

// For the children of KillRuns: every fourth has a disk that is full now and then, and can confirm nothing.
inline bool MayFillTheDisk()
{
  const bool isOftenFull = getpid() % 4 == 0;
  if (isOftenFull)
    Files::SetFault([writes = 0](Files::Step step, const std::string&) mutable {
      return step == Files::Step::Write && ++writes / 5 % 2 == 1 ? ENOSPC : 0;
    });
  return isOftenFull;
}

}  // namespace vessa
