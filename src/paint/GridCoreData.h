#pragma once

#include <cstdint>
#include <vector>

#include "framework/Engine.h"

namespace vessa {

// Line strength and room of each pixel of a picture.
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
};

}  // namespace vessa
