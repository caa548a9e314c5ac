#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/pictures/Pixels.h"

namespace engine {

// The sprites of one folder in one picture, as the build packs them (see tools/assets). The game needs them
// for its first frame, so the file holds plain pixels.
struct AtlasFile {
  struct Entry {
    std::string name;               // without the folder
    RectInt box;                    // in pixels, from the lower left corner
    Vec2 size;                      // in canvas units
    std::array<float, 4> border{};  // left, bottom, right, top, in canvas units
  };
  std::vector<Entry> entries;
  // Premultiplied. Around each box lie copies of its edge, so that mip levels down to an eighth don't mix
  // neighbours.
  Pixels pixels;
};

std::string WriteAtlas(const AtlasFile& atlas);
std::optional<AtlasFile> ReadAtlas(std::string_view file);  // nothing: it is damaged
// From the file's first bytes: all but the pixels themselves, which are given their size.
constexpr std::size_t largestAtlasHead = 64 << 10;
std::optional<AtlasFile> ReadAtlasHead(std::string_view start, std::size_t fileSize);

}  // namespace engine
