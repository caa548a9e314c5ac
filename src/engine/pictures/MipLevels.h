#pragma once

#include <cstdint>
#include <vector>

#include "engine/pictures/Pixels.h"

// Mip levels are smaller copies of an image. Each is half as wide and half as high as the one before.
namespace engine {

constexpr int mostMipLevels = 7;  // including the image itself

int CountMipLevels(int width, int height);  // including the image itself
// Returns the levels below the image, the largest first. Works on any thread.
std::vector<Pixels> MakeMipLevels(const Pixels& image);

// A box of pixels in memory. Its rows start rowLength pixels apart.
struct PixelBox {
  const std::uint8_t* bytes;
  int rowLength;
  Vec2Int size;
};
// Writes the box in half its size to "to", where rows follow each other without a gap.
void HalvePixels(PixelFormat format, const PixelBox& from, std::uint8_t* to, Vec2Int toSize);

}  // namespace engine
