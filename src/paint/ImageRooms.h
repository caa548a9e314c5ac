#pragma once

#include <atomic>
#include <optional>
#include <vector>

#include "engine/pictures/Pixels.h"
#include "paint/GridCoreData.h"
#include "paint/Room.h"

// Finds colours and centres of rooms from a picture's pixels, for pictures without a file that lists them.
namespace vessa {

namespace PaintColorUtil {

bool IsSameRGB(Color32 color1, Color32 color2, int diff);  // whether each channel differs by at most diff

}  // namespace PaintColorUtil

// Finds the most frequent colour of a room. Nearly equal colours count as one.
class RoomColorCalculator {
public:
  void AddColor(Color32 color);
  std::optional<Color32> TryCalcColor() const;  // nullopt if no pixel was added

private:
  struct ColorGroup {
    Color32 baseColor;
    std::int64_t r = 0, g = 0, b = 0;  // sums over the pixels of this colour
    std::int64_t count = 0;
  };
  std::vector<ColorGroup> m_colorGroupList;
};

// Sets the room's colour from its pixels, except those on a line, which are mixed with the line's colour. A
// white or transparent pixel marks the room as not paintable.
void CalcRoomColorAndValid(Room& room, const Pixels& colors, const GridCoreData& grid);

// Finds the place for each room's number: the middle of the largest square that fits into the room. Needs the
// runs of all rooms and grid.roomIDs.
void CalcCenters(const std::vector<RoomPtr>& rooms, const GridCoreData& grid, const std::atomic<bool>& stop);

}  // namespace vessa
