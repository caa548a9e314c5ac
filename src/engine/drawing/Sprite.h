#pragma once

#include <array>
#include <memory>
#include <string_view>

#include "engine/drawing/Texture.h"

namespace engine {

// A picture of the shipped art: a piece of an atlas, or a texture of its own.
struct Sprite {
  std::shared_ptr<Texture> texture;
  Rect uv{0, 0, 1, 1};
  Vec2 size;  // size in canvas units
  // Widths of the left, bottom, right and top edge that aren't stretched, in canvas units.
  std::array<float, 4> border{};
};

// Finds a sprite by its name, such as "main/card". Returns false if there is none.
bool FromText(std::string_view name, std::shared_ptr<Sprite>& value);

}  // namespace engine
