#include "paint/ImageRooms.h"

#include <algorithm>
#include <cstdlib>

namespace vessa {

bool PaintColorUtil::IsSameRGB(Color32 color1, Color32 color2, int diff)
{
  return std::abs(color1.r - color2.r) <= diff && std::abs(color1.g - color2.g) <= diff &&
         std::abs(color1.b - color2.b) <= diff;
}

static constexpr int sameColor = 2;

void RoomColorCalculator::AddColor(Color32 color)
{
  const auto isAlike = [&](const ColorGroup& group) {
    return PaintColorUtil::IsSameRGB(group.baseColor, color, sameColor);
  };
  auto group = std::ranges::find_if(m_colorGroupList, isAlike);
  if (group == m_colorGroupList.end())
    group = m_colorGroupList.insert(group, {.baseColor = color});
  group->r += color.r;
  group->g += color.g;
  group->b += color.b;
  ++group->count;
}

std::optional<Color32> RoomColorCalculator::TryCalcColor() const
{
  const auto most = std::ranges::max_element(m_colorGroupList, {}, &ColorGroup::count);
  if (most == m_colorGroupList.end())
    return std::nullopt;
  return Color32(std::uint8_t(most->r / most->count), std::uint8_t(most->g / most->count),
                 std::uint8_t(most->b / most->count));
}

void CalcRoomColorAndValid(Room& room, const Pixels& colors, const GridCoreData& grid)
{
  const auto* const pixels = reinterpret_cast<const Color32*>(colors.bytes.data());
  RoomColorCalculator calculator;
  room.ForEachRun(false, [&](PixelRun run) {
    for (int i = run.index; i < run.index + run.size; ++i) {
      if (grid.lineFactors[i] == 0)
        calculator.AddColor(pixels[i]);
      if (pixels[i].a == 0 || PaintColorUtil::IsSameRGB(pixels[i], {255, 255, 255}, sameColor))
        room.isNotPaintColor = true;
    }
  });
  const std::optional<Color32> color = calculator.TryCalcColor();
  room.isValid = color.has_value();
  room.color = color.value_or(Color32(0, 0, 0));
}

// Returns for each pixel how many steps a square around it can grow inside its room, plus 1. Lines and pixels
// without a room get 0. A pixel's square is at most one step larger than its neighbours', so two passes find
// all sizes.
static std::vector<std::uint16_t> MeasureSquares(const GridCoreData& grid, const std::atomic<bool>& stop)
{
  constexpr int clear = 9;  // lines up to this strength are ignored
  std::vector<std::uint16_t> sizes(grid.GetLength());
  const auto isIn = [&](int x, int y, int room) {
    return grid.GetRoomID(x, y) == room && grid.lineFactors[grid.GetGridIndex(x, y)] <= clear;
  };
  // Returns the size of a pixel's square, from the neighbours that are already measured. side: 1 in the first
  // pass, -1 in the second.
  const auto measure = [&](int x, int y, int side) {
    const int room = grid.GetRoomID(x, y);
    int least = 0xfffe;
    for (const auto& [dx, dy] : {std::pair{-1, 0}, {-1, -1}, {0, -1}, {1, -1}}) {
      const int nx = x + dx * side, ny = y + dy * side;
      least = std::min(least, isIn(nx, ny, room) ? int(sizes[grid.GetGridIndex(nx, ny)]) : 0);
    }
    return std::uint16_t(least + 1);
  };
  for (int y = 0; y < grid.height && !stop; ++y) {
    for (int x = 0; x < grid.width; ++x) {
      if (grid.GetRoomID(x, y) != GridCoreData::noRoom && isIn(x, y, grid.GetRoomID(x, y)))
        sizes[grid.GetGridIndex(x, y)] = measure(x, y, 1);
    }
  }
  for (int y = grid.height - 1; y >= 0 && !stop; --y) {
    for (int x = grid.width - 1; x >= 0; --x) {
      std::uint16_t& size = sizes[grid.GetGridIndex(x, y)];
      if (size > 0)
        size = std::min(size, measure(x, y, -1));
    }
  }
  return sizes;
}

void CalcCenters(const std::vector<RoomPtr>& rooms, const GridCoreData& grid, const std::atomic<bool>& stop)
{
  const std::vector<std::uint16_t> sizes = MeasureSquares(grid, stop);
  for (const RoomPtr& room : rooms) {
    room->centerGrid = room->runs[0].index;
    room->ForEachRun(false, [&](PixelRun run) {
      const auto first = sizes.begin() + run.index;
      const int largest = int(std::max_element(first, first + run.size) - sizes.begin());
      if (sizes[largest] > sizes[room->centerGrid])
        room->centerGrid = largest;
    });
    room->centerGridRadius = std::max(sizes[room->centerGrid] - 1, 0);
  }
}

}  // namespace vessa
