#pragma once

#include <optional>
#include <vector>

#include "engine/pictures/Pixels.h"
#include "framework/Engine.h"

// Puts the pictures of a jigsaw together, two in a row. On any thread.
namespace vessa::PicComposer {

// Groups of odd size can't be put together.
constexpr bool CanCompose(std::size_t count)
{
  return count > 0 && count % 2 == 0;
}
Vec2Int GetSize(int count, bool highResolution);

// From their files; empty where one of them can't be read.
std::optional<Pixels> Compose(const std::vector<std::string>& paths, bool highResolution);

}  // namespace vessa::PicComposer
