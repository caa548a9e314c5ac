/*
 * Encodes pictures as PNG files in memory, choosing the smallest pixel format that loses nothing.
 * PackPng() first lets FewColours collect the colours; if there are at most 256, PackIndexes()
 * writes palette indexes of 4 or 8 bits. Otherwise PackColours() writes whole colours, without
 * alpha if the picture is opaque. Both turn the rows around, as PNG begins at the top and Pixels
 * at the bottom. Coarsen() is a separate step that reduces the number of different colours.
 */
#include "pictures/Images.h"

#include <spng.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <optional>
#include <stdexcept>

namespace pictures {

namespace {

using Encoder = std::unique_ptr<spng_ctx, decltype(&spng_ctx_free)>;

// The sorted list of an image's colours, for images that have at most 256.
class FewColours {
public:
  // Keeps the list sorted while inserting, so that each lookup is a binary search. Gives up at the
  // 257th colour, which spares large colourful pictures a full pass.
  static std::optional<FewColours> Find(const engine::Pixels& pixels)
  {
    FewColours palette;
    std::uint32_t last = 0;
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
      const std::uint32_t colour = Load(&pixels.bytes[i]);
      // The first pixel must not be skipped: its colour may be 0, which is also the initial value
      // of `last`.
      if (colour == last && i > 0)  // most pixels have the same colour as the previous one
        continue;
      last = colour;
      const auto place = std::lower_bound(palette.m_colours.begin(), palette.m_colours.end(), colour);
      if (place == palette.m_colours.end() || *place != colour)
        palette.m_colours.insert(place, colour);
      if (palette.m_colours.size() > 256)
        return {};
    }
    return palette;
  }

  // Four bits hold the indexes 0 to 15, so 16 colours still fit and 17 need a whole byte.
  int GetBits() const { return m_colours.size() > 16 ? 8 : 4; }

  // Returns the colour's index in the palette. Fastest if pixels are passed in order, as neighbours mostly
  // have the same colour.
  std::uint8_t IndexOf(const std::uint8_t* pixel)
  {
    // The search doesn't check for a match, so the colour must come from the picture that was
    // passed to Find().
    if (const std::uint32_t colour = Load(pixel); colour != m_colours[m_last])
      m_last = std::lower_bound(m_colours.begin(), m_colours.end(), colour) - m_colours.begin();
    return std::uint8_t(m_last);
  }

  void WriteTo(spng_ctx* encoder) const
  {
    spng_plte colours{std::uint32_t(m_colours.size()), {}};
    spng_trns alphas{};
    alphas.n_type3_entries = colours.n_entries;
    for (std::size_t i = 0; i < m_colours.size(); i++) {
      std::uint8_t rgba[4];
      // Reverses Load(), so the channels come out in their original order whatever the byte order
      // of the processor.
      std::memcpy(rgba, &m_colours[i], 4);
      colours.entries[i] = {rgba[0], rgba[1], rgba[2], 255};
      alphas.type3_alpha[i] = rgba[3];
    }
    // The alphas refer to entries of the palette, so the palette must be set first.
    spng_set_plte(encoder, &colours);
    spng_set_trns(encoder, &alphas);
  }

private:
  static std::uint32_t Load(const std::uint8_t* pixel)
  {
    std::uint32_t colour;
    std::memcpy(&colour, pixel, 4);
    return colour;
  }

  std::vector<std::uint32_t> m_colours;
  std::size_t m_last = 0;
};

std::string PackIndexes(const engine::Pixels& pixels, FewColours& palette)
{
  const int perByte = 8 / palette.GetBits();
  // Rounds up, as each PNG row begins at a new byte: 5 pixels with two per byte take 3 bytes.
  const std::size_t rowSize = (pixels.width + perByte - 1) / perByte;
  std::string rows(rowSize * pixels.height, 0);
  for (int y = 0; y < pixels.height; y++) {
    char* row = rows.data() + rowSize * (pixels.height - 1 - y);
    // With two pixels per byte, the left one belongs in the upper half: indexes 3 and 10 become
    // 0x3A. Combining them with |= works because the bytes start as 0.
    for (int x = 0; x < pixels.width; x++)
      row[x / perByte] |= char(palette.IndexOf(pixels.At(x, y)) << (perByte == 2 && x % 2 == 0 ? 4 : 0));
  }
  return rows;
}

std::string PackColours(const engine::Pixels& pixels, int channels)
{
  std::string rows;
  rows.reserve(std::size_t(pixels.width) * pixels.height * channels);
  for (int y = pixels.height - 1; y >= 0; y--)
    for (int x = 0; x < pixels.width; x++)
      rows.append(reinterpret_cast<const char*>(pixels.At(x, y)), channels);
  return rows;
}

}  // namespace

std::string PackPng(const engine::Pixels& pixels)
{
  const Encoder encoder(spng_ctx_new(SPNG_CTX_ENCODER), spng_ctx_free);
  spng_set_option(encoder.get(), SPNG_ENCODE_TO_BUFFER, 1);
  spng_set_option(encoder.get(), SPNG_IMG_COMPRESSION_LEVEL, 7);
  spng_ihdr header{std::uint32_t(pixels.width), std::uint32_t(pixels.height), 8,
                   SPNG_COLOR_TYPE_TRUECOLOR_ALPHA};
  std::string rows;
  if (auto palette = FewColours::Find(pixels)) {
    header.color_type = SPNG_COLOR_TYPE_INDEXED;
    header.bit_depth = std::uint8_t(palette->GetBits());
    // Filters predict a value from its neighbours, which rarely helps with indexes, as their
    // numeric distance says nothing about similarity.
    spng_set_option(encoder.get(), SPNG_FILTER_CHOICE, SPNG_DISABLE_FILTERING);
    // The header comes before the palette, because its bit depth limits how many entries are
    // valid.
    spng_set_ihdr(encoder.get(), &header);
    palette->WriteTo(encoder.get());
    rows = PackIndexes(pixels, *palette);
  } else {
    bool isOpaque = true;
    for (std::size_t i = 3; i < pixels.bytes.size(); i += 4)
      isOpaque &= pixels.bytes[i] == 255;
    if (isOpaque)
      header.color_type = SPNG_COLOR_TYPE_TRUECOLOR;
    spng_set_ihdr(encoder.get(), &header);
    rows = PackColours(pixels, isOpaque ? 3 : 4);
  }
  // SPNG_FMT_PNG means that the rows already have the layout described by the header, so their
  // size must match it exactly.
  int error = spng_encode_image(encoder.get(), rows.data(), rows.size(), SPNG_FMT_PNG, SPNG_ENCODE_FINALIZE);
  std::size_t size = 0;
  // The buffer now belongs to this function and comes from malloc(), hence std::free. The returned
  // string is a copy.
  const std::unique_ptr<void, decltype(&std::free)> file(spng_get_png_buffer(encoder.get(), &size, &error),
                                                         std::free);
  if (error)
    throw std::runtime_error(std::string("A PNG can't be written: ") + spng_strerror(error));
  return {static_cast<const char*>(file.get()), size};
}

engine::Pixels Coarsen(engine::Pixels pixels)
{
  // Rounds to the nearest of 16 levels, the multiples of 17: 100 becomes 108 / 17 * 17 = 102. 0
  // and 255 stay as they are, so opaque pixels remain opaque.
  for (std::uint8_t& channel : pixels.bytes)
    channel = std::uint8_t((channel + 8) / 17 * 17);
  return pixels;
}

}  // namespace pictures
