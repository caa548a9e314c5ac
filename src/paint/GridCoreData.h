#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "framework/Engine.h"

namespace vessa {

// What each pixel of the open picture is. Worker threads that still need it hold it by its pointer.
struct GridCoreData {
  static constexpr std::uint16_t noRoom = 0xffff;

  int width = 0, height = 0;
  std::vector<std::uint8_t> lineFactors;  // strength of the lines, 0 to 255
  std::vector<std::uint16_t> roomIDs;

  int GetLength() const { return width * height; }
  int GetGX(int index) const { return index % width; }
  int GetGY(int index) const { return index / width; }
  int GetGridIndex(int gx, int gy) const { return gx + gy * width; }
  bool Contains(int gx, int gy) const { return gx >= 0 && gy >= 0 && gx < width && gy < height; }
  int GetRoomID(int gx, int gy) const { return Contains(gx, gy) ? roomIDs[GetGridIndex(gx, gy)] : noRoom; }

  // One picture is open at a time: the next one waits until the last one's grid is given up.
  static std::shared_ptr<GridCoreData> current;
  static void GiveUp(const std::shared_ptr<GridCoreData>& grid)  // that of another picture stays
  {
    if (grid && grid == current)
      current = nullptr;
  }
};

}  // namespace vessa
