#include "pictures/Lines.h"

#include <algorithm>
#include <cmath>

#include "pictures/Distances.h"

namespace pictures {

static Grid<std::uint8_t> MarkLines(const Partition& partition)
{
  const AreaMap& map = partition.map;
  Grid<std::uint8_t> marks = MarkBorders(map);

  // Painted art that touches the edge of the picture ends in a line there.
  constexpr int inset = int(lineWidth * finePerPixel / 2);
  const auto closeAt = [&](int x, int y) { marks.At(x, y) |= partition.parts[map.At(x, y)].colour.a > 0; };
  for (int x = 0; x < map.width; x++) {
    closeAt(x, inset);
    closeAt(x, map.height - 1 - inset);
  }
  for (int y = 0; y < map.height; y++) {
    closeAt(inset, y);
    closeAt(map.width - 1 - inset, y);
  }
  return marks;
}

// How much of each fine pixel is covered by a line, 0 to 255.
static Grid<std::uint8_t> CoverWithLines(const Partition& partition)
{
  constexpr float halfWidth = lineWidth * finePerPixel / 2;
  constexpr int reach = int(halfWidth + 1);
  const auto distances = SquaredDistances(MarkLines(partition), reach, Outside::Free);
  std::vector<std::uint8_t> coverAt(2 * (reach + 1) * (reach + 1) + 1);
  for (std::size_t i = 0; i < coverAt.size(); i++)
    coverAt[i] =
        std::uint8_t(std::lround(255 * std::clamp(halfWidth + 0.5f - std::sqrt(float(i)), 0.f, 1.f)));

  std::vector<std::uint8_t> solid(partition.parts.size());
  for (std::size_t i = 0; i < solid.size(); i++)
    solid[i] =
        partition.parts[i].kind == Part::Kind::Room || partition.parts[i].kind == Part::Kind::Inset ? 0 : 255;

  Grid<std::uint8_t> cover(distances.width, distances.height);
  std::ranges::transform(distances.cells, partition.map.cells, cover.cells.begin(),
                         [coverAt = coverAt.data(), solid = solid.data()](std::int16_t distance, std::uint16_t part) {
                           return std::uint8_t(coverAt[distance] | solid[part]);
                         });
  return cover;
}

// A little contrast after smoothing gives the lines a solid core, without which paint would leak, and a sharp
// edge.
static std::uint8_t Sharpen(int sum)
{
  const float strength = (sum / (64 * 255.f) - 0.5f) * 1.25f + 0.5f;
  return std::uint8_t(lineStep * std::clamp(int(std::lround(strength * 15)), 0, strength < 1 ? 14 : 15));
}

LineMap DrawLines(const Partition& partition)
{
  static_assert(finePerPixel == 2);
  const Grid<std::uint8_t> cover = CoverWithLines(partition);
  const int width = cover.width / 2, height = cover.height / 2;

  // Weights 1, 3, 3, 1 in both directions.
  Grid<std::uint16_t> narrow(width, cover.height);
  for (int y = 0; y < cover.height; y++) {
    const std::uint8_t* row = cover.Row(y);
    for (int x = 0; x < width; x++) {
      const int before = row[std::max(2 * x - 1, 0)], after = row[std::min(2 * x + 2, cover.width - 1)];
      narrow.At(x, y) = std::uint16_t(before + 3 * (row[2 * x] + row[2 * x + 1]) + after);
    }
  }
  std::vector<std::uint8_t> sharpened(64 * 255 + 1);
  for (std::size_t i = 0; i < sharpened.size(); i++)
    sharpened[i] = Sharpen(int(i));
  LineMap lines(width, height);
  for (int y = 0; y < height; y++) {
    const std::uint16_t* rows[] = {narrow.Row(std::max(2 * y - 1, 0)), narrow.Row(2 * y),
                                   narrow.Row(2 * y + 1), narrow.Row(std::min(2 * y + 2, cover.height - 1))};
    for (int x = 0; x < width; x++)
      lines.At(x, y) = sharpened[rows[0][x] + 3 * (rows[1][x] + rows[2][x]) + rows[3][x]];
  }
  return lines;
}

}  // namespace pictures
