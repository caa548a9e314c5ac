#include "paint/RoomSets.h"

namespace vessa {

RoomSets::RoomSets(std::vector<std::vector<int>> sets) : m_all(std::move(sets)), m_remaining(m_all) {}

std::vector<int> RoomSets::Paint(int roomID)
{
  std::vector<int> complete;
  for (int i = 0; i < int(m_remaining.size()); ++i) {
    if (std::erase(m_remaining[i], roomID) > 0 && m_remaining[i].empty())
      complete.push_back(i);
  }
  return complete;
}

void RoomSets::Reset()
{
  m_remaining = m_all;
}

}  // namespace vessa
