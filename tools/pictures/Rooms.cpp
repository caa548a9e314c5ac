/*
 * Finds the rooms between the lines of a picture, gives each a seed and a radius, and gets rid of
 * rooms that are too small. FindRooms numbers the areas, and the number links a pixel in the map
 * to its entry in the list; 0 means no room. RemoveSmallRooms changes only the partition, so lines
 * and rooms must be made again from it afterwards. FillSmallRooms leaves the partition alone and
 * changes the lines and rooms themselves.
 */
#include "pictures/Rooms.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "pictures/Distances.h"

namespace pictures {

// Largest radius to search. Numbers don't grow further in wider rooms; there, the place nearest to the room's
// centre is used.
constexpr int widestSearch = 48;

// Marks the pixels of lines. Nearly invisible ones are ignored, as in the game.
static Grid<std::uint8_t> MarkLines(const LineMap& lines)
{
  Grid<std::uint8_t> marks(lines.width, lines.height);
  std::transform(lines.cells.begin(), lines.cells.end(), marks.cells.begin(),
                 [](std::uint8_t strength) { return strength > 9; });
  return marks;
}

// Returns the radius of the largest free circle around a pixel. Searches row by row, beginning at the pixel.
static int MeasureRadius(const Grid<std::uint8_t>& marks, int x, int y)
{
  // Squared distance to the nearest mark or edge found so far. The search ends when the next rows
  // are at least that far away.
  int squared = std::numeric_limits<int>::max();
  for (int step = 0; step * step < squared; step++)
    for (const int row : {y - step, y + step}) {
      // Rows outside the picture count as marked, like the columns beside it.
      if (row < 0 || row >= marks.height) {
        squared = std::min(squared, step * step);
        continue;
      }
      for (int side = 0; side * side + step * step < squared; side++)
        if (x - side < 0 || x + side >= marks.width || marks.At(x - side, row) || marks.At(x + side, row))
          squared = side * side + step * step;
    }
  // A nearest mark 10 pixels away leaves a radius of 9. If the pixel itself is marked, the result
  // is 0 instead of -1.
  return std::max(0, int(std::sqrt(float(squared))) - 1);
}

static void PlaceSeeds(const LineMap& lines, Rooms& rooms)
{
  const Grid<std::uint8_t> marks = MarkLines(lines);
  const auto distances = SquaredDistances(marks, widestSearch, Outside::Marked);
  struct Search {
    int widest = 0;
    double x = 0, y = 0;  // centre of the room
    double nearest = 1e30;
  };
  std::vector<Search> searches(rooms.list.size());
  // Visits the rooms' pixels as horizontal runs of the same number and skips the lines.
  const auto forEachRun = [&](auto visit) {
    for (int y = 0; y < lines.height; y++) {
      const std::uint16_t* row = rooms.map.Row(y);
      for (int begin = 0, end; begin < lines.width; begin = end) {
        end = FindEndOfRun(row, begin, lines.width);
        if (row[begin] != noArea)
          visit(rooms.list[row[begin]], searches[row[begin]], y, begin, end);
      }
    }
  };
  const auto findWidest = [&](int y, int begin, int end) {
    const std::int16_t* row = distances.Row(y);
    std::int16_t widest = 0;
    for (int x = begin; x < end; x++)
      widest = std::max(widest, row[x]);
    return widest;
  };
  // First pass: finds each room's greatest squared distance to a line and its centre, the mean of
  // its pixels. Pixels at x = 4, 5 and 6 add 4/3 + 5/3 + 6/3 = 5. This needs the room's size to be
  // set already.
  forEachRun([&](const Room& room, Search& search, int y, int begin, int end) {
    search.widest = std::max<int>(search.widest, findWidest(y, begin, end));
    const double up = double(y) / room.size;
    double centreX = search.x, centreY = search.y;
    for (int x = begin; x < end; x++) {
      centreX += double(x) / room.size;
      centreY += up;
    }
    search.x = centreX;
    search.y = centreY;
  });
  forEachRun([&](Room& room, Search& search, int y, int begin, int end) {
    // The factor is squared because the distances are. With a widest value of 400, which is a
    // radius of 20, pixels from 346 up qualify, a radius of about 18.6. The widest pixel itself
    // qualifies, so every room gets a seed.
    const double wide = 0.93 * 0.93 * search.widest;
    if (findWidest(y, begin, end) < wide)
      return;
    for (int x = begin; x < end; x++) {
      const double fromCentre = (x - search.x) * (x - search.x) + (y - search.y) * (y - search.y);
      // Of the wide pixels, the one nearest to the centre wins; at equal distance the first one
      // found stays. The centre itself may lie outside a curved room, so it can't serve as the
      // seed.
      if (fromCentre >= search.nearest || distances.At(x, y) < wide)
        continue;
      search.nearest = fromCentre;
      room.x = x;
      room.y = y;
    }
  });
  for (std::size_t i = 1; i < rooms.list.size(); i++)
    rooms.list[i].radius = MeasureRadius(marks, rooms.list[i].x, rooms.list[i].y);
}

Rooms FindRooms(const LineMap& lines, int solid, const Partition& partition)
{
  Grid<std::uint8_t> isLine(lines.width, lines.height);
  std::transform(lines.cells.begin(), lines.cells.end(), isLine.cells.begin(),
                 [&](std::uint8_t strength) { return strength >= solid; });
  Areas areas = FindAreas(isLine, 1);
  Rooms rooms{std::move(areas.map), std::vector<Room>(areas.list.size())};
  // Must come before PlaceSeeds, which divides by the size.
  for (std::size_t i = 1; i < areas.list.size(); i++)
    rooms.list[i].size = areas.list[i].size;
  PlaceSeeds(lines, rooms);
  for (Room& room : rooms.list)
    room.part = partition.map.At(room.x * finePerPixel, room.y * finePerPixel);
  // The loop above also gave the placeholder a part, that of the pixel at 0, 0. RemoveSmallRooms
  // would count it as a room there.
  rooms.list[noArea].part = noArea;
  return rooms;
}

static bool IsTooSmall(const Room& room, const Partition& partition)
{
  // An inset needs only 20 pixels, as it isn't touched by itself. Other rooms need both enough
  // pixels and a wide enough place, so a long strip with a radius of 5 is too small whatever its
  // size.
  if (partition.parts[room.part].kind == Part::Kind::Inset)
    return room.size < 20;
  return room.size < partition.smallest || room.radius < smallestRadius;
}

// Splits a single room off from a part that contains several, including the pixels below the surrounding
// lines.
static void SplitOff(const Rooms& rooms, std::uint16_t number, Part::Kind kind, Partition& partition)
{
  const Room& room = rooms.list[number];
  const std::uint16_t piece = std::uint16_t(partition.parts.size());
  partition.parts.push_back({partition.parts[room.part].colour, kind, room.part});

  using Cells = std::vector<std::pair<int, int>>;
  AreaMap& map = partition.map;
  // Takes a pixel only if it still belongs to the old part and the picture has `owner` there.
  // Taken pixels change their number at once, so none is taken twice.
  const auto takeFrom = [&](std::uint16_t owner, int x, int y, Cells& taken) {
    if (!map.Contains(x, y) || map.At(x, y) != room.part ||
        rooms.map.At(x / finePerPixel, y / finePerPixel) != owner)
      return;
    map.At(x, y) = piece;
    taken.emplace_back(x, y);
  };
  const auto takeAround = [&](std::uint16_t owner, Cells cells, Cells& taken) {
    for (const auto& [x, y] : cells)
      for (const auto& [dx, dy] : {std::pair{-1, 0}, {1, 0}, {0, -1}, {0, 1}})
        takeFrom(owner, x + dx, y + dy, taken);
  };
  Cells all, ring;
  takeFrom(number, room.x * finePerPixel, room.y * finePerPixel, ring);
  // Fills the room from its seed, one ring at a time, without entering the lines.
  while (!ring.empty()) {
    all.insert(all.end(), ring.begin(), ring.end());
    takeAround(number, std::exchange(ring, {}), ring);
  }
  // Then grows from the whole room into the pixels below lines only. The width of 6.5 at double
  // resolution makes 13 steps.
  ring = std::move(all);
  for (int step = 0; step < lineWidth * finePerPixel; step++)
    takeAround(noArea, std::exchange(ring, {}), ring);
}

bool RemoveSmallRooms(const Rooms& rooms, Partition& partition)
{
  // Tells whether a part can change its kind as a whole or has other rooms that must keep theirs.
  std::vector<int> roomsOfPart(partition.parts.size());
  for (const Room& room : rooms.list)
    roomsOfPart[room.part]++;
  bool hasRemoved = false;
  for (std::size_t i = 1; i < rooms.list.size(); i++) {
    const Room& room = rooms.list[i];
    // In a piece of a jigsaw, insets are kept even if they are tiny, as their lines continue in the
    // neighbouring piece.
    const bool isFilled = partition.isPiece && partition.parts[room.part].kind == Part::Kind::Inset;
    if (!IsTooSmall(room, partition) || isFilled)
      continue;
    hasRemoved = true;
    const Part::Kind kind = partition.isPiece ? Part::Kind::Inset : Part::Kind::Gone;
    if (roomsOfPart[room.part] == 1)
      partition.parts[room.part].kind = kind;
    else
      SplitOff(rooms, std::uint16_t(i), kind, partition);
  }
  if (hasRemoved)
    partition.GiveAwayGone();
  return hasRemoved;
}

void FillSmallRooms(Rooms& rooms, const Partition& partition, LineMap& lines)
{
  if (std::none_of(rooms.list.begin() + 1, rooms.list.end(),
                   [&](const Room& room) { return IsTooSmall(room, partition); }))
    return;
  // New number of each room, 0 for those that are filled. If only the second of three rooms is too
  // small, the numbers are 0, 1, 0, 2.
  std::vector<std::uint16_t> numbers(rooms.list.size());
  std::vector<Room> kept(1);
  for (std::size_t i = 1; i < rooms.list.size(); i++)
    if (!IsTooSmall(rooms.list[i], partition)) {
      numbers[i] = std::uint16_t(kept.size());
      kept.push_back(rooms.list[i]);
    }
  for (std::size_t i = 0; i < lines.cells.size(); i++) {
    std::uint16_t& room = rooms.map.cells[i];
    // Compares the old number with the new one, so it must run before the map is renumbered.
    if (room != noArea && numbers[room] == noArea)
      lines.cells[i] = 255;
    room = numbers[room];
  }
  rooms.list = std::move(kept);
}

}  // namespace pictures
