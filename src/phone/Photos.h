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
  double unixTime = 0;    // when the file was last changed, in seconds since 1970
};

// maximum size of a photo that the game accepts, in bytes
inline constexpr std::int64_t largestPhoto = 20 << 20;

// Returns the JPEG and PNG files in a folder and up to six levels of subfolders, newest first. Skips hidden
// ones. Slow, so use a background thread.
std::vector<Photo> ListPhotos(const std::string& folder);

// Returns the middle part of a photo, scaled to "size". Returns nothing if the photo can't be read. Slow, so
// use a background thread.
std::optional<Pixels> DrawPhoto(const std::string& path, Vec2Int size);

}  // namespace vessa
