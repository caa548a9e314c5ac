#pragma once

#include <string>
#include <vector>

#include "engine/pictures/Pixels.h"
#include "framework/Engine.h"

namespace vessa {

// A photo on the device.
struct Photo {
  std::string path;
  std::int64_t size = 0;  // in bytes
  double unixTime = 0;    // when it was made
};

inline constexpr std::int64_t largestPhoto = 20 << 20;  // that the game takes, in bytes

// All in a folder and below it, the newest first. Takes a while.
std::vector<Photo> ListPhotos(const std::string& folder);

// The middle of it, in this size. Nothing: it can't be read. Takes a while.
std::optional<Pixels> DrawPhoto(const std::string& path, Vec2Int size);

}  // namespace vessa
