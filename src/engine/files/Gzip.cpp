#include <zlib.h>

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/files/Inflate.h"

namespace engine {

static Bytef* AsBytes(std::string_view bytes)
{
  return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
}

// Longest input in bytes: zlib takes lengths as uInt.
static constexpr std::size_t longest = std::numeric_limits<uInt>::max();

std::string Deflate(std::string_view bytes, DeflateForm form, int level)
{
  if (bytes.size() > longest / 2)  // packed bytes can be more than unpacked ones
    throw std::length_error("The data is too large to be compressed");
  z_stream stream{};
  deflateInit2(&stream, std::clamp(level, 0, 9), Z_DEFLATED, int(form), 8, Z_DEFAULT_STRATEGY);
  std::string packed(deflateBound(&stream, bytes.size()), '\0');
  stream.next_in = AsBytes(bytes);
  stream.avail_in = bytes.size();
  stream.next_out = AsBytes(packed);
  stream.avail_out = packed.size();
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

Decoded Inflate(std::string_view& packed, DeflateForm form, std::size_t limit, std::size_t expected)
{
  if (packed.size() > longest)
    return {{}, "This is too much to unpack"};
  z_stream stream{};
  inflateInit2(&stream, int(form));
  stream.next_in = AsBytes(packed);
  stream.avail_in = packed.size();
  std::string bytes;
  limit = std::min(limit, bytes.max_size() - 1);
  int state = Z_OK;
  while (state == Z_OK && bytes.size() <= limit) {
    // The limit plus one byte, so that data that is too long is noticed.
    const std::size_t size = std::min(std::max(bytes.size() * 2, expected + 1), limit + 1);
    const std::size_t done = bytes.size();
    bytes.resize(size);
    stream.next_out = AsBytes(bytes) + done;
    stream.avail_out = size - done;
    state = inflate(&stream, Z_NO_FLUSH);
    bytes.resize(size - stream.avail_out);
  }
  packed.remove_prefix(packed.size() - stream.avail_in);
  inflateEnd(&stream);
  if (bytes.size() > limit)
    return {{}, "Unpacked, this would be larger than " + std::to_string(limit) + " bytes"};
  if (state != Z_STREAM_END)
    return {{}, "The packed bytes are damaged or cut short"};
  return {std::move(bytes), {}};
}

std::string InflateStart(std::string_view packed, DeflateForm form, std::size_t size)
{
  z_stream stream{};
  inflateInit2(&stream, int(form));
  stream.next_in = AsBytes(packed);
  stream.avail_in = packed.size();
  std::string bytes(size, '\0');
  stream.next_out = AsBytes(bytes);
  stream.avail_out = size;
  inflate(&stream, Z_SYNC_FLUSH);
  bytes.resize(stream.total_out);
  inflateEnd(&stream);
  return bytes;
}

std::string Gzip::Pack(std::string_view bytes, int level)
{
  return Deflate(bytes, DeflateForm::Gzip, level);
}

Decoded Gzip::Unpack(std::string_view packed, std::size_t limit)
{
  std::string bytes;
  do {
    const Decoded piece = Inflate(packed, DeflateForm::Gzip, limit - bytes.size());
    if (!piece)
      return piece;
    bytes += piece.bytes;
  } while (packed.starts_with("\x1f\x8b"));  // gzip files can consist of several packed parts
  return {std::move(bytes), {}};
}

}  // namespace engine
