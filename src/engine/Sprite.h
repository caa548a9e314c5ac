#pragma once

#include <array>
#include <memory>

#include "engine/Texture.h"

namespace engine {

// A picture of the shipped art: a piece of an atlas, or a texture of its own.
struct Sprite {
  std::shared_ptr<Texture> texture;
  Rect uv{0, 0, 1, 1};
  Vec2 size;                      // in canvas units
  std::array<float, 4> border{};  // left, bottom, right, top: parts that keep their size when it is stretched
};

}  // namespace engine
