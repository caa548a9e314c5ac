#include "engine/pictures/AtlasFile.h"

#include <algorithm>
#include <sstream>

// File format: a line "atlas 1 WIDTH HEIGHT FORMAT ENTRIES", one line for each entry, an empty line, then the
// pixels.

namespace engine {

namespace {

constexpr int longestAtlasSide = 8192;

bool ReadEntry(std::istream& in, const RectInt& whole, AtlasFile::Entry& entry)
{
  auto& [name, box, size, border] = entry;
  in >> name >> box.x >> box.y >> box.width >> box.height >> size.x >> size.y;
  for (float& side : border)
    in >> side;
  return in && !box.IsEmpty() && box.Intersection(whole) == box;
}

}  // namespace

std::string WriteAtlas(const AtlasFile& atlas)
{
  const Pixels& pixels = atlas.pixels;
  std::ostringstream out;
  out << "atlas 1 " << pixels.width << ' ' << pixels.height << ' ' << int(pixels.format) << ' '
      << atlas.entries.size() << '\n';
  for (const auto& [name, box, size, border] : atlas.entries) {
    out << name << ' ' << box.x << ' ' << box.y << ' ' << box.width << ' ' << box.height << ' ' << size.x
        << ' ' << size.y;
    for (const float side : border)
      out << ' ' << side;
    out << '\n';
  }
  out << '\n';
  out.write(reinterpret_cast<const char*>(pixels.bytes.data()), pixels.bytes.size());
  return std::move(out).str();
}

std::optional<AtlasFile> ReadAtlasHead(std::string_view start, std::size_t fileSize)
{
  const std::size_t headEnd = start.find("\n\n");
  if (headEnd == start.npos)
    return {};
  std::istringstream head{std::string(start.substr(0, headEnd))};
  std::string kind;
  int version = 0, width = 0, height = 0, format = 0, entries = 0;
  head >> kind >> version >> width >> height >> format >> entries;
  const bool isKnown =
      head && kind == "atlas" && version == 1 && format >= 0 && format <= int(PixelFormat::Pair8);
  if (!isKnown || std::min(width, height) < 1 || std::max(width, height) > longestAtlasSide)
    return {};

  AtlasFile atlas;
  for (int i = 0; i < entries; ++i) {
    if (!ReadEntry(head, {0, 0, width, height}, atlas.entries.emplace_back()))
      return {};
  }
  atlas.pixels.width = width;
  atlas.pixels.height = height;
  atlas.pixels.format = PixelFormat(format);
  if (fileSize != headEnd + 2 + std::size_t(width) * height * BytesPerPixel(atlas.pixels.format))
    return {};
  return atlas;
}

std::optional<AtlasFile> ReadAtlas(std::string_view file)
{
  auto atlas = ReadAtlasHead(file, file.size());
  if (atlas)
    atlas->pixels.bytes.assign(file.begin() + file.find("\n\n") + 2, file.end());
  return atlas;
}

}  // namespace engine
