#pragma once

#include <string>

#include "data/GamePrefs.h"

namespace vessa {

// Remembers that an event was sent, for events that are sent only once for each installation. Returns false
// if the name was already stored. The preference holds all names, each followed by "|".
inline bool RecordSentOnce(const std::string& preference, const std::string& name)
{
  const std::string sent = GamePrefs::GetString(preference);
  if (("|" + sent).find("|" + name + "|") != std::string::npos)
    return false;
  GamePrefs::SetString(preference, sent + name + "|");
  return true;
}

}  // namespace vessa
