#include "pictures/Division.h"

#include <algorithm>

#include "pictures/Distances.h"

namespace pictures {

// Black shapes up to this radius (in pixels of the picture), such as eyes, become part of the lines.
constexpr int widestLineRadius = 34;
constexpr int smallestStroke = 450;  // in pixels of the partition; smaller black shapes don't become lines
// Areas with a smaller radius aren't real shapes, but remains where shapes overlap.
constexpr int smallestInsetRadius = 6;

// Reduces the partition to one cell per pixel of the picture.
static AreaMap Shrink(const AreaMap& map)
{
  AreaMap small(map.width / finePerPixel, map.height / finePerPixel);
  for (int y = 0; y < small.height; y++) {
    const std::uint16_t* from = map.Row(y * finePerPixel);
    std::uint16_t* to = small.Row(y);
    for (int x = 0; x < small.width; x++)
      to[x] = from[x * finePerPixel];
  }
  return small;
}

// Returns the squared radius of the largest free circle in each part. Radii above widestLineRadius aren't
// measured exactly.
static std::vector<int> SquaredRadii(const AreaMap& map, std::size_t parts)
{
  const AreaMap small = Shrink(map);
  const auto distances = SquaredDistances(MarkBorders(small), widestLineRadius, Outside::Free);
  std::vector<int> radii(parts);
  for (std::size_t i = 0; i < small.cells.size(); i++) {
    int& radius = radii[small.cells[i]];
    if (distances.cells[i] > radius)
      radius = distances.cells[i];
  }
  return radii;
}

// Returns the neighbour of each part that has only one, and noArea for all others.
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

constexpr int narrowRadius = int(finePerPixel * (lineWidth + 2.5f) / 2);

// Finds the places in each part that are too narrow for a circle of narrowRadius.
static AreaFinder FindNarrowPlaces(const AreaMap& map)
{
  constexpr int radius = narrowRadius, reach = radius + 2;
  Grid<std::uint8_t> widePlaces(map.width, map.height);
  ForEachNearRow(MarkBorders(map), reach, [&](int y, const std::uint8_t* fromBorder) {
    std::transform(fromBorder, fromBorder + map.width, widePlaces.Row(y),
                   [](std::uint8_t distance) { return distance > radius * radius; });
  });
  AreaFinder finder(map.width, noArea);
  std::vector<std::uint16_t> narrow(map.width);
  ForEachNearRow(widePlaces, reach, [&](int y, const std::uint8_t* fromWidePlaces) {
    std::transform(fromWidePlaces, fromWidePlaces + map.width, map.Row(y), narrow.begin(),
                   [](std::uint8_t distance, std::uint16_t part) {
                     return distance > (radius + 1) * (radius + 1) ? part : noArea;
                   });
    finder.AddRow(narrow.data());
  });
  return finder;
}

// Removes strips of a part that are as narrow as a line. Their two borders would merge into one thick line,
// so the middle of the strip becomes the border instead. Corners are narrow as well, but too short to count.
static void CloseNarrowStrips(Partition& partition)
{
  constexpr int smallestStrip = 6 * narrowRadius * narrowRadius;
  AreaMap& map = partition.map;
  struct Run {
    std::uint16_t strip;
    int y, begin, end;
  };
  std::vector<Run> runs;
  const std::vector<Area> strips =
      FindNarrowPlaces(map).List([&](std::uint16_t strip, int y, int begin, int end) {
        runs.push_back({strip, y, begin, end});
      });
  std::vector<std::uint16_t> pieces(strips.size());
  for (std::size_t i = 1; i < pieces.size(); i++) {
    const Area& strip = strips[i];
    const std::uint16_t part = map.At(strip.x, strip.y);
    if (strip.size < smallestStrip || partition.parts[part].kind != Part::Kind::Room)
      continue;
    pieces[i] = std::uint16_t(partition.parts.size());
    partition.parts.push_back({partition.parts[part].colour, Part::Kind::Gone, part});
  }
  for (const Run& run : runs)
    if (const std::uint16_t piece = pieces[run.strip])
      std::fill(map.Row(run.y) + run.begin, map.Row(run.y) + run.end, piece);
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
