#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/pictures/Pixels.h"

namespace engine {

// All sprites of one folder in one picture, packed by a tool such as tools/assets. The pixels are stored
// uncompressed, since the game needs them for its first frame.
struct AtlasFile {
  struct Entry {
    std::string name;               // name of the sprite, without the folder
    RectInt box;                    // place in the atlas, in pixels from the lower left corner
    Vec2 size;                      // size of the sprite in canvas units
    std::array<float, 4> border{};  // width of the borders: left, bottom, right, top, in canvas units
  };
  std::vector<Entry> entries;
  // Pixels with premultiplied alpha. tools/assets surrounds each sprite with copies of its edge pixels, so
  // that mip levels down to 1/8 don't mix neighbouring sprites.
  Pixels pixels;
};

std::string WriteAtlas(const AtlasFile& atlas);
std::optional<AtlasFile> ReadAtlas(std::string_view file);  // returns nothing if the file is damaged
// Largest size in bytes of everything before the pixels. The game can't load an atlas with a longer list of
// sprites.
constexpr std::size_t largestAtlasHead = 64 << 10;
// Reads everything except the bytes of the pixels from the start of a file. Returns nothing if the file is
// damaged.
std::optional<AtlasFile> ReadAtlasHead(std::string_view start, std::size_t fileSize);

}  // namespace engine
