#pragma once

#include <string>

#include "data/GamePrefs.h"

namespace vessa {

// Names of events that go out once for as long as the game is installed: a preference, with "|" behind each.
// False: this one is there already.
inline bool RecordSentOnce(const std::string& preference, const std::string& name)
{
  const std::string sent = GamePrefs::GetString(preference);
  if (("|" + sent).find("|" + name + "|") != std::string::npos)
    return false;
  GamePrefs::SetString(preference, sent + name + "|");
  return true;
}

}  // namespace vessa
