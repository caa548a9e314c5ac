#pragma once

#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Texture.h"

namespace engine {

// The pixels of a texture that another thread still reads.
struct LatePixels {
  std::string name;                         // with who asked for it
  std::future<std::vector<Pixels>> levels;  // the texture itself first; none: it can't be read
};
// Can be used at once. Until its pixels have come and were sent, the screen does without them.
std::shared_ptr<Texture> MakeLateTexture(Vec2Int size, PixelFormat format, const TextureOptions& options,
                                         LatePixels pixels);
// For a drawing that is kept. The log tells of it.
void AwaitTexture(Texture& texture);
// For RenderTarget::MakeSoon.
void MakeTargetTextureSoon(Vec2Int size, TextureFilter filter);

}  // namespace engine
