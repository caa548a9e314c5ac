#pragma once

#include <atomic>
#include <optional>
#include <vector>

#include "engine/pictures/Pixels.h"
#include "paint/GridCoreData.h"
#include "paint/Room.h"

// What the pixels of a picture say of its rooms, where no file does.
namespace vessa {

namespace PaintColorUtil {

bool IsSameRGB(Color32 color1, Color32 color2, int diff);  // each channel within the difference

}  // namespace PaintColorUtil

// The colour that most pixels of a room have.
class RoomColorCalculator {
public:
  void AddColor(Color32 color);
  std::optional<Color32> TryCalcColor() const;  // nothing: no pixel was added

private:
  struct ColorGroup {
    Color32 baseColor;
    std::int64_t r = 0, g = 0, b = 0;  // summed
    std::int64_t count = 0;
  };
  std::vector<ColorGroup> m_colorGroupList;
};

// Pixels beside a line are mixed with it, and don't count. One that is white or transparent tells that nobody
// paints this room.
void CalcRoomColorAndValid(Room& room, const Pixels& colors, const GridCoreData& grid);

// The middle of the largest square in each room, for its number. Rooms know their pixels by now, and these
// their rooms.
void CalcCenters(const std::vector<RoomPtr>& rooms, const GridCoreData& grid, const std::atomic<bool>& stop);

}  // namespace vessa
