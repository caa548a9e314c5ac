#pragma once

#include "engine/drawing/Texture.h"

namespace vessa {

// Texture options for thumbnails, which never change and are drawn in many sizes
inline constexpr engine::TextureOptions thumbnailOptions{
    .filter = engine::TextureFilter::Trilinear, .mipLevels = true, .keepPixels = false};

}  // namespace vessa
