#include "pictures/Slivers.h"

#include <algorithm>
#include <array>

#include "pictures/Partition.h"

namespace pictures {

namespace {

// What the art shows in a pixel, compared with the colour of its room.
enum class Look : std::uint8_t { Usual, Strange, Between };

constexpr int smallest = 16;         // fewer pixels go unnoticed
constexpr int edge = 3;              // where shapes meet, their colours mix
constexpr int near = 5, around = 9;  // from here to there the room shows its colour

Look Compare(std::uint32_t pixel, std::uint16_t room, const Layout& layout)
{
  if (pixel == Drawing::outline || IsNearBlack(ToColour(pixel)) || room == noArea)
    return Look::Between;
  constexpr float alike = 3;
  const Colour colour = layout.PartOf(room).colour;
  const bool isUsual =
      ToColour(pixel) == colour || Difference(ToneOf(ToColour(pixel)), ToneOf(colour)) < alike;
  return isUsual ? Look::Usual : Look::Strange;
}

Grid<Look> CompareWithRooms(const Layout& layout, const Drawing& art)
{
  const AreaMap& owners = layout.owners;
  const auto& flat = art.DrawFlat(owners.width * finePerPixel, owners.height * finePerPixel);
  Grid<Look> looks(owners.width, owners.height, Look::Between);
  // Most pixels look like the one before.
  std::uint32_t lastPixel = Drawing::outline;
  std::uint16_t lastRoom = noArea;
  Look look = Look::Between;
  for (int y = 0; y < owners.height; y++)
    for (int x = 0; x < owners.width; x++) {
      const std::uint32_t pixel = flat.At(x * finePerPixel, y * finePerPixel);
      const std::uint16_t room = owners.At(x, y);
      if (pixel != lastPixel || room != lastRoom)
        look = Compare(pixel, room, layout);
      lastPixel = pixel;
      lastRoom = room;
      if (look != Look::Strange || layout.lines.At(x, y) < 128)
        looks.At(x, y) = look;
    }
  return looks;
}

struct Sliver {
  std::vector<std::pair<int, int>> pixels;
  std::array<int, 3> sum{};  // of the colours around it
  int count = 0;
};

}  // namespace

void CoverSlivers(engine::Pixels& paint, const Layout& layout, const Drawing& art)
{
  const AreaMap& owners = layout.owners;
  const Grid<Look> looks = CompareWithRooms(layout, art);
  Grid<std::uint32_t> strange(owners.width, owners.height);
  for (int y = 0; y < owners.height; y++)
    for (int x = 0; x < owners.width; x++)
      strange.At(x, y) = looks.At(x, y) == Look::Strange ? owners.At(x, y) : noArea;
  const Areas areas = FindAreas(strange, noArea);

  std::vector<Sliver> slivers(areas.list.size());
  for (int y = 0; y < owners.height; y++)
    for (int x = 0; x < owners.width; x++) {
      const std::uint16_t area = areas.map.At(x, y);
      if (area == noArea || areas.list[area].size < smallest)
        continue;
      Sliver& sliver = slivers[area];
      for (int dy = -around; dy <= around; dy++)
        for (int dx = -around; dx <= around; dx++) {
          const int px = x + dx, py = y + dy;
          if (!owners.Contains(px, py) || owners.At(px, py) != owners.At(x, y))
            continue;
          const bool isUsual = looks.At(px, py) == Look::Usual;
          if (!isUsual && dx * dx + dy * dy <= edge * edge)
            sliver.pixels.emplace_back(px, py);
          if (isUsual && std::max(std::abs(dx), std::abs(dy)) > near) {
            for (int channel = 0; channel < 3; channel++)
              sliver.sum[channel] += paint.At(px, py)[channel];
            sliver.count++;
          }
        }
    }
  for (const Sliver& sliver : slivers)
    for (const auto& [x, y] : sliver.pixels)
      for (int channel = 0; channel < 3 && sliver.count > 0; channel++)
        paint.At(x, y)[channel] = std::uint8_t(sliver.sum[channel] / sliver.count);
}

}  // namespace pictures
