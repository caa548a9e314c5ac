#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa {

// A run of neighbouring pixels in one row. The index of a pixel is column + row * width; row 0 is at the
// bottom.
struct PixelRun {
  int index = 0;
  int size = 0;

  bool operator==(const PixelRun&) const = default;
};

// The smallest and largest column and row of a room, all inclusive.
struct RoomBounds {
  int left = 0, right = 0, down = 0, up = 0;

  static RoomBounds Of(PixelRun run, int width);
  void Encapsulate(const RoomBounds& other);
  int CenterX() const { return (left + right) / 2; }
  int CenterY() const { return (down + up) / 2; }
  int Width() const { return right - left; }
  int Height() const { return up - down; }
  RectInt Box() const { return {left, down, Width() + 1, Height() + 1}; }
  bool operator==(const RoomBounds&) const = default;
};

// A region of the picture, which one touch fills with colour.
struct Room {
  int roomID = -1;
  int groupID = -1;       // number of the room's colour in the palette; -1: never painted
  int parentRoomID = -1;  // ID of the enclosing room; -1: this isn't a sub-room
  Color32 color{0, 0, 0, 0};
  // regions inside this room that are painted with it, in their own colours
  std::vector<std::shared_ptr<Room>> subRooms;

  std::vector<PixelRun> runs;     // pixels of the room, sorted by index
  std::vector<PixelRun> outline;  // line pixels along the room's border, which are painted with the room
  int gridCount = 0;              // number of pixels without the outline
  RoomBounds bounds;              // smallest box around the room and its outline
  int centerGrid = 0;             // index of the pixel where the room's number is shown
  int centerGridRadius = 0;       // radius of the free area around centerGrid, in pixels

  bool isValid = false;
  bool isNotPaintColor = false;

  bool CanPaint() const { return isValid && !isNotPaintColor; }
  void AddSubColorRoom(std::shared_ptr<Room> room);

  template <class Function>
  void ForEachRun(bool includeOutline, Function function) const
  {
    std::ranges::for_each(runs, function);
    if (includeOutline)
      std::ranges::for_each(outline, function);
  }
};
using RoomPtr = std::shared_ptr<Room>;

// All rooms of one colour. They share a number in the palette.
struct RoomGroup {
  int groupID = 0;  // number in the palette, from 1
  Color32 color{0, 0, 0, 0};
  Color32 subColor{0, 0, 0, 0};  // alpha 0: no second colour
  std::vector<RoomPtr> rooms;

  void SetNumber(int number);  // sets groupID of the group and of its rooms
  int CalcTotalGridCount() const;
  int CalcAverageGridCount() const;
  bool HasSubColor() const { return subColor.a != 0; }
};
using RoomGroupPtr = std::shared_ptr<RoomGroup>;

}  // namespace vessa
