#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/base/Math.h"
#include "framework/Engine.h"

namespace vessa {

// Pixels of a row, one after another. An index is column + row * width; rows count from the bottom.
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

// A region that the player fills at once.
struct Room {
  int roomID = -1;
  int groupID = -1;       // the number on it; set when the groups are numbered
  int parentRoomID = -1;  // of a sub-room
  Color32 color{0, 0, 0, 0};
  std::vector<std::shared_ptr<Room>> subRooms;  // drawn inside this one, in colours of their own

  std::vector<PixelRun> runs;     // in the order of their indexes
  std::vector<PixelRun> outline;  // line pixels along its border, which are painted with it
  int gridCount = 0;              // pixels without the outline
  RoomBounds bounds;              // with the outline
  int centerGrid = 0;             // where its number sits
  int centerGridRadius = 0;       // of the free area around it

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

// The rooms of one colour: a number of the palette.
struct RoomGroup {
  int groupID = 0;  // from 1
  Color32 color{0, 0, 0, 0};
  Color32 subColor{0, 0, 0, 0};  // without alpha: none
  std::vector<RoomPtr> rooms;

  void SetNumber(int number);  // here and in its rooms
  int CalcTotalGridCount() const;
  int CalcAverageGridCount() const;
  bool HasSubColor() const { return subColor.a != 0; }
};
using RoomGroupPtr = std::shared_ptr<RoomGroup>;

}  // namespace vessa
