#pragma once

#include <vector>

#include "pictures/Areas.h"
#include "pictures/Colour.h"

namespace pictures {

constexpr int finePerPixel = 2;  // the partition has twice the resolution of the picture
// width of the lines in pixels of the picture
constexpr float lineWidth = 6.5f;
// radius of the free circle that a room needs to be hit with a finger at full zoom, in pixels of the picture
constexpr int smallestRadius = 8;
constexpr int smallestRoom = 450;  // minimum size of a room in pixels

// A part of the drawing: an area of one colour.
struct Part {
  enum class Kind : std::uint8_t {
    Room,   // becomes a room, or several if lines meet in a narrow place
    Inset,  // too small to touch, so it is painted together with the room around it
    Line,   // black shape that belongs to the lines
    Gone,   // removed; its pixels go to the neighbours
  };
  Colour colour;
  Kind kind = Kind::Room;
  // the part from which this one was split off, and which must not get its pixels back
  std::uint16_t splitFrom = noArea;
};

// A drawing divided into rooms and lines without gaps.
struct Partition {
  AreaMap map;
  std::vector<Part> parts;  // by number in `map`
  int smallest = smallestRoom;
  // whether this is a piece of a jigsaw, in which rooms that are too small become insets
  bool isPiece = false;

  // Gives the pixels of all removed parts to neighbouring parts. A part that shares much of its border with
  // one neighbour is merged into that neighbour as a whole.
  void GiveAwayGone();
  // Gives each pixel of removed parts to the nearest part, without merging whole parts.
  void SpreadOverGone();
};

}  // namespace pictures
