#include "engine/pictures/Pixels.h"

#include <atomic>

#include "engine/files/ByteSource.h"
#include "engine/pictures/DecodeSmall.h"
#include "engine/pictures/ImageFormats.h"

namespace engine {

Vec2Int ReadImageSize(std::string_view file)
{
  if (png::IsOne(file))
    return png::ReadSize(file);
  return jpeg::IsOne(file) ? jpeg::ReadSize(file) : Vec2Int();
}

static std::atomic<int> decodedImages = 0;

int CountDecodedImages()
{
  return decodedImages;
}

std::optional<Pixels> DecodeImage(std::string_view file, PixelFormat format, int longestSide)
{
  const Vec2Int size = ReadImageSize(file);
  if (size.x <= 0 || size.y <= 0 || size.x > longestSide || size.y > longestSide)
    return {};
  ++decodedImages;
  return png::IsOne(file) ? png::Decode(file, format) : jpeg::Decode(file, format);
}

std::optional<Pixels> DecodeSmall(std::string_view file, int shortestSide)
{
  constexpr int longestSide = 65'500;
  constexpr std::int64_t mostPixels = 250'000'000;  // some phones take photos of 200 million pixels
  const Vec2Int size = ReadImageSize(file);
  if (size.x <= 0 || size.y <= 0 || std::max(size.x, size.y) > longestSide ||
      std::int64_t(size.x) * size.y > mostPixels)
    return {};
  ++decodedImages;
  const int pixelsInOne = std::max(1, std::min(size.x, size.y) / shortestSide);
  return png::IsOne(file) ? png::DecodeSmall(file, pixelsInOne) : jpeg::DecodeSmall(file, pixelsInOne);
}

std::string EncodePng(const Pixels& pixels, const std::string& note)
{
  return png::Encode(pixels, note);
}

std::optional<std::string> ReadImageNote(const ByteSource& file)
{
  std::string buffer;
  const std::string_view start = file.read ? file.read(0, 8, buffer) : std::string_view();
  if (png::IsOne(start))
    return png::ReadNote(file);
  return jpeg::IsOne(start) ? std::optional<std::string>("") : std::nullopt;
}

std::string EncodeJpeg(const Pixels& pixels, int quality)
{
  return jpeg::Encode(pixels, quality);
}

void PackRow(const std::uint8_t* rgba, PixelFormat format, std::uint8_t* to, int width)
{
  switch (format) {
    case PixelFormat::Rgba8:
      std::copy_n(rgba, width * 4, to);
      return;
    case PixelFormat::Rgba4:
      for (int x = 0; x < width; ++x, rgba += 4, to += 2) {
        to[0] = (rgba[2] & 0xf0) | rgba[3] >> 4;
        to[1] = (rgba[0] & 0xf0) | rgba[1] >> 4;
      }
      return;
    case PixelFormat::Alpha8:
      for (int x = 0; x < width; ++x)
        to[x] = rgba[4 * x + 3];
      return;
    case PixelFormat::Pair8:
      for (int x = 0; x < width; ++x)
        std::copy_n(rgba + 4 * x, 2, to + 2 * x);
      return;
  }
}

void ExpandRow(const std::uint8_t* from, PixelFormat format, std::uint8_t* rgba, int width)
{
  switch (format) {
    case PixelFormat::Rgba8:
      std::copy_n(from, width * 4, rgba);
      return;
    case PixelFormat::Rgba4:
      for (int x = 0; x < width; ++x, from += 2, rgba += 4) {
        rgba[0] = (from[1] >> 4) * 17;
        rgba[1] = (from[1] & 15) * 17;
        rgba[2] = (from[0] >> 4) * 17;
        rgba[3] = (from[0] & 15) * 17;
      }
      return;
    case PixelFormat::Alpha8:
      for (int x = 0; x < width; ++x)
        std::fill_n(rgba + 4 * x, 4, from[x]);
      return;
    case PixelFormat::Pair8:
      for (int x = 0; x < width; ++x, from += 2, rgba += 4) {
        std::copy_n(from, 2, rgba);
        rgba[2] = 0;
        rgba[3] = 255;
      }
      return;
  }
}

namespace {

// Weights of the source pixels that make up one pixel of a scaled row or column.
struct Mix {
  int first;
  std::vector<float> shares;
};

std::vector<Mix> MixesFor(int from, int to)
{
  const float scale = float(from) / to, reach = std::max(scale, 1.0f);
  std::vector<Mix> mixes(to);
  for (int i = 0; i < to; ++i) {
    const float center = (i + 0.5f) * scale - 0.5f;
    const int first = std::max(0, int(std::ceil(center - reach)));
    const int last = std::min(from - 1, int(std::floor(center + reach)));
    float sum = 0;
    for (int k = first; k <= last; ++k) {
      mixes[i].shares.push_back(1 - std::abs(k - center) / reach);
      sum += mixes[i].shares.back();
    }
    mixes[i].first = first;
    for (float& share : mixes[i].shares)
      share /= sum;
  }
  return mixes;
}

}  // namespace

using FloatRow = std::vector<float>;  // four numbers for each pixel: red, green, blue, alpha

static FloatRow ResizeRow(const Pixels& pixels, int y, const std::vector<Mix>& mixes)
{
  std::vector<std::uint8_t> rgba(std::size_t(pixels.width) * 4);
  ExpandRow(pixels.At(0, y), pixels.format, rgba.data(), pixels.width);
  FloatRow row(mixes.size() * 4);
  for (std::size_t x = 0; x < mixes.size(); ++x) {
    const std::uint8_t* from = &rgba[std::size_t(mixes[x].first) * 4];
    float sum[4] = {};
    for (const float share : mixes[x].shares)
      for (int channel = 0; channel < 4; ++channel)
        sum[channel] += share * *from++;
    std::copy_n(sum, 4, &row[x * 4]);
  }
  return row;
}

Pixels Resize(const Pixels& pixels, int width, int height)
{
  if (width == pixels.width && height == pixels.height)
    return pixels;
  const auto across = MixesFor(pixels.width, width), up = MixesFor(pixels.height, height);
  Pixels resized(width, height, pixels.format);
  // Source rows at the new width; filled only while they are needed.
  std::vector<FloatRow> rows(pixels.height);
  std::vector<std::uint8_t> rgba(std::size_t(width) * 4);
  int firstNeeded = 0;
  for (int y = 0; y < height; ++y) {
    for (; firstNeeded < up[y].first; ++firstNeeded)
      rows[firstNeeded] = {};
    FloatRow sum(rgba.size(), 0.5f);
    for (std::size_t i = 0; i < up[y].shares.size(); ++i) {
      FloatRow& row = rows[up[y].first + i];
      if (row.empty())
        row = ResizeRow(pixels, up[y].first + int(i), across);
      for (std::size_t x = 0; x < sum.size(); ++x)
        sum[x] += up[y].shares[i] * row[x];
    }
    std::ranges::copy(sum, rgba.begin());
    PackRow(rgba.data(), pixels.format, resized.At(0, y), width);
  }
  return resized;
}

}  // namespace engine
