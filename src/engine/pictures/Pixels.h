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

// An image in memory, its rows from the bottom up.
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

// PNG or JPEG, on any thread. As Alpha8 only the alpha channel is decoded. Nothing: the file is damaged, has
// no alpha where only that is wanted, or has a side beyond the limit; that is found before any memory is
// taken.
std::optional<Pixels> DecodeImage(std::string_view file, PixelFormat format = PixelFormat::Rgba8,
                                  int longestSide = 8192);
int CountDecodedImages();  // since the start; for tests and benchmarks
// The size that the file's header tells; zero if it is no image.
Vec2Int ReadImageSize(std::string_view file);

// The note, of up to 100 letters, is for the program that has made the image; others skip it.
std::string EncodePng(const Pixels& pixels, const std::string& note = {});
// Reads no more than the file's ends. Empty: there is no note. Nothing: it isn't an image, or not all of one.
std::optional<std::string> ReadImageNote(const ByteSource& file);
std::string EncodeJpeg(const Pixels& pixels, int quality = 90);

// Smoothed; both sides of the result may differ in scale.
Pixels Resize(const Pixels& pixels, int width, int height);

}  // namespace engine
