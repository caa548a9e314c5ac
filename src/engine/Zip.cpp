#include <zlib.h>

#include <cstdint>
#include <optional>

#include "engine/Inflate.h"

namespace engine {

namespace {

constexpr std::uint32_t localMark = 0x04034b50, centralMark = 0x02014b50, endMark = 0x06054b50;
constexpr std::size_t localSize = 30, centralSize = 46, endSize = 22;
constexpr std::uint16_t stored = 0, deflated = 8;
constexpr std::uint16_t encrypted = 1, utf8 = 1 << 11;

// Reads small numbers, lowest byte first; 0 outside the archive.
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

// An entry as the directory at the archive's end lists it.
struct Listed {
  std::string_view name;
  std::uint16_t flags, method;
  std::uint32_t crc, packedSize, size;
  std::size_t offset;
};

std::vector<Listed> ReadDirectory(std::string_view archive)
{
  const std::size_t end = archive.rfind("PK\x05\x06");  // a comment may follow
  if (end == archive.npos)
    return {};
  std::vector<Listed> entries;
  std::size_t place = ReadAt<std::uint32_t>(archive, end + 16);
  for (int count = ReadAt<std::uint16_t>(archive, end + 10); count > 0; --count) {
    if (place + centralSize > archive.size() || ReadAt<std::uint32_t>(archive, place) != centralMark)
      break;
    const std::size_t nameSize = ReadAt<std::uint16_t>(archive, place + 28);
    entries.push_back({archive.substr(place + centralSize, nameSize),
                       ReadAt<std::uint16_t>(archive, place + 8), ReadAt<std::uint16_t>(archive, place + 10),
                       ReadAt<std::uint32_t>(archive, place + 16), ReadAt<std::uint32_t>(archive, place + 20),
                       ReadAt<std::uint32_t>(archive, place + 24),
                       ReadAt<std::uint32_t>(archive, place + 42)});
    place += centralSize + nameSize + ReadAt<std::uint16_t>(archive, place + 30) +
             ReadAt<std::uint16_t>(archive, place + 32);
  }
  return entries;
}

std::optional<std::string_view> FindPacked(std::string_view archive, const Listed& entry)
{
  if (ReadAt<std::uint32_t>(archive, entry.offset) != localMark)
    return {};
  const std::size_t start = entry.offset + localSize + ReadAt<std::uint16_t>(archive, entry.offset + 26) +
                            ReadAt<std::uint16_t>(archive, entry.offset + 28);
  if (start > archive.size() || archive.size() - start < entry.packedSize)
    return {};
  return archive.substr(start, entry.packedSize);
}

std::uint32_t Crc(std::string_view bytes)
{
  return crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
}

Decoded Unpack(std::string_view archive, const Listed& entry, std::size_t limit)
{
  auto packed = FindPacked(archive, entry);
  if (!packed)
    return {{}, "The zip archive is damaged or cut short"};
  if (entry.flags & encrypted || (entry.method != stored && entry.method != deflated))
    return {{}, "This way of packing is not supported"};
  if (entry.method == stored && packed->size() > limit)
    return {{}, "This would be larger than " + std::to_string(limit) + " bytes"};
  Decoded decoded =
      entry.method == stored ? Decoded{std::string(*packed), {}} : Inflate(*packed, DeflateForm::Raw, limit);
  if (decoded && Crc(decoded.bytes) != entry.crc)
    return {{}, "The entry's checksum is wrong"};
  return decoded;
}

// What the header before an entry and the one in the directory have in common.
void AppendHeader(std::string& out, const Zip::Entry& entry, std::uint32_t packedSize)
{
  constexpr std::uint16_t version = 20;
  constexpr std::uint32_t firstDay = 1 << 21 | 1 << 16;  // the first of 1980: the same files, the same bytes
  Append(out, version);
  Append(out, utf8);
  Append(out, deflated);
  Append(out, firstDay);
  Append(out, Crc(entry.bytes));
  Append(out, packedSize);
  Append(out, std::uint32_t(entry.bytes.size()));
  Append(out, std::uint16_t(entry.name.size()));
  Append(out, std::uint16_t(0));  // no further fields
}

}  // namespace

std::string Zip::Pack(const std::vector<Entry>& entries)
{
  std::string out, directory;
  for (const Entry& entry : entries) {
    const std::string packed = Deflate(entry.bytes, DeflateForm::Raw, 9);
    Append(directory, centralMark);
    Append(directory, std::uint16_t(20));
    AppendHeader(directory, entry, packed.size());
    directory.append(10, '\0');  // no comment, one disk, no attributes
    Append(directory, std::uint32_t(out.size()));
    directory += entry.name;
    Append(out, localMark);
    AppendHeader(out, entry, packed.size());
    out += entry.name + packed;
  }
  const std::uint32_t start = out.size();
  out += directory;
  Append(out, endMark);
  Append(out, std::uint32_t(0));  // one disk
  Append(out, std::uint16_t(entries.size()));
  Append(out, std::uint16_t(entries.size()));
  Append(out, std::uint32_t(directory.size()));
  Append(out, start);
  Append(out, std::uint16_t(0));  // no comment
  return out;
}

std::vector<std::string> Zip::ListNames(std::string_view archive)
{
  std::vector<std::string> names;
  for (const Listed& entry : ReadDirectory(archive))
    names.emplace_back(entry.name);
  return names;
}

Decoded Zip::Unpack(std::string_view archive, std::size_t limit, std::string_view name)
{
  const auto entries = ReadDirectory(archive);
  if (entries.empty())
    return {{}, "This is no zip archive, or an empty one"};
  for (const Listed& entry : entries) {
    if (name.empty() ? !entry.name.empty() : entry.name == name)
      return engine::Unpack(archive, entry, limit);
  }
  return {{}, "The archive has no such entry"};
}

}  // namespace engine
