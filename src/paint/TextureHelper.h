#pragma once

#include "engine/drawing/RenderTarget.h"
#include "framework/Engine.h"

// Copies textures on the GPU.
namespace vessa::TextureHelper {

// useSizeMip: shrinks the picture in steps of one half, because much smaller copies flicker otherwise.
std::shared_ptr<RenderTarget> RenderTextureToRT(const std::shared_ptr<Texture>& source, int width, int height,
                                                bool useSizeMip);
std::shared_ptr<Texture> CreateFrom(const std::shared_ptr<Texture>& source, int width, int height);
// The new texture keeps its pixels in memory, so that they can be changed and encoded.
std::shared_ptr<Texture> CreateFromRT(const RenderTarget& target, int width, int height);

// Copies the source over the whole target, then draws the pattern into patternRect (in pixels of the target).
void RenderPattern(RenderTarget& target, const std::shared_ptr<Texture>& source,
                   const std::shared_ptr<Texture>& pattern, const Rect& patternRect);

}  // namespace vessa::TextureHelper
