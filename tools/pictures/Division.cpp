#include "pictures/Division.h"

#include <algorithm>

#include "pictures/Distances.h"

namespace pictures {

// Black shapes up to this radius, such as eyes, belong to the line drawing.
constexpr int widestLineRadius = 34;
constexpr int smallestStroke = 450;  // pixels of the partition
// What is smaller is no shape, but left over where shapes cross.
constexpr int smallestInsetRadius = 6;

// The radius of the largest free circle in each part, as far as it matters here.
static std::vector<int> SquaredRadii(const AreaMap& map, std::size_t parts)
{
  const auto distances = SquaredDistances(MarkBorders(map, finePerPixel), widestLineRadius, Outside::Free);
  std::vector<int> radii(parts);
  for (int y = 0; y < distances.height; y++)
    for (int x = 0; x < distances.width; x++) {
      int& radius = radii[map.At(x * finePerPixel, y * finePerPixel)];
      radius = std::max<int>(radius, distances.At(x, y));
    }
  return radii;
}

// For each part its neighbour, if it has only one.
static std::vector<std::uint16_t> OnlyNeighbours(const AreaMap& map, std::size_t parts)
{
  constexpr std::uint16_t several = 0xFFFF;
  std::vector<std::uint16_t> neighbours(parts);
  const auto meet = [&](std::uint16_t part, std::uint16_t other) {
    std::uint16_t& known = neighbours[part];
    known = known == noArea || known == other ? other : several;
  };
  ForEachBorder(map, [&](std::uint16_t one, std::uint16_t other) {
    meet(one, other);
    meet(other, one);
  });
  std::replace(neighbours.begin(), neighbours.end(), several, noArea);
  return neighbours;
}

// Where a part runs between two others in a strip as narrow as a line, both its borders would make one thick
// line. The middle of the strip becomes the border instead. Corners are narrow too, but short.
static void CloseNarrowStrips(Partition& partition)
{
  constexpr int radius = int(finePerPixel * (lineWidth + 2.5f) / 2), reach = radius + 2;
  constexpr int smallestStrip = 6 * radius * radius;
  AreaMap& map = partition.map;
  Grid<std::uint8_t> marks = MarkBorders(map);
  const auto fromBorder = SquaredDistances(marks, reach, Outside::Free);
  std::ranges::transform(fromBorder.cells, marks.cells.begin(),
                         [](std::int16_t distance) { return distance > radius * radius; });
  const auto fromWidePlaces = SquaredDistances(marks, reach, Outside::Free);
  Grid<std::uint32_t> narrow(map.width, map.height);
  for (std::size_t i = 0; i < marks.cells.size(); i++)
    narrow.cells[i] = fromWidePlaces.cells[i] > (radius + 1) * (radius + 1) ? map.cells[i] : 0;

  const Areas strips = FindAreas(narrow, 0);
  std::vector<std::uint16_t> pieces(strips.list.size());
  for (std::size_t i = 1; i < pieces.size(); i++) {
    const Area& strip = strips.list[i];
    const std::uint16_t part = map.At(strip.x, strip.y);
    if (strip.size < smallestStrip || partition.parts[part].kind != Part::Kind::Room)
      continue;
    pieces[i] = std::uint16_t(partition.parts.size());
    partition.parts.push_back({partition.parts[part].colour, Part::Kind::Gone, part});
  }
  for (std::size_t i = 0; i < map.cells.size(); i++)
    if (const std::uint16_t piece = pieces[strips.map.cells[i]])
      map.cells[i] = piece;
  partition.SpreadOverGone();
}

static Part::Kind JudgePart(const Part& part, int squaredRadius, int size)
{
  constexpr float roomRadius = smallestRadius + 1 + lineWidth / 2;
  const bool isBlack = part.colour.a > 0 && IsNearBlack(part.colour);
  if (isBlack && squaredRadius < widestLineRadius * widestLineRadius && size > smallestStroke)
    return Part::Kind::Line;
  return squaredRadius < roomRadius * roomRadius ? Part::Kind::Gone : Part::Kind::Room;
}

static Partition ReadParts(const Drawing& drawing, int width, int height, std::vector<Area>& areas)
{
  const auto& colours = drawing.DrawFlat(width * finePerPixel, height * finePerPixel);
  Areas found = FindAreas(colours, Drawing::outline);
  Partition partition{std::move(found.map), std::vector<Part>(found.list.size())};
  partition.parts[noArea].kind = Part::Kind::Gone;
  for (std::size_t i = 1; i < found.list.size(); i++)
    partition.parts[i].colour = ToColour(colours.At(found.list[i].x, found.list[i].y));
  partition.GiveAwayGone();
  areas = std::move(found.list);
  return partition;
}

Partition DividePicture(const Drawing& drawing, int width, int height, bool hasInsets,
                        std::vector<LostShape>& lost)
{
  std::vector<Area> areas;
  Partition partition = ReadParts(drawing, width, height, areas);
  auto& parts = partition.parts;
  const std::vector<int> radii = SquaredRadii(partition.map, parts.size());
  for (std::size_t i = 1; i < parts.size(); i++)
    parts[i].kind = JudgePart(parts[i], radii[i], areas[i].size);

  const std::vector<std::uint16_t> neighbours = OnlyNeighbours(partition.map, parts.size());
  const auto canBeAround = [](const Part& part) {
    return part.kind == Part::Kind::Room && part.colour.a > 0;
  };
  for (std::size_t i = 1; i < parts.size(); i++) {
    if (parts[i].kind != Part::Kind::Gone || radii[i] < smallestInsetRadius * smallestInsetRadius)
      continue;
    if (hasInsets && parts[i].colour.a > 0 && canBeAround(parts[neighbours[i]]))
      parts[i].kind = Part::Kind::Inset;
    else
      lost.push_back({areas[i].x / finePerPixel, areas[i].y / finePerPixel});
  }
  partition.GiveAwayGone();
  CloseNarrowStrips(partition);
  return partition;
}

}  // namespace pictures
