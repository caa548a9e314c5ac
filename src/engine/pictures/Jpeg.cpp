#include <algorithm>
#include <csetjmp>
#include <cstdio>
#include <cstdlib>

#include "engine/pictures/ImageFormats.h"
// clang-format off: jpeglib.h needs the headers above
#include <jpeglib.h>
// clang-format on

namespace engine {

namespace {

// libjpeg jumps back to "place" when a file is damaged. No object with a destructor may be created between
// setjmp() and the end of libjpeg's work, since the jump would skip the destructor.
struct ErrorExit : jpeg_error_mgr {
  std::jmp_buf place;

  ErrorExit()
  {
    jpeg_std_error(this);
    error_exit = [](j_common_ptr info) { std::longjmp(static_cast<ErrorExit*>(info->err)->place, 1); };
    output_message = [](j_common_ptr) {};
  }
};

// libjpeg's decoder, reading a file in memory.
struct Decoder : jpeg_decompress_struct {
  ErrorExit error;
  jpeg_progress_mgr watch{};

  explicit Decoder(std::string_view file)
  {
    err = &error;
    jpeg_create_decompress(this);
    // Stops files with too many scans: each scan needs only a few bytes, but processes the whole image.
    // Normal files have about ten.
    watch.progress_monitor = [](j_common_ptr info) {
      constexpr int mostScans = 100;
      if (reinterpret_cast<j_decompress_ptr>(info)->input_scan_number > mostScans)
        info->err->error_exit(info);
    };
    progress = &watch;
    jpeg_mem_src(this, reinterpret_cast<const unsigned char*>(file.data()), file.size());
  }
  ~Decoder() { jpeg_destroy_decompress(this); }
};

bool ReadHeader(Decoder& decoder)
{
  return setjmp(decoder.error.place) == 0 && jpeg_read_header(&decoder, true) == JPEG_HEADER_OK;
}

bool ReadRows(Decoder& decoder, Pixels& pixels, std::uint8_t* row)
{
  if (setjmp(decoder.error.place) != 0)
    return false;
  decoder.out_color_space = JCS_EXT_RGBA;
  jpeg_start_decompress(&decoder);
  while (decoder.output_scanline < decoder.output_height) {
    const int y = pixels.height - 1 - int(decoder.output_scanline);
    jpeg_read_scanlines(&decoder, &row, 1);
    PackRow(row, pixels.format, pixels.At(0, y), pixels.width);
  }
  jpeg_finish_decompress(&decoder);
  return decoder.error.num_warnings == 0;  // warnings mean that the data is damaged or cut off
}

// Returns how the camera was held, as the number in the photo's Exif data (1 is upright). Exif data are a
// TIFF file: a header, then entries of twelve bytes.
int ReadOrientation(const Decoder& decoder)
{
  constexpr std::string_view start("Exif\0\0", 6);
  constexpr int orientationTag = 0x112;
  const jpeg_marker_struct* const marker = decoder.marker_list;
  if (!marker)
    return 1;
  std::string_view notes(reinterpret_cast<const char*>(marker->data), marker->data_length);
  if (!notes.starts_with(start))
    return 1;
  notes.remove_prefix(start.size());
  const bool isBigEndian = notes.starts_with("MM");
  const auto read = [&](std::size_t place, int size) {
    std::uint32_t number = 0;
    for (int i = 0; i < size && place + i < notes.size(); ++i)
      number |= std::uint32_t(std::uint8_t(notes[place + i])) << 8 * (isBigEndian ? size - 1 - i : i);
    return number;
  };
  const std::size_t entries = read(4, 4);
  for (std::size_t i = 0; i < read(entries, 2); ++i) {
    const std::size_t entry = entries + 2 + i * 12;
    if (read(entry, 2) == orientationTag)
      return int(read(entry + 8, 2));
  }
  return 1;
}

// Returns the picture after 1, 2 or 3 quarter turns clockwise.
Pixels Turn(const Pixels& pixels, int quarters)
{
  const bool isAcross = quarters % 2 == 1;
  Pixels turned(isAcross ? pixels.height : pixels.width, isAcross ? pixels.width : pixels.height);
  const int right = pixels.width - 1, top = pixels.height - 1;
  for (int y = 0; y < turned.height; ++y) {
    for (int x = 0; x < turned.width; ++x) {
      const std::uint8_t* const from = quarters == 1   ? pixels.At(right - y, x)
                                       : quarters == 2 ? pixels.At(right - x, top - y)
                                                       : pixels.At(y, top - x);
      std::copy_n(from, 4, turned.At(x, y));
    }
  }
  return turned;
}

// libjpeg's encoder, writing a file to memory.
struct Encoder : jpeg_compress_struct {
  ErrorExit error;
  unsigned char* file = nullptr;
  unsigned long size = 0;

  Encoder()
  {
    err = &error;
    jpeg_create_compress(this);
    jpeg_mem_dest(this, &file, &size);
  }
  ~Encoder()
  {
    jpeg_destroy_compress(this);
    std::free(file);
  }
};

constexpr int fullColour = 95;

bool WriteRows(Encoder& encoder, const Pixels& pixels, int quality, std::uint8_t* row)
{
  if (setjmp(encoder.error.place) != 0)
    return false;
  encoder.image_width = unsigned(pixels.width);
  encoder.image_height = unsigned(pixels.height);
  encoder.input_components = 4;
  encoder.in_color_space = JCS_EXT_RGBA;
  jpeg_set_defaults(&encoder);
  jpeg_set_quality(&encoder, quality, true);
  if (quality >= fullColour)  // at lower qualities four pixels share their colour
    encoder.comp_info[0].h_samp_factor = encoder.comp_info[0].v_samp_factor = 1;
  jpeg_start_compress(&encoder, true);
  for (int y = pixels.height - 1; y >= 0; --y) {
    ExpandRow(pixels.At(0, y), pixels.format, row, pixels.width);
    jpeg_write_scanlines(&encoder, &row, 1);
  }
  jpeg_finish_compress(&encoder);
  return true;
}

}  // namespace

bool jpeg::IsOne(std::string_view file)
{
  return file.starts_with("\xff\xd8\xff");
}

Vec2Int jpeg::ReadSize(std::string_view file)
{
  Decoder decoder(file);
  if (!ReadHeader(decoder))
    return {};
  return {int(decoder.image_width), int(decoder.image_height)};
}

std::optional<Pixels> jpeg::Decode(std::string_view file, PixelFormat format)
{
  Decoder decoder(file);
  if (format == PixelFormat::Alpha8 || !ReadHeader(decoder))
    return {};
  Pixels pixels(int(decoder.image_width), int(decoder.image_height), format);
  std::vector<std::uint8_t> row(std::size_t(pixels.width) * 4);
  if (!ReadRows(decoder, pixels, row.data()))
    return {};
  return pixels;
}

// Returns libjpeg's memory limit in bytes. A progressive file is held whole, as blocks of 64 numbers with two
// bytes each; 64 pixels in full colour take three blocks. Each block needs at least one bit in the file, so a
// short file never needs much memory.
static long GetMostMemory(std::string_view file)
{
  constexpr std::size_t block = 64 * 2, blocksInByte = 8;
  // In bytes. "rest" is for everything except the blocks; "most" is enough for 50 megapixels.
  constexpr std::size_t rest = 16 << 20, most = 320 << 20;
  return long(std::min(rest + file.size() * blocksInByte * block, most));
}

std::optional<Pixels> jpeg::DecodeSmall(std::string_view file, int pixelsInOne)
{
  Decoder decoder(file);
  jpeg_save_markers(&decoder, JPEG_APP0 + 1, 0xffff);
  decoder.mem->max_memory_to_use = GetMostMemory(file);
  if (!ReadHeader(decoder))
    return {};
  while (decoder.scale_denom * 2 <= unsigned(std::min(pixelsInOne, 8)))
    decoder.scale_denom *= 2;
  decoder.scale_num = 1;
  jpeg_calc_output_dimensions(&decoder);
  Pixels pixels(int(decoder.output_width), int(decoder.output_height));
  std::vector<std::uint8_t> row(std::size_t(pixels.width) * 4);
  if (!ReadRows(decoder, pixels, row.data()))
    return {};
  switch (ReadOrientation(decoder)) {
    case 6:
      return Turn(pixels, 1);
    case 3:
      return Turn(pixels, 2);
    case 8:
      return Turn(pixels, 3);
    default:
      return pixels;
  }
}

std::string jpeg::Encode(const Pixels& pixels, int quality)
{
  Encoder encoder;
  std::vector<std::uint8_t> row(std::size_t(pixels.width) * 4);
  if (!WriteRows(encoder, pixels, quality, row.data()))
    return "";
  return {reinterpret_cast<const char*>(encoder.file), encoder.size};
}

}  // namespace engine
