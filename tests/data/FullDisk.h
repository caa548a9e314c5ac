#pragma once

#include <unistd.h>

#include <cerrno>

#include "engine/files/Files.h"
#include "framework/Engine.h"

namespace vessa {

// Simulates a disk that is full from time to time, in every fourth child process of KillRuns. Returns whether
// this process is one of them, so that some of its work may never be saved.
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
