#include <zlib.h>

#include <algorithm>
#include <cstdint>
#include <optional>

#include "engine/files/Inflate.h"
#include "engine/files/ZipEntry.h"

namespace engine {

namespace {

constexpr std::uint32_t localMark = 0x04034b50, centralMark = 0x02014b50, endMark = 0x06054b50;
constexpr std::size_t localSize = 30, centralSize = 46, endSize = 22;
constexpr std::uint16_t stored = 0, deflated = 8;
constexpr std::uint16_t encrypted = 1, utf8 = 1 << 11;

// Reads a number from an offset, lowest byte first. Bytes beyond the end count as 0.
template <class T>
T ReadAt(std::string_view bytes, std::size_t place)
{
  T value = 0;
  for (std::size_t i = 0; i < sizeof(T) && place + i < bytes.size(); ++i)
    value |= T(T(std::uint8_t(bytes[place + i])) << (8 * i));
  return value;
}

template <class T>
void Append(std::string& out, T value)
{
  for (std::size_t i = 0; i < sizeof(T); ++i)
    out += char(value >> (8 * i));
}

std::uint32_t Crc(std::string_view bytes)
{
  return crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
}

// Writes the fields that an entry has both in front of its packed bytes and in the directory of the archive.
void AppendHeader(std::string& out, const Zip::Entry& entry, std::uint32_t packedSize)
{
  constexpr std::uint16_t version = 20;
  // 1 January 1980; a fixed date, so that equal files give equal archives
  constexpr std::uint32_t firstDay = 1 << 21 | 1 << 16;
  Append(out, version);
  Append(out, utf8);
  Append(out, deflated);
  Append(out, firstDay);
  Append(out, Crc(entry.bytes));
  Append(out, packedSize);
  Append(out, std::uint32_t(entry.bytes.size()));
  Append(out, std::uint16_t(entry.name.size()));
  Append(out, std::uint16_t(0));  // length of the entry's extra fields
}

}  // namespace

std::vector<ZipEntry> ReadZipDirectory(const ByteSource& archive)
{
  // Length in bytes of the comment that can stand behind the directory.
  constexpr std::size_t longestComment = 0xffff;
  constexpr std::size_t largestDirectory = 10'000'000;
  std::string buffer;
  const std::size_t tailStart = archive.size - std::min(archive.size, endSize + longestComment);
  const std::string_view tail = archive.read(tailStart, archive.size - tailStart, buffer);
  const std::size_t end = tail.rfind("PK\x05\x06");
  if (end == tail.npos)
    return {};
  int count = ReadAt<std::uint16_t>(tail, end + 10);
  const std::size_t start = ReadAt<std::uint32_t>(tail, end + 16);
  if (start > tailStart + end || tailStart + end - start > largestDirectory)
    return {};

  const std::string_view directory = archive.read(start, tailStart + end - start, buffer);
  std::vector<ZipEntry> entries;
  for (std::size_t place = 0; count > 0; --count) {
    if (place + centralSize > directory.size() || ReadAt<std::uint32_t>(directory, place) != centralMark)
      break;
    const std::size_t nameSize = ReadAt<std::uint16_t>(directory, place + 28);
    entries.push_back(
        {std::string(directory.substr(place + centralSize, nameSize)),
         ReadAt<std::uint16_t>(directory, place + 8), ReadAt<std::uint16_t>(directory, place + 10),
         ReadAt<std::uint32_t>(directory, place + 16), ReadAt<std::uint32_t>(directory, place + 20),
         ReadAt<std::uint32_t>(directory, place + 24), ReadAt<std::uint32_t>(directory, place + 42)});
    place += centralSize + nameSize + ReadAt<std::uint16_t>(directory, place + 30) +
             ReadAt<std::uint16_t>(directory, place + 32);
  }
  return entries;
}

// Returns the packed bytes of an entry, at most "size". Returns nothing if the archive is damaged.
static std::optional<std::string_view> FindPacked(const ByteSource& archive, const ZipEntry& entry,
                                                  std::size_t size, std::string& buffer)
{
  const std::string_view header = archive.read(entry.offset, localSize, buffer);
  if (ReadAt<std::uint32_t>(header, 0) != localMark)
    return {};
  const std::size_t start =
      entry.offset + localSize + ReadAt<std::uint16_t>(header, 26) + ReadAt<std::uint16_t>(header, 28);
  size = std::min<std::size_t>(size, entry.packedSize);
  const std::string_view packed = archive.read(start, size, buffer);
  return packed.size() == size ? std::optional(packed) : std::nullopt;
}

static bool CanUnpack(const ZipEntry& entry)
{
  return !(entry.flags & encrypted) && (entry.method == stored || entry.method == deflated);
}

std::string UnpackStart(const ByteSource& archive, const ZipEntry& entry, std::size_t size)
{
  std::string buffer;
  const auto packed = CanUnpack(entry) ? FindPacked(archive, entry, size, buffer) : std::nullopt;
  if (!packed)
    return {};
  return entry.method == stored ? std::string(*packed) : InflateStart(*packed, DeflateForm::Raw, size);
}

Decoded Unpack(const ByteSource& archive, const ZipEntry& entry, std::size_t limit)
{
  if (!CanUnpack(entry))
    return {{}, "This way of packing is not supported"};
  if (entry.size > limit || (entry.method == stored && entry.packedSize > limit))
    return {{}, "This would be larger than " + std::to_string(limit) + " bytes"};
  std::string buffer;
  auto packed = FindPacked(archive, entry, entry.packedSize, buffer);
  if (!packed)
    return {{}, "The zip archive is damaged or cut short"};
  Decoded decoded = entry.method == stored ? Decoded{std::string(*packed), {}}
                                           : Inflate(*packed, DeflateForm::Raw, entry.size, entry.size);
  if (decoded && Crc(decoded.bytes) != entry.crc)
    return {{}, "The entry's checksum is wrong"};
  return decoded;
}

std::string Zip::Pack(const std::vector<Entry>& entries)
{
  std::string out, directory;
  for (const Entry& entry : entries) {
    const std::string packed = Deflate(entry.bytes, DeflateForm::Raw, 9);
    Append(directory, centralMark);
    Append(directory, std::uint16_t(20));
    AppendHeader(directory, entry, packed.size());
    directory.append(10, '\0');  // fields of the entry: no comment, first disk, no attributes
    Append(directory, std::uint32_t(out.size()));
    directory += entry.name;
    Append(out, localMark);
    AppendHeader(out, entry, packed.size());
    out += entry.name + packed;
  }
  const std::uint32_t start = out.size();
  out += directory;
  Append(out, endMark);
  Append(out, std::uint32_t(0));  // number of this disk, and of the disk with the directory
  Append(out, std::uint16_t(entries.size()));
  Append(out, std::uint16_t(entries.size()));
  Append(out, std::uint32_t(directory.size()));
  Append(out, start);
  Append(out, std::uint16_t(0));  // length of the archive's comment
  return out;
}

std::vector<std::string> Zip::ListNames(std::string_view archive)
{
  std::vector<std::string> names;
  for (ZipEntry& entry : ReadZipDirectory(ByteSource::InMemory(archive)))
    names.push_back(std::move(entry.name));
  return names;
}

Decoded Zip::Unpack(std::string_view archive, std::size_t limit, std::string_view name)
{
  const ByteSource source = ByteSource::InMemory(archive);
  const auto entries = ReadZipDirectory(source);
  if (entries.empty())
    return {{}, "This is no zip archive, or an empty one"};
  for (const ZipEntry& entry : entries) {
    if (name.empty() ? !entry.name.empty() : entry.name == name)
      return engine::Unpack(source, entry, limit);
  }
  return {{}, "The archive has no such entry"};
}

}  // namespace engine
