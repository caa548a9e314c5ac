#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

struct ByteSource;

enum class PixelFormat : std::int32_t {
  Rgba8,
  Rgba4,   // 16 bits, little-endian, red in the highest four
  Alpha8,  // one channel, read by shaders as (a, a, a, a)
  Pair8,   // two channels of 8 bits
};
constexpr int BytesPerPixel(PixelFormat format)
{
  return format == PixelFormat::Rgba8 ? 4 : format == PixelFormat::Alpha8 ? 1 : 2;
}

// An image in memory. Its rows are stored from bottom to top.
struct Pixels {
  int width = 0, height = 0;
  PixelFormat format = PixelFormat::Rgba8;
  std::vector<std::uint8_t> bytes;

  Pixels() = default;
  Pixels(int width, int height, PixelFormat format = PixelFormat::Rgba8)
      : width(width),
        height(height),
        format(format),
        bytes(std::size_t(width) * height * BytesPerPixel(format))
  {
  }
  std::uint8_t* At(int x, int y) { return &bytes[(std::size_t(y) * width + x) * BytesPerPixel(format)]; }
  const std::uint8_t* At(int x, int y) const { return const_cast<Pixels*>(this)->At(x, y); }
};

// Decodes a PNG or JPEG file; works on any thread. With Alpha8, only the alpha channel is kept. Returns
// nothing if the file is damaged, lacks the wanted alpha channel, or has a side longer than longestSide.
// Sizes are checked before memory is allocated.
std::optional<Pixels> DecodeImage(std::string_view file, PixelFormat format = PixelFormat::Rgba8,
                                  int longestSide = 8192);
int CountDecodedImages();  // number of images decoded since the program's start, for tests and benchmarks
// Returns the size in the file's header, or zero if the file is no image.
Vec2Int ReadImageSize(std::string_view file);

// The note is a text of up to 100 bytes that ReadImageNote() returns. Other programs ignore it.
std::string EncodePng(const Pixels& pixels, const std::string& note = {});
// Returns the note that EncodePng() stored, or "" if there is none. Returns nothing if the file is an
// incomplete PNG or no image. Reads only the first and last bytes of the file.
std::optional<std::string> ReadImageNote(const ByteSource& file);
std::string EncodeJpeg(const Pixels& pixels, int quality = 90);

// Scales the picture smoothly. Width and height may be scaled differently.
Pixels Resize(const Pixels& pixels, int width, int height);

}  // namespace engine
