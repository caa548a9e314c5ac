#include "engine/AtlasFile.h"

#include <algorithm>
#include <sstream>

// First lines of text: "atlas 1 WIDTH HEIGHT FORMAT ENTRIES", one for each entry and an empty one.
// Then the pixels.

namespace engine {

namespace {

constexpr int longestSide = 8192;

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

std::optional<AtlasFile> ReadAtlas(std::string_view file)
{
  const std::size_t headEnd = file.find("\n\n");
  if (headEnd == file.npos)
    return {};
  std::istringstream head{std::string(file.substr(0, headEnd))};
  std::string kind;
  int version = 0, width = 0, height = 0, format = 0, entries = 0;
  head >> kind >> version >> width >> height >> format >> entries;
  const bool isKnown =
      head && kind == "atlas" && version == 1 && format >= 0 && format <= int(PixelFormat::Pair8);
  if (!isKnown || std::min(width, height) < 1 || std::max(width, height) > longestSide)
    return {};

  AtlasFile atlas;
  for (int i = 0; i < entries; ++i) {
    if (!ReadEntry(head, {0, 0, width, height}, atlas.entries.emplace_back()))
      return {};
  }
  file.remove_prefix(headEnd + 2);
  Pixels& pixels = atlas.pixels;
  pixels.width = width;
  pixels.height = height;
  pixels.format = PixelFormat(format);
  if (file.size() != std::size_t(width) * height * BytesPerPixel(pixels.format))
    return {};
  pixels.bytes.assign(file.begin(), file.end());
  return atlas;
}

}  // namespace engine
