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
    if (repair == mostRepairs) {
      FillSmallRooms(layout.rooms, layout.partition, layout.lines);
      break;
    }
    if (!RemoveSmallRooms(layout.rooms, layout.partition))
      break;
  }
  layout.owners = ShareOutLines(layout.rooms);
  return layout;
}

Neighbours FindNeighbours(const AreaMap& owners)
{
  Neighbours neighbours;
  for (int y = 0; y + 1 < owners.height; y++) {
    const std::uint16_t *row = owners.Row(y), *above = owners.Row(y + 1);
    for (int x = 0; x + 1 < owners.width; x++)
      for (const std::uint16_t other : {row[x + 1], above[x]})
        if (other != row[x])
          neighbours[std::minmax(row[x], other)]++;
  }
  return neighbours;
}

}  // namespace pictures
