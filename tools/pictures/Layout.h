#pragma once

#include <map>

#include "pictures/Rooms.h"

namespace pictures {

// A picture as the game will find it.
struct Layout {
  Partition partition;
  LineMap lines;
  Rooms rooms;
  AreaMap owners;  // the rooms, which also share out what lies below the lines

  const Part& PartOf(std::uint16_t room) const { return partition.parts[rooms.list[room].part]; }
  bool IsPainted(std::uint16_t room) const { return room != noArea && PartOf(room).colour.a > 0; }
  bool IsInset(std::uint16_t room) const { return PartOf(room).kind == Part::Kind::Inset; }
};

// Draws the lines, finds the rooms between them and mends the partition until all are large enough. Lines
// have at least the strength `solid`.
Layout LayOut(Partition partition, int solid = 255);

// How many pixels each pair of neighbouring rooms has in common; the lower number comes first.
using Neighbours = std::map<std::pair<std::uint16_t, std::uint16_t>, int>;
Neighbours FindNeighbours(const AreaMap& owners);

}  // namespace pictures
