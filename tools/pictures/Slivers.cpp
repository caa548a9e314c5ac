#include "pictures/Slivers.h"

#include <algorithm>
#include <array>

#include "pictures/Distances.h"
#include "pictures/Partition.h"

namespace pictures {

namespace {

// How the drawing's colour in a pixel compares with the colour of the pixel's room.
enum class Look : std::uint8_t {
  Usual,    // same colour as the room
  Spilled,  // part of a shape that has a room of its own elsewhere
  Detail,   // a shape without a room of its own
  Between,  // edge of a shape, or a line
};

constexpr int smallest = 16;  // in pixels; smaller slivers aren't noticeable
// largest half width of a sliver in pixels; wider areas look like objects and are kept
constexpr int widest = 6;
constexpr int edge = 3;  // distance in pixels within which colours mix at the edges of shapes
// A sliver is painted in the average colour of its room, sampled more than "near" and at most "around" pixels
// away from each pixel of the sliver.
constexpr int near = 5, around = 9;

// Draws the art in flat colours, in the size of the picture.
Grid<std::uint32_t> DrawFlat(const Layout& layout, const Drawing& art)
{
  const int width = layout.owners.width, height = layout.owners.height;
  const auto& fine = art.DrawFlat(width * finePerPixel, height * finePerPixel);
  Grid<std::uint32_t> flat(width, height);
  for (int y = 0; y < height; y++)
    for (int x = 0; x < width; x++)
      flat.At(x, y) = fine.At(x * finePerPixel, y * finePerPixel);
  return flat;
}

Look Compare(std::uint32_t pixel, std::uint16_t room, const Layout& layout)
{
  if (pixel == Drawing::outline || IsNearBlack(ToColour(pixel)) || room == noArea)
    return Look::Between;
  constexpr float alike = 3;
  const Colour colour = layout.PartOf(room).colour;
  const bool isUsual =
      ToColour(pixel) == colour || Difference(ToneOf(ToColour(pixel)), ToneOf(colour)) < alike;
  return isUsual ? Look::Usual : Look::Detail;
}

Grid<Look> CompareWithRooms(const Layout& layout, const Drawing& art)
{
  const AreaMap& owners = layout.owners;
  const Grid<std::uint32_t> flat = DrawFlat(layout, art);
  Grid<Look> looks(owners.width, owners.height, Look::Between);
  // Compares only if something has changed, as most pixels equal the previous one.
  std::uint32_t lastPixel = Drawing::outline;
  std::uint16_t lastRoom = noArea;
  Look look = Look::Between;
  for (std::size_t i = 0; i < looks.cells.size(); i++) {
    const std::uint32_t pixel = flat.cells[i];
    const std::uint16_t room = owners.cells[i];
    if (pixel != lastPixel || room != lastRoom)
      look = Compare(pixel, room, layout);
    lastPixel = pixel;
    lastRoom = room;
    if (look != Look::Detail || layout.lines.cells[i] < 128)
      looks.cells[i] = look;
  }

  const Areas shapes = FindAreas(flat, Drawing::outline);
  std::vector<std::uint8_t> hasRoom(shapes.list.size());
  for (std::size_t i = 1; i < layout.rooms.list.size(); i++)
    if (const Room& room = layout.rooms.list[i]; looks.At(room.x, room.y) == Look::Usual)
      hasRoom[shapes.map.At(room.x, room.y)] = true;
  for (std::size_t i = 0; i < looks.cells.size(); i++)
    if (looks.cells[i] == Look::Detail && hasRoom[shapes.map.cells[i]])
      looks.cells[i] = Look::Spilled;
  return looks;
}

// A connected area of Look::Spilled. It is repainted if it is narrow.
struct Sliver {
  bool isNarrow = true;
  std::vector<std::pair<int, int>> pixels;
  std::array<int, 3> sum{};  // sum of the sampled room colours, for the average
  int count = 0;
};

}  // namespace

void CoverSlivers(engine::Pixels& paint, const Layout& layout, const Drawing& art)
{
  const AreaMap& owners = layout.owners;
  const Grid<Look> looks = CompareWithRooms(layout, art);
  AreaMap spilled = owners;
  for (std::size_t i = 0; i < looks.cells.size(); i++)
    if (looks.cells[i] != Look::Spilled)
      spilled.cells[i] = noArea;
  const Areas areas = FindAreas(spilled, noArea);

  std::vector<Sliver> slivers(areas.list.size());
  Grid<std::uint8_t> others(owners.width, owners.height);
  for (std::size_t i = 0; i < others.cells.size(); i++)
    others.cells[i] = spilled.cells[i] == noArea;
  ForEachNearRow(others, widest + 1, [&](int y, const std::uint8_t* distances) {
    for (int x = 0; x < others.width; x++)
      if (distances[x] > widest * widest)
        slivers[areas.map.At(x, y)].isNarrow = false;
  });
  for (int y = 0; y < owners.height; y++)
    for (int x = 0; x < owners.width; x++) {
      const std::uint16_t area = areas.map.At(x, y);
      Sliver& sliver = slivers[area];
      if (area == noArea || areas.list[area].size < smallest || !sliver.isNarrow)
        continue;
      for (int dy = -around; dy <= around; dy++)
        for (int dx = -around; dx <= around; dx++) {
          const int px = x + dx, py = y + dy;
          if (!owners.Contains(px, py) || owners.At(px, py) != owners.At(x, y))
            continue;
          const Look look = looks.At(px, py);
          if ((look == Look::Spilled || look == Look::Between) && dx * dx + dy * dy <= edge * edge)
            sliver.pixels.emplace_back(px, py);
          if (look == Look::Usual && std::max(std::abs(dx), std::abs(dy)) > near) {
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
