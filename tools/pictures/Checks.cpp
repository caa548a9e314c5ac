/*
 * Collects reasons why a drawing can't be painted well and throws them together as one BadArt.
 * FindFaults passes a single list through the separate checks, which only append to it, so their
 * order is the order of the message. RefuseFaults throws what FindFaults has found. RefuseLosses
 * works on its own, comparing the drawing with the painted result, but ends in the same Refuse.
 */
#include "pictures/Checks.h"

#include <algorithm>
#include <set>

#include "engine/base/Format.h"
#include "pictures/BadArt.h"
#include "pictures/Numbers.h"

namespace pictures {

// Returns a position as text: distances from the top left corner of the art, in thousandths of its width.
static std::string PlaceOf(const Layout& layout, int x, int y)
{
  // Both distances are divided by the width, so that they have the same unit; in a tall picture
  // the second can exceed 1000. Rows count from the bottom: in 2000 x 3000 pixels, x = 500 and y =
  // 0 give "At 250, 1499".
  const int width = layout.lines.width;
  return engine::Format("At {0}, {1}: ", x * 1000 / width, (layout.lines.height - 1 - y) * 1000 / width);
}

static std::string PlaceOf(const Layout& layout, std::uint16_t room)
{
  return PlaceOf(layout, layout.rooms.list[room].x, layout.rooms.list[room].y);
}

// Reports neighbouring rooms whose colours differ, but look alike, once for each pair of colours.
static void FindTwins(const Layout& layout, const std::vector<Colour>& colours,
                      std::vector<std::string>& faults)
{
  constexpr int shortestBorder = 20;
  std::set<std::string> pairs;
  for (const auto& [pair, border] : FindNeighbours(layout.owners)) {
    const Colour one = colours[pair.first], other = colours[pair.second];
    if (border < shortestBorder || one.a == 0 || other.a == 0 || one == other || layout.IsInset(pair.first) ||
        layout.IsInset(pair.second) || Difference(ToneOf(one), ToneOf(other)) >= indistinct)
      continue;
    // Sorting the two names gives the same text whichever room comes first, so the set recognizes
    // a pair of colours in either order.
    const std::string names =
        std::min(ToText(one), ToText(other)) + " and " + std::max(ToText(one), ToText(other));
    if (pairs.insert(names).second)
      faults.push_back(PlaceOf(layout, pair.first) + "neighbouring rooms have similar colours: " + names);
  }
}

static void FindTightNumbers(const Layout& layout, const vessa::ImageMetaData& data,
                             std::vector<std::string>& faults)
{
  // Square pictures are 10 units wide and others 7, so 2000 pixels in a square one and 1400 in
  // another both give 200 pixels per unit.
  const float pixelsPerUnit = data.width / (data.width == data.height ? 10.f : 7.f);
  for (std::size_t i = 0; i < data.roomGroupsData.size(); i++)
    for (const int id : data.roomGroupsData[i].roomIds) {
      const vessa::RoomData& room = data.roomDatas[id];
      // Rooms show the number of their group, counted from 1. Index 98 gives "99" with two digits
      // and scale 1; index 99 gives "100" with three digits, which is drawn at the scale for long
      // numbers.
      const int digits = int(std::to_string(i + 1).size());
      if (!NumberFits(digits, room.pr, pixelsPerUnit, digits > 2 ? float(data.scaleNumWhenOver100) : 1))
        faults.push_back(PlaceOf(layout, room.px, room.py) + "the number doesn't fit into its room");
    }
}

static void FindHoles(const Layout& layout, std::vector<std::string>& faults)
{
  // Starts at 1, because entry 0 of the list stands for no area.
  for (std::uint16_t room = 1; room < layout.rooms.list.size(); room++)
    if (!layout.IsPainted(room))
      faults.push_back(PlaceOf(layout, room) + "nothing is drawn here, so there is nothing to paint");
}

static void FindMissingArt(const Layout& layout, const engine::Pixels& art, std::vector<std::string>& faults)
{
  constexpr int smallest = 16;  // in pixels; fewer missing pixels aren't noticeable
  std::vector<int> missing(layout.rooms.list.size());
  for (int y = 0; y < art.height; y++)
    for (int x = 0; x < art.width; x++)
      if (art.At(x, y)[3] == 0 && layout.lines.At(x, y) < 255) {
        // Pixels fully covered by a line were skipped above. Comparing the count with == reports a
        // room just once, at its 16th missing pixel.
        const std::uint16_t room = layout.owners.At(x, y);
        if (layout.IsPainted(room) && ++missing[room] == smallest)
          faults.push_back(PlaceOf(layout, x, y) +
                           "the drawing is transparent in a room that can be painted");
      }
}

std::vector<std::string> FindFaults(const Layout& layout, const Description& description,
                                    const std::vector<LostShape>& lost, const Wishes& wishes,
                                    const engine::Pixels& paint)
{
  std::vector<std::string> faults;
  for (const LostShape& shape : lost)
    faults.push_back(PlaceOf(layout, shape.x, shape.y) + "this shape is too small to be painted");
  FindTwins(layout, description.colours, faults);
  FindTightNumbers(layout, description.metaData, faults);
  // Undrawn rooms are a fault only if white places weren't wished for, and transparent pixels
  // matter only if the art itself is kept.
  if (!wishes.whitePlaces)
    FindHoles(layout, faults);
  if (wishes.KeepsArt())
    FindMissingArt(layout, paint, faults);
  return faults;
}

static void Refuse(const std::vector<std::string>& faults)
{
  std::string text = "The drawing isn't suitable for painting:";
  for (const std::string& fault : faults)
    text += "\n  " + fault;
  // An empty list passes silently, so callers needn't check it themselves.
  if (!faults.empty())
    throw BadArt(text);
}

void RefuseFaults(const Layout& layout, const Description& description, const std::vector<LostShape>& lost,
                  const Wishes& wishes, const engine::Pixels& paint)
{
  Refuse(FindFaults(layout, description, lost, wishes, paint));
}

// Compares reduced copies of both pictures, as seen in a list. Narrow strips beside the lines may differ: a
// difference only counts if at least 8 overlapping squares of 4 x 4 reduced pixels fit into it.
void RefuseLosses(const Layout& layout, const engine::Pixels& drawn, const engine::Pixels& painted)
{
  constexpr int coarse = 5, strangeness = 40, square = 4, smallest = 8;
  const int width = drawn.width / coarse, height = drawn.height / coarse;
  const engine::Pixels expected = engine::Resize(drawn, width, height),
                       found = engine::Resize(painted, width, height);
  const auto isStrange = [&](int x, int y) {
    int difference = 0;
    // The channel that differs most decides, and alpha is ignored. A difference of 40 still
    // passes.
    for (int channel = 0; channel < 3; channel++)
      difference = std::max(difference, std::abs(expected.At(x, y)[channel] - found.At(x, y)[channel]));
    return difference > strangeness;
  };
  // Marks the corner with the lowest x and y of each 4 x 4 square in which every pixel is strange.
  // A strip only 3 reduced pixels wide, or 15 in the drawing, therefore leaves no mark.
  Grid<std::uint8_t> lost(width, height);
  for (int y = 0; y + square <= height; y++)
    for (int x = 0; x + square <= width; x++) {
      bool isLost = true;
      for (int i = 0; i < square * square && isLost; i++)
        isLost = isStrange(x + i % square, y + i / square);
      lost.At(x, y) = isLost;
    }
  std::vector<std::string> faults;
  // Neighbouring marks form an area whose size is the number of overlapping squares. A strange
  // patch of 5 x 7 reduced pixels holds 2 * 4 = 8 and is reported; one of 5 x 6 holds 6 and isn't.
  // Multiplying by `coarse` leads back to pixels of the layout.
  for (const Area& area : FindAreas(lost, 0).list)
    if (area.size >= smallest)
      faults.push_back(PlaceOf(layout, area.x * coarse, area.y * coarse) +
                       "the painted picture would differ from the drawing here");
  Refuse(faults);
}

}  // namespace pictures
