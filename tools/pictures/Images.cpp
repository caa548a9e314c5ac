#include "pictures/Images.h"

#include <spng.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

namespace pictures {

using Encoder = std::unique_ptr<spng_ctx, decltype(&spng_ctx_free)>;

static Encoder BeginPng(int width, int height, int bits, spng_color_type type, int level)
{
  Encoder encoder(spng_ctx_new(SPNG_CTX_ENCODER), spng_ctx_free);
  spng_set_option(encoder.get(), SPNG_ENCODE_TO_BUFFER, 1);
  spng_set_option(encoder.get(), SPNG_IMG_COMPRESSION_LEVEL, level);
  spng_ihdr header{
      std::uint32_t(width), std::uint32_t(height), std::uint8_t(bits), std::uint8_t(type), 0, 0, 0};
  spng_set_ihdr(encoder.get(), &header);
  return encoder;
}

// `rows` run from the top.
static std::string FinishPng(Encoder encoder, const std::string& rows)
{
  int error = spng_encode_image(encoder.get(), rows.data(), rows.size(), SPNG_FMT_PNG, SPNG_ENCODE_FINALIZE);
  std::size_t size = 0;
  const std::unique_ptr<void, decltype(&std::free)> file(spng_get_png_buffer(encoder.get(), &size, &error),
                                                         std::free);
  if (error)
    throw std::runtime_error(std::string("A PNG can't be written: ") + spng_strerror(error));
  return {static_cast<const char*>(file.get()), size};
}

std::string EncodeLines(const LineMap& lines)
{
  Encoder encoder = BeginPng(lines.width, lines.height, 4, SPNG_COLOR_TYPE_INDEXED, 6);
  spng_set_option(encoder.get(), SPNG_FILTER_CHOICE, SPNG_DISABLE_FILTERING);
  spng_plte palette{16, {}};
  spng_trns strengths{};
  strengths.n_type3_entries = 16;
  for (int i = 0; i < 16; i++) {
    palette.entries[i] = {0, 0, 0, 255};
    strengths.type3_alpha[i] = std::uint8_t(i * lineStep);
  }
  spng_set_plte(encoder.get(), &palette);
  spng_set_trns(encoder.get(), &strengths);

  const std::size_t rowSize = (lines.width + 1) / 2;
  std::string rows(rowSize * lines.height, 0);
  for (int y = 0; y < lines.height; y++) {
    char* out = rows.data() + rowSize * (lines.height - 1 - y);
    for (int x = 0; x < lines.width; x++)
      out[x / 2] |= char(lines.At(x, y) / lineStep << (x % 2 ? 0 : 4));
  }
  return FinishPng(std::move(encoder), rows);
}

std::string WritePng(const engine::Pixels& pixels)
{
  Encoder encoder = BeginPng(pixels.width, pixels.height, 8, SPNG_COLOR_TYPE_TRUECOLOR_ALPHA, 6);
  std::string rows;
  rows.reserve(pixels.bytes.size());
  for (int y = pixels.height - 1; y >= 0; y--)
    rows.append(reinterpret_cast<const char*>(pixels.At(0, y)), pixels.width * 4);
  return FinishPng(std::move(encoder), rows);
}

// The share that each old pixel of a line has in the new ones.
struct Share {
  int from;
  std::vector<float> weights;
};
static std::vector<Share> ShareOut(int size, int newSize)
{
  std::vector<Share> shares(newSize);
  const float scale = float(size) / newSize;
  for (int i = 0; i < newSize; i++) {
    const float begin = i * scale, end = std::min(begin + scale, float(size));
    shares[i].from = int(begin);
    for (int j = int(begin); j < end; j++)
      shares[i].weights.push_back((std::min(j + 1.f, end) - std::max(float(j), begin)) / scale);
  }
  return shares;
}

engine::Pixels Shrink(const engine::Pixels& pixels, int width, int height)
{
  const auto columns = ShareOut(pixels.width, width), rows = ShareOut(pixels.height, height);
  engine::Pixels result(width, height);
  std::vector<float> line(pixels.width * 4);
  for (int y = 0; y < height; y++) {
    std::fill(line.begin(), line.end(), 0.5f);
    for (std::size_t i = 0; i < rows[y].weights.size(); i++) {
      const std::uint8_t* row = pixels.At(0, rows[y].from + int(i));
      for (std::size_t x = 0; x < line.size(); x++)
        line[x] += rows[y].weights[i] * row[x];
    }
    for (int x = 0; x < width; x++)
      for (int channel = 0; channel < 4; channel++) {
        float sum = 0;
        for (std::size_t i = 0; i < columns[x].weights.size(); i++)
          sum += columns[x].weights[i] * line[(columns[x].from + i) * 4 + channel];
        result.At(x, y)[channel] = std::uint8_t(std::min(sum, 255.f));
      }
  }
  return result;
}

}  // namespace pictures
