#pragma once

#include <vector>

#include "framework/Engine.h"

namespace vessa {

// Which of several sets of rooms are complete? A room can belong to more than one.
class RoomSets {
public:
  explicit RoomSets(std::vector<std::vector<int>> sets = {});

  // The sets that become complete with this room. Each does so once, an empty one never.
  std::vector<int> Paint(int roomID);
  void Reset();  // all wait for all of their rooms again

private:
  const std::vector<std::vector<int>> m_all;
  std::vector<std::vector<int>> m_remaining;
};

}  // namespace vessa
