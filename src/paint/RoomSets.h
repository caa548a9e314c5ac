#pragma once

#include <vector>

#include "framework/Engine.h"

namespace vessa {

// Tracks which of several sets of rooms (regions of the picture) are completely painted. A room can belong to
// several sets.
class RoomSets {
public:
  explicit RoomSets(std::vector<std::vector<int>> sets = {});

  // Returns the indexes of the sets that this room completes. A set is returned only once, an empty set
  // never.
  std::vector<int> Paint(int roomID);
  void Reset();  // marks all rooms as unpainted

private:
  const std::vector<std::vector<int>> m_all;
  std::vector<std::vector<int>> m_remaining;
};

}  // namespace vessa
