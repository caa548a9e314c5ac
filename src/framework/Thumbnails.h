#pragma once

#include "engine/drawing/Texture.h"

namespace vessa {

// For textures of small pictures, which never change and are shown in many sizes.
inline constexpr engine::TextureOptions thumbnailOptions{
    .filter = engine::TextureFilter::Trilinear, .mipLevels = true, .keepPixels = false};

}  // namespace vessa
