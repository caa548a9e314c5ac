#pragma once

#include <map>

#include "pictures/Rooms.h"

namespace pictures {

// The rooms and lines of a picture, found in the same way as the game finds them.
struct Layout {
  Partition partition;
  LineMap lines;
  Rooms rooms;
  AreaMap owners;  // the room that owns each pixel; pixels below the lines belong to the nearest room

  const Part& PartOf(std::uint16_t room) const { return partition.parts[rooms.list[room].part]; }
  bool IsPainted(std::uint16_t room) const { return room != noArea && PartOf(room).colour.a > 0; }
  bool IsInset(std::uint16_t room) const { return PartOf(room).kind == Part::Kind::Inset; }
};

// Draws the lines, finds the rooms between them and changes the partition until all rooms are large enough.
// Pixels whose line strength is below `solid` don't separate rooms.
Layout LayOut(Partition partition, int solid = 255);

// The number of touching pixels for each pair of neighbouring rooms. The lower room number is first.
using Neighbours = std::map<std::pair<std::uint16_t, std::uint16_t>, int>;
Neighbours FindNeighbours(const AreaMap& owners);

}  // namespace pictures
