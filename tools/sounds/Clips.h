#pragma once

#include <map>
#include <string>

#include "Track.h"

// What a file of clips/ has, by name.
extern const std::map<std::string, Track (*)()> clips;
