#pragma once

#include <vector>

#include "pictures/Areas.h"
#include "pictures/Colour.h"

namespace pictures {

// Sizes in pixels of the picture.
constexpr int finePerPixel = 2;  // the partition is that much finer than the picture
constexpr float lineWidth = 6.5f;
constexpr int smallestRadius = 8;  // of a free circle in a room: a fingertip at full zoom
constexpr int smallestRoom = 450;  // pixels

struct Part {
  enum class Kind : std::uint8_t {
    Room,   // becomes one room, or several where lines meet in a narrow place
    Inset,  // too small for a finger, but inside a single other part, with which it is painted
    Line,   // solid black
    Gone,   // its pixels go to its neighbours
  };
  Colour colour;
  Kind kind = Kind::Room;
  std::uint16_t splitFrom = noArea;  // a piece of this part, which must not get it back
};

// The drawing divided among rooms and lines without any gap.
struct Partition {
  AreaMap map;
  std::vector<Part> parts;  // by number in the map
  int smallest = smallestRoom;
  bool isPiece = false;  // of a larger picture: what is too small becomes an inset

  // Gives each pixel of parts that are gone to the nearest other part.
  void GiveAwayGone();
  // The same, but never lets a neighbour take one as a whole.
  void SpreadOverGone();
};

}  // namespace pictures
