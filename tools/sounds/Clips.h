#pragma once

#include <map>
#include <string>

#include "Track.h"

// The functions that make the sounds, by the name of the sound. Each source file in clips/ defines its own
// map.
extern const std::map<std::string, Track (*)()> clips;
