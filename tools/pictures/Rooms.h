#pragma once

#include "pictures/Lines.h"

namespace pictures {

// A closed region of the picture, which the game finds by filling from the seed up to the lines.
struct Room {
  int x = 0, y = 0;  // the seed, in a wide place near the room's centre
  int radius = 0;    // radius of the free circle around the seed
  int size = 0;      // number of pixels
  std::uint16_t part = noArea;
};

struct Rooms {
  AreaMap map;
  std::vector<Room> list;  // by number in the map; the first one is a placeholder for "no room"
};

// Finds all rooms between the lines. Pixels with a strength of at least `solid` count as line.
Rooms FindRooms(const LineMap& lines, int solid, const Partition& partition);

// Removes rooms that are too small to touch from the partition. In a piece of a jigsaw, they become insets
// instead. Returns false if there were none.
bool RemoveSmallRooms(const Rooms& rooms, Partition& partition);
// Turns rooms that are still too small into solid line. Used as the last resort, if removing small rooms
// keeps creating new ones.
void FillSmallRooms(Rooms& rooms, const Partition& partition, LineMap& lines);

}  // namespace pictures
