/*
 * Builds an artificial picture from a few numbers. Pavement scatters the stones, MakeTestPicture
 * gives each cell of the area map the part of its nearest stone, and AddDots then writes small
 * inset parts over that map before MakePicture turns the partition into the result. Room i is part
 * i + 1, and the dots take the indices after the rooms.
 */
#include "pictures/TestPicture.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace pictures {

namespace {

struct Point {
  float x, y;
};

// Divides the picture like a pavement: stones lie in slightly irregular rows, and each pixel belongs to the
// nearest stone.
class Pavement {
public:
  Pavement(const TestPicture& wanted, int width, int height) : m_width(width), m_height(height)
  {
    // The proportions decide the number of rows: 12 rooms in a square give sqrt(12) = 3.46, hence
    // 3 rows.
    const int rows = std::max(1, int(std::lround(std::sqrt(double(wanted.rooms) * height / width))));
    std::mt19937 random(wanted.seed);
    // Moves a stone by at most 0.2 of its cell, so that it stays near the middle and FindStone can
    // limit its search to adjoining cells.
    const auto shift = [&] { return (random() % 1000 / 1000.f - 0.5f) * 0.4f; };
    for (int row = 0; row < rows; row++) {
      // The rounded quotients cancel out from row to row, so no room gets lost: 10 rooms in 3 rows
      // give 3, 3 and 4.
      const int count = wanted.rooms * (row + 1) / rows - wanted.rooms * row / rows;
      m_firsts.push_back(int(m_stones.size()));
      for (int i = 0; i < count; i++)
        m_stones.push_back({(i + 0.5f + shift()) * width / count, (row + 0.5f + shift()) * height / rows});
    }
    // This closing entry lets FindStone compute the length of the last row like that of the
    // others.
    m_firsts.push_back(int(m_stones.size()));
  }

  int FindStone(int x, int y) const
  {
    const int rows = int(m_firsts.size()) - 1, row = y * rows / m_height;
    int nearest = 0;
    float distance = 1e30f;
    // Compares at most nine stones, those in the cell of the pixel and around it. Rows may differ
    // in length, so the column is computed anew for each row.
    for (int i = std::max(row - 1, 0); i <= std::min(row + 1, rows - 1); i++) {
      const int first = m_firsts[i], count = m_firsts[i + 1] - first, column = x * count / m_width;
      for (int j = std::max(column - 1, 0); j <= std::min(column + 1, count - 1); j++) {
        const Point& stone = m_stones[first + j];
        const float squared = (stone.x - x) * (stone.x - x) + (stone.y - y) * (stone.y - y);
        if (squared < distance) {
          distance = squared;
          nearest = first + j;
        }
      }
    }
    return nearest;
  }

  const std::vector<Point>& GetStones() const { return m_stones; }

private:
  int m_width, m_height;
  std::vector<Point> m_stones;
  std::vector<int> m_firsts;  // index of the first stone in each row, and the number of all stones
};

// Returns a different colour for each number, however many there are.
Colour ColourNumber(int number, int count)
{
  const float hue = 6.f * number / count;
  // A channel is full up to 1 from its centre on the colour circle of length 6 and fades out at 2.
  // Number 1 of 4 has hue 1.5 and light 0.12, which gives 128, 229 and 27.
  const auto channel = [&](float centre) {
    const float distance = std::abs(std::remainder(hue - centre, 6.f));
    const float light = number % 6 * 0.12f;
    return std::uint8_t(255 * (light + (1 - light) * std::clamp(2 - distance, 0.f, 1.f)) * 0.9f);
  };
  return {channel(0), channel(2), channel(4)};
}

}  // namespace

static void AddDots(const Pavement& pavement, const TestPicture& wanted, Partition& partition)
{
  constexpr int radius = 6 * finePerPixel, distance = 16 * finePerPixel;
  const int stones = int(pavement.GetStones().size());
  for (int stone = wanted.blanks; stone < stones; stone++)
    for (int dot = 0; dot < wanted.dots; dot++) {
      // The index is taken before the part is added, and must fit into 16 bits like the entries of
      // the map.
      const std::uint16_t part = std::uint16_t(partition.parts.size());
      partition.parts.push_back({{60, 60, 90}, Part::Kind::Inset});
      const Point centre = pavement.GetStones()[stone];
      const float angle = 6.2832f * dot / wanted.dots;
      const int left = int(centre.x + distance * std::cos(angle)),
                bottom = int(centre.y + distance * std::sin(angle));
      for (int y = -radius; y <= radius; y++)
        for (int x = -radius; x <= radius; x++)
          if (x * x + y * y <= radius * radius && partition.map.Contains(left + x, bottom + y))
            partition.map.At(left + x, bottom + y) = part;
    }
}

Picture MakeTestPicture(const TestPicture& wanted, const Wishes& wishes)
{
  const int width = wanted.width * finePerPixel, height = wanted.height * finePerPixel;
  const Pavement pavement(wanted, width, height);
  Partition partition{AreaMap(width, height), std::vector<Part>(wanted.rooms + 1)};
  partition.parts[noArea].kind = Part::Kind::Gone;
  for (int i = 0; i < wanted.rooms; i++)
    partition.parts[i + 1].colour =
        i < wanted.blanks ? Colour{0, 0, 0, 0} : ColourNumber(i % wanted.colours, wanted.colours);
  for (int y = 0; y < height; y++)
    for (int x = 0; x < width; x++)
      partition.map.At(x, y) = std::uint16_t(pavement.FindStone(x, y) + 1);
  // Must follow the loop above, which writes the whole map and would erase the dots.
  AddDots(pavement, wanted, partition);
  return MakePicture(std::move(partition), wishes);
}

}  // namespace pictures
