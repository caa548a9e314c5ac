#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Codec.h"
#include "engine/files/ByteSource.h"

namespace engine {

// An entry as the directory at the end of a zip archive lists it.
struct ZipEntry {
  std::string name;
  std::uint16_t flags, method;
  std::uint32_t crc, packedSize, size;
  std::size_t offset;
};

// Lists the entries of a zip archive. Returns an empty list if the archive is damaged or isn't one.
std::vector<ZipEntry> ReadZipDirectory(const ByteSource& archive);
Decoded Unpack(const ByteSource& archive, const ZipEntry& entry, std::size_t limit);
// Returns the first bytes of an entry without reading all of it, or "" if it is damaged.
std::string UnpackStart(const ByteSource& archive, const ZipEntry& entry, std::size_t size);

}  // namespace engine
