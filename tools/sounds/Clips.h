#pragma once

#include <map>
#include <string>

#include "Track.h"

// Short sounds and pieces of music by their names.
extern const std::map<std::string, Track (*)()> clips, music;
