#pragma once

#include "engine/drawing/RenderTarget.h"
#include "framework/Engine.h"

// Copies of textures, made on the graphics side.
namespace vessa::TextureHelper {

// With useSizeMip a much smaller copy is reached by halves, or it would flicker.
std::shared_ptr<RenderTarget> RenderTextureToRT(const std::shared_ptr<Texture>& source, int width, int height,
                                                bool useSizeMip);
std::shared_ptr<Texture> CreateFrom(const std::shared_ptr<Texture>& source, int width, int height);
// With pixels that can be changed and encoded.
std::shared_ptr<Texture> CreateFromRT(const RenderTarget& target, int width, int height);

// The source over the whole target, then the pattern over a box of it, in pixels.
void RenderPattern(RenderTarget& target, const std::shared_ptr<Texture>& source,
                   const std::shared_ptr<Texture>& pattern, const Rect& patternRect);

}  // namespace vessa::TextureHelper
