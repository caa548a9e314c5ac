/*
 * Draws lines around the parts of a partition and searches for the rooms between them, repeating
 * this while small rooms are removed, up to a limit. The line pixels are then shared out among the
 * rooms.
 */
#include "pictures/Layout.h"

#include <algorithm>

namespace pictures {

static AreaMap ShareOutLines(const Rooms& rooms)
{
  Partition partition{rooms.map, std::vector<Part>(rooms.list.size())};
  partition.parts[noArea].kind = Part::Kind::Gone;
  partition.GiveAwayGone();
  return std::move(partition.map);
}

Layout LayOut(Partition partition, int solid)
{
  constexpr int mostRepairs = 4;
  Layout layout{std::move(partition)};
  for (int repair = 0;; repair++) {
    layout.lines = DrawLines(layout.partition);
    layout.rooms = FindRooms(layout.lines, solid, layout.partition);
    // After four repairs, the last round just draws and searches, so that lines and rooms match
    // the repaired partition.
    if (repair == mostRepairs || !RemoveSmallRooms(layout.rooms, layout.partition))
      break;
  }
  FillSmallRooms(layout.rooms, layout.partition, layout.lines);
  layout.owners = ShareOutLines(layout.rooms);
  return layout;
}

Neighbours FindNeighbours(const AreaMap& owners)
{
  Neighbours neighbours;
  ForEachBorder(owners,
                [&](std::uint16_t one, std::uint16_t other) { neighbours[std::minmax(one, other)]++; });
  return neighbours;
}

}  // namespace pictures
