#include "paint/Room.h"

namespace vessa {

RoomBounds RoomBounds::Of(PixelRun run, int width)
{
  const int row = run.index / width, column = run.index % width;
  return {column, column + run.size - 1, row, row};
}

void RoomBounds::Encapsulate(const RoomBounds& other)
{
  left = std::min(left, other.left);
  right = std::max(right, other.right);
  down = std::min(down, other.down);
  up = std::max(up, other.up);
}

void Room::AddSubColorRoom(RoomPtr room)
{
  room->parentRoomID = roomID;
  subRooms.push_back(std::move(room));
}

void RoomGroup::SetNumber(int number)
{
  groupID = number;
  for (const RoomPtr& room : rooms)
    room->groupID = number;
}

int RoomGroup::CalcTotalGridCount() const
{
  int count = 0;
  for (const RoomPtr& room : rooms)
    count += room->gridCount;
  return count;
}

int RoomGroup::CalcAverageGridCount() const
{
  return rooms.empty() ? 0 : CalcTotalGridCount() / int(rooms.size());
}

}  // namespace vessa
