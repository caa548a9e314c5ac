#pragma once

#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Texture.h"

namespace engine {

// The pixels of a texture that another thread is still reading.
struct LatePixels {
  std::string name;  // path of the picture and the reason for loading it, for the log
  // The image, then its smaller mip levels; empty if the file can't be read.
  std::future<std::vector<Pixels>> levels;
};
// Returns a texture that can be used at once. It is drawn transparent until its pixels have been read and
// uploaded.
std::shared_ptr<Texture> MakeLateTexture(Vec2Int size, PixelFormat format, const TextureOptions& options,
                                         LatePixels pixels);
// Waits until the texture's pixels have been read, and uploads them. For drawings that are kept, such as
// thumbnails. Logs the wait.
void AwaitTexture(Texture& texture);

}  // namespace engine
