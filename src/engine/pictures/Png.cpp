#include <spng.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <cstring>
#include <memory>

#include "engine/base/Log.h"
#include "engine/files/ByteSource.h"
#include "engine/pictures/ImageFormats.h"

namespace engine {

using Context = std::unique_ptr<spng_ctx, decltype(&spng_ctx_free)>;

bool png::IsOne(std::string_view file)
{
  return file.starts_with("\x89PNG\r\n\x1a\n");
}

// Skips the checksum of the unpacked data, which would take a fifth of the time. The file's chunks have
// checksums of their own, which are checked.
static Context Open(std::string_view file)
{
  Context context(spng_ctx_new(SPNG_CTX_IGNORE_ADLER32), spng_ctx_free);
  spng_set_png_buffer(context.get(), file.data(), file.size());
  spng_set_chunk_limits(context.get(), 1 << 20, 1 << 24);
  return context;
}

Vec2Int png::ReadSize(std::string_view file)
{
  spng_ihdr header;
  if (spng_get_ihdr(Open(file).get(), &header) != 0)
    return {};
  return {int(header.width), int(header.height)};
}

namespace {

// Converts rows of the decoder into rows of the wanted pixel format.
class RowReader {
public:
  RowReader(spng_ctx* context, const spng_ihdr& header, PixelFormat format) : m_format(format)
  {
    if (format != PixelFormat::Alpha8)
      return;
    if (header.color_type == SPNG_COLOR_TYPE_GRAYSCALE_ALPHA && header.bit_depth == 8) {
      m_source = Source::GreyAlpha;
    } else if (header.color_type == SPNG_COLOR_TYPE_INDEXED && header.bit_depth >= 4) {
      m_source = header.bit_depth == 8 ? Source::Palette : Source::SmallPalette;
      m_alphas.fill(255);
      spng_trns transparency{};
      if (spng_get_trns(context, &transparency) == 0)
        std::copy_n(transparency.type3_alpha, transparency.n_type3_entries, m_alphas.begin());
      for (int i = 0; i < 256; ++i)
        m_pairs[i] = {m_alphas[i >> 4], m_alphas[i & 15]};
    }
  }

  spng_format GetDecodedFormat() const { return m_source == Source::Rgba ? SPNG_FMT_RGBA8 : SPNG_FMT_PNG; }

  void Read(const std::uint8_t* from, std::uint8_t* to, int width) const
  {
    switch (m_source) {
      case Source::Rgba:
        return PackRow(from, m_format, to, width);
      case Source::GreyAlpha:
        for (int x = 0; x < width; ++x)
          to[x] = from[2 * x + 1];
        return;
      case Source::Palette:
        for (int x = 0; x < width; ++x)
          to[x] = m_alphas[from[x]];
        return;
      case Source::SmallPalette:  // two pixels in each byte
        for (int x = 0; x + 1 < width; x += 2)
          std::memcpy(to + x, &m_pairs[from[x / 2]], 2);
        if (width % 2 == 1)
          to[width - 1] = m_alphas[from[width / 2] >> 4];
        return;
    }
  }

private:
  enum class Source { Rgba, GreyAlpha, Palette, SmallPalette };
  PixelFormat m_format;
  Source m_source = Source::Rgba;
  std::array<std::uint8_t, 256> m_alphas;
  std::array<std::array<std::uint8_t, 2>, 256> m_pairs;
};

bool HasAlpha(spng_ctx* context, const spng_ihdr& header)
{
  spng_trns transparency;
  return header.color_type == SPNG_COLOR_TYPE_GRAYSCALE_ALPHA ||
         header.color_type == SPNG_COLOR_TYPE_TRUECOLOR_ALPHA || spng_get_trns(context, &transparency) == 0;
}

}  // namespace

std::optional<Pixels> png::Decode(std::string_view file, PixelFormat format)
{
  const Context context = Open(file);
  spng_ihdr header;
  if (spng_get_ihdr(context.get(), &header) != 0 ||
      (format == PixelFormat::Alpha8 && !HasAlpha(context.get(), header)))
    return {};
  const RowReader reader(context.get(), header, format);
  const spng_format decoded = reader.GetDecodedFormat();
  std::size_t size = 0;
  if (spng_decoded_image_size(context.get(), decoded, &size) != 0)
    return {};
  const int width = int(header.width), height = int(header.height);
  const std::size_t rowSize = size / height;
  Pixels pixels(width, height, format);

  // The rows of an interlaced image arrive in several passes, so the whole image is decoded before any row is
  // converted.
  const bool byRows = header.interlace_method == SPNG_INTERLACE_NONE;
  std::vector<std::uint8_t> rows(byRows ? rowSize : size);
  int error = byRows ? spng_decode_image(context.get(), nullptr, 0, decoded,
                                         SPNG_DECODE_TRNS | SPNG_DECODE_PROGRESSIVE)
                     : spng_decode_image(context.get(), rows.data(), size, decoded, SPNG_DECODE_TRNS);
  for (int y = 0; y < height && error == 0; ++y) {
    if (byRows)
      error = spng_decode_row(context.get(), rows.data(), rowSize);
    if (error == 0 || error == SPNG_EOI)
      reader.Read(byRows ? rows.data() : &rows[y * rowSize], pixels.At(0, height - 1 - y), width);
  }
  if ((error != 0 && error != SPNG_EOI) || spng_decode_chunks(context.get()) != 0)
    return {};
  return pixels;
}

// Adds up the source pixels of each result pixel. All sums are kept until the end, since interlaced images
// arrive in seven passes over the whole picture.
std::optional<Pixels> png::DecodeSmall(std::string_view file, int pixelsInOne)
{
  constexpr std::size_t mostSums = 64 << 20;  // exceeded only by extremely long, narrow images
  struct Columns {
    int first, step;
  };
  constexpr Columns columns[] = {{0, 8}, {4, 8}, {0, 4}, {2, 4}, {0, 2}, {1, 2}, {0, 1}};
  const Context context = Open(file);
  spng_ihdr header;
  if (spng_get_ihdr(context.get(), &header) != 0 ||
      spng_decode_image(context.get(), nullptr, 0, SPNG_FMT_RGBA8,
                        SPNG_DECODE_TRNS | SPNG_DECODE_PROGRESSIVE) != 0)
    return {};
  Pixels small(int(header.width) / pixelsInOne, int(header.height) / pixelsInOne);
  if (small.bytes.size() > mostSums)
    return {};
  std::vector<std::uint8_t> row(std::size_t(header.width) * 4);
  std::vector<std::uint32_t> sums(small.bytes.size());
  for (int error = 0; error != SPNG_EOI;) {
    spng_row_info info{};
    spng_get_row_info(context.get(), &info);
    error = spng_decode_row(context.get(), row.data(), row.size());
    if (error != 0 && error != SPNG_EOI)
      return {};
    const int smallY = small.height - 1 - int(info.row_num) / pixelsInOne;
    if (smallY < 0)
      continue;
    const auto [first, step] = header.interlace_method ? columns[info.pass] : Columns{0, 1};
    std::uint32_t* const to = &sums[std::size_t(smallY) * small.width * 4];
    for (int x = first; x < small.width * pixelsInOne; x += step) {
      for (int channel = 0; channel < 4; ++channel)
        to[x / pixelsInOne * 4 + channel] += row[x * 4 + channel];
    }
  }
  std::ranges::transform(sums, small.bytes.begin(), [&](std::uint32_t sum) {
    return std::uint8_t(sum / (std::uint32_t(pixelsInOne) * pixelsInOne));
  });
  return small;
}

// Type of a private PNG chunk. Its letters mark it as unsafe to copy, so programs that edit the image drop
// the note, which may no longer be true.
static constexpr std::string_view noteType = "noTE";

std::string png::Encode(const Pixels& pixels, const std::string& note)
{
  const Context context(spng_ctx_new(SPNG_CTX_ENCODER), spng_ctx_free);
  const bool isMask = pixels.format == PixelFormat::Alpha8;
  spng_ihdr header{};
  header.width = std::uint32_t(pixels.width);
  header.height = std::uint32_t(pixels.height);
  header.bit_depth = 8;
  header.color_type = isMask ? SPNG_COLOR_TYPE_GRAYSCALE_ALPHA : SPNG_COLOR_TYPE_TRUECOLOR_ALPHA;
  spng_set_ihdr(context.get(), &header);
  spng_set_option(context.get(), SPNG_ENCODE_TO_BUFFER, 1);
  spng_set_option(context.get(), SPNG_IMG_COMPRESSION_LEVEL, 3);
  spng_set_option(context.get(), SPNG_FILTER_CHOICE, SPNG_FILTER_CHOICE_SUB | SPNG_FILTER_CHOICE_UP);
  spng_unknown_chunk chunk{
      .length = note.size(), .data = const_cast<char*>(note.data()), .location = SPNG_AFTER_IDAT};
  noteType.copy(reinterpret_cast<char*>(chunk.type), noteType.size());
  if (!note.empty())
    spng_set_unknown_chunks(context.get(), &chunk, 1);
  int error = spng_encode_image(context.get(), nullptr, 0, SPNG_FMT_PNG,
                                SPNG_ENCODE_PROGRESSIVE | SPNG_ENCODE_FINALIZE);
  std::vector<std::uint8_t> row(std::size_t(pixels.width) * (isMask ? 2 : 4));
  for (int y = pixels.height - 1; y >= 0 && error == 0; --y) {
    if (isMask) {
      for (int x = 0; x < pixels.width; ++x)
        row[2 * x + 1] = *pixels.At(x, y);
    } else {
      ExpandRow(pixels.At(0, y), pixels.format, row.data(), pixels.width);
    }
    error = spng_encode_row(context.get(), row.data(), row.size());
  }
  std::size_t size = 0;
  const std::unique_ptr<void, decltype(&std::free)> file(spng_get_png_buffer(context.get(), &size, &error),
                                                         std::free);
  if (!file)
    Log::Error(std::string("A PNG can't be written: ") + spng_strerror(error));
  return file ? std::string(static_cast<const char*>(file.get()), size) : "";
}

std::optional<std::string> png::ReadNote(const ByteSource& file)
{
  constexpr std::string_view end("\0\0\0\0IEND\xae\x42\x60\x82", 12);
  constexpr std::size_t most = 128, checksum = 4;
  std::string buffer;
  std::string_view tail = file.read(file.size - std::min(most, file.size), most, buffer);
  if (!tail.ends_with(end))
    return {};
  tail.remove_suffix(end.size());
  const std::size_t type = tail.rfind(noteType);
  if (type == tail.npos || type == 0)
    return "";
  const std::string_view note = tail.substr(type + noteType.size());
  const std::size_t size = std::uint8_t(tail[type - 1]);
  return size + checksum == note.size() ? std::string(note.substr(0, size)) : "";
}

}  // namespace engine
