#include "pictures/Lines.h"

#include <algorithm>
#include <cmath>

#include "pictures/Distances.h"

namespace pictures {

static Grid<std::uint8_t> MarkLines(const Partition& partition)
{
  const AreaMap& map = partition.map;
  Grid<std::uint8_t> marks = MarkBorders(map);

  // Adds a line along the edge of the picture, except where the drawing is transparent.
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

// Returns how much of each pixel of the partition is covered by a line, from 0 to 255.
static Grid<std::uint8_t> CoverWithLines(const Partition& partition)
{
  constexpr float halfWidth = lineWidth * finePerPixel / 2;
  constexpr int reach = int(halfWidth + 1);
  std::vector<std::uint8_t> coverAt(256);
  for (std::size_t i = 0; i < coverAt.size(); i++)
    coverAt[i] =
        std::uint8_t(std::lround(255 * std::clamp(halfWidth + 0.5f - std::sqrt(float(i)), 0.f, 1.f)));

  std::vector<std::uint8_t> solid(partition.parts.size());
  for (std::size_t i = 0; i < solid.size(); i++)
    solid[i] =
        partition.parts[i].kind == Part::Kind::Room || partition.parts[i].kind == Part::Kind::Inset ? 0 : 255;

  const AreaMap& map = partition.map;
  Grid<std::uint8_t> cover(map.width, map.height);
  ForEachNearRow(MarkLines(partition), reach, [&](int y, const std::uint8_t* distances) {
    const std::uint16_t* parts = map.Row(y);
    std::uint8_t* row = cover.Row(y);
    constexpr int piece = 32;
    for (int begin = 0; begin < map.width; begin += piece) {
      const int end = std::min(begin + piece, map.width);
      std::uint8_t nearest = 255;
      for (int x = begin; x < end; x++)
        nearest = std::min(nearest, distances[x]);
      if (coverAt[nearest] == 0)  // no line is near, so the whole piece belongs to one part
        std::fill(row + begin, row + end, solid[parts[begin]]);
      else
        for (int x = begin; x < end; x++)
          row[x] = coverAt[distances[x]] | solid[parts[x]];
    }
  });
  return cover;
}

// Increases the contrast of the smoothed line. Its core becomes solid, so that paint can't leak through, and
// its edge becomes sharper.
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

  std::vector<std::uint8_t> sharpened(64 * 255 + 1);
  for (std::size_t i = 0; i < sharpened.size(); i++)
    sharpened[i] = Sharpen(int(i));
  LineMap lines(width, height);
  // Halves the size. Each pixel is the mean of 4 x 4 pixels with the weights 1, 3, 3, 1 in both directions.
  std::vector<std::uint16_t> padded(cover.width + 2), sums(width);
  for (int y = 0; y < height; y++) {
    const std::uint8_t *below = cover.Row(std::max(2 * y - 1, 0)), *one = cover.Row(2 * y),
                       *other = cover.Row(2 * y + 1),
                       *above = cover.Row(std::min(2 * y + 2, cover.height - 1));
    for (int x = 0; x < cover.width; x++)
      padded[x + 1] = std::uint16_t(below[x] + 3 * (one[x] + other[x]) + above[x]);
    padded.front() = padded[1];
    padded.back() = padded[cover.width];
    for (int x = 0; x < width; x++) {
      const std::uint16_t* four = &padded[2 * x];
      sums[x] = std::uint16_t(four[0] + 3 * (four[1] + four[2]) + four[3]);
    }
    std::ranges::transform(sums, lines.Row(y), [&](std::uint16_t sum) { return sharpened[sum]; });
  }
  return lines;
}

}  // namespace pictures
