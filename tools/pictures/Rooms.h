#pragma once

#include "pictures/Lines.h"

namespace pictures {

// A closed region as the game will find it, by filling from the seed up to the lines.
struct Room {
  int x = 0, y = 0;  // the seed, in the middle of the widest place
  int radius = 0;    // of the free circle around it
  int size = 0;      // pixels
  std::uint16_t part = noArea;
};

struct Rooms {
  AreaMap map;
  std::vector<Room> list;  // by number in the map; the first one stands for "none"
};

// Pixels of at least the strength `solid` are line.
Rooms FindRooms(const LineMap& lines, int solid, const Partition& partition);

// Takes rooms that nobody could hit out of the partition, or makes them insets. False: there was none.
bool RemoveSmallRooms(const Rooms& rooms, Partition& partition);
// The last resort, for those that are left or come up again and again: they become line.
void FillSmallRooms(Rooms& rooms, const Partition& partition, LineMap& lines);

}  // namespace pictures
