#pragma once

#include <spng.h>

#include <cstdio>
#include <cstdlib>
// clang-format off: jpeglib.h needs <cstdio>
#include <jpeglib.h>
// clang-format on

#include "engine/pictures/Pixels.h"

namespace engine {

// Encodes a JPEG as websites and editors often save it: progressive, so that a rough image appears first, and
// with colours in full resolution.
inline std::string EncodeProgressiveJpeg(const Pixels& pixels)
{
  jpeg_compress_struct encoder;
  jpeg_error_mgr errors;
  encoder.err = jpeg_std_error(&errors);
  jpeg_create_compress(&encoder);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&encoder, &bytes, &size);
  encoder.image_width = unsigned(pixels.width);
  encoder.image_height = unsigned(pixels.height);
  encoder.input_components = 4;
  encoder.in_color_space = JCS_EXT_RGBA;
  jpeg_set_defaults(&encoder);
  encoder.comp_info[0].h_samp_factor = encoder.comp_info[0].v_samp_factor = 1;
  jpeg_simple_progression(&encoder);
  jpeg_start_compress(&encoder, true);
  for (int y = pixels.height - 1; y >= 0; --y) {
    auto* row = const_cast<std::uint8_t*>(pixels.At(0, y));
    jpeg_write_scanlines(&encoder, &row, 1);
  }
  jpeg_finish_compress(&encoder);
  std::string file(reinterpret_cast<const char*>(bytes), size);
  jpeg_destroy_compress(&encoder);
  std::free(bytes);
  return file;
}

inline std::string EncodeInterlacedPng(const Pixels& pixels)
{
  spng_ctx* const context = spng_ctx_new(SPNG_CTX_ENCODER);
  spng_ihdr header{};
  header.width = std::uint32_t(pixels.width);
  header.height = std::uint32_t(pixels.height);
  header.bit_depth = 8;
  header.color_type = SPNG_COLOR_TYPE_TRUECOLOR_ALPHA;
  header.interlace_method = SPNG_INTERLACE_ADAM7;
  spng_set_ihdr(context, &header);
  spng_set_option(context, SPNG_ENCODE_TO_BUFFER, 1);
  std::vector<std::uint8_t> fromTop;
  for (int y = pixels.height - 1; y >= 0; --y)
    fromTop.insert(fromTop.end(), pixels.At(0, y), pixels.At(0, y) + pixels.width * 4);
  int error = spng_encode_image(context, fromTop.data(), fromTop.size(), SPNG_FMT_PNG, SPNG_ENCODE_FINALIZE);
  std::size_t size = 0;
  void* const bytes = spng_get_png_buffer(context, &size, &error);
  const std::string file(static_cast<const char*>(bytes), bytes ? size : 0);
  std::free(bytes);
  spng_ctx_free(context);
  return file;
}

}  // namespace engine
