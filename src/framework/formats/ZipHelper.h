#pragma once

#include "engine/base/Codec.h"
#include "framework/Engine.h"

// Packs and unpacks data in memory. Unpacking fails if the result would have more bytes than the limit.
namespace vessa::ZipHelper {

inline std::string GZipCompress(std::string_view bytes, int level = 3)
{
  return Gzip::Pack(bytes, level);
}
inline Decoded GZipDecompress(std::string_view packed, std::size_t limit)
{
  return Gzip::Unpack(packed, limit);
}
// Unpacks the first entry of the archive that has a name.
inline Decoded ZipDecompress(std::string_view archive, std::size_t limit)
{
  return Zip::Unpack(archive, limit);
}

}  // namespace vessa::ZipHelper
