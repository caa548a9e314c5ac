#pragma once

#include <optional>
#include <vector>

#include "engine/pictures/Pixels.h"
#include "framework/Engine.h"

// Combines the pictures of a jigsaw into one image, two in each row. Thread-safe.
namespace vessa::PicComposer {

// Only an even number of pictures can be combined.
constexpr bool CanCompose(std::size_t count)
{
  return count > 0 && count % 2 == 0;
}
Vec2Int GetSize(int count, bool highResolution);

// Reads the pictures from their files. Returns nullopt if one of them can't be read.
std::optional<Pixels> Compose(const std::vector<std::string>& paths, bool highResolution);

}  // namespace vessa::PicComposer
