#include <csetjmp>
#include <cstdio>
#include <cstdlib>

#include "engine/ImageFormats.h"
// clang-format off: it needs what stands above
#include <jpeglib.h>
// clang-format on

namespace engine {

namespace {

// The library leaves through here when a file is damaged. Nothing with a destructor may be made between the
// setjmp and the end of the library's work.
struct ErrorExit : jpeg_error_mgr {
  std::jmp_buf place;

  ErrorExit()
  {
    jpeg_std_error(this);
    error_exit = [](j_common_ptr info) { std::longjmp(static_cast<ErrorExit*>(info->err)->place, 1); };
    output_message = [](j_common_ptr) {};
  }
};

struct Decoder : jpeg_decompress_struct {
  ErrorExit error;

  explicit Decoder(std::string_view file)
  {
    err = &error;
    jpeg_create_decompress(this);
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
  return decoder.error.num_warnings == 0;  // of cut off and damaged data
}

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

std::string jpeg::Encode(const Pixels& pixels, int quality)
{
  Encoder encoder;
  std::vector<std::uint8_t> row(std::size_t(pixels.width) * 4);
  if (!WriteRows(encoder, pixels, quality, row.data()))
    return "";
  return {reinterpret_cast<const char*>(encoder.file), encoder.size};
}

}  // namespace engine
