#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"

namespace pictures {

// Options for making a picture from an SVG file. They are read from a JSON file beside the art; missing
// members keep the default values below.
struct Wishes {
  std::string picClass = "Other";
  // "black", "#rrggbb", or "tinted": a darker tone of the neighbouring rooms.
  std::string lines = "black";
  // "flat", "png" or "jpeg". With the last two, painting reveals the art itself, with its light and shadow.
  std::string paint = "flat";
  // "listed" or "byColour". With the latter, the game itself groups the rooms by their colours.
  std::string groups = "listed";
  std::string form = "compressed";  // "plain", "compressed" or "scrambled"
  // whether shapes too small to paint are merged into their neighbours; otherwise they are errors
  bool mend = false;
  bool whitePlaces = false;    // whether transparent areas stay white; otherwise they are errors
  std::vector<int> goneRooms;  // room ids to leave unused, so that the other rooms keep theirs
  // Original position of the first number, of the second, and so on. Keeps the order that players know.
  std::vector<int> numbers;
  // The x, y, x and y of two pixels: the room at the first one gets a lower id than the room at the second
  // one.
  std::vector<int> orderedRooms;
  bool fineRooms = false;    // whether the rooms of a jigsaw may be as small as those of other pictures
  bool joinColours = false;  // whether colours that look alike share a number
  // whether a number in the palette also shows a second colour, that of small details inside its rooms
  bool secondColours = false;
  bool lineCutout = true;
  int lineFactorDiff = 0;

  bool KeepsArt() const { return paint != "flat"; }
};
REFLECT(Wishes, picClass, lines, paint, groups, form, mend, whitePlaces, goneRooms, numbers, orderedRooms,
        fineRooms, joinColours, secondColours, lineCutout, lineFactorDiff)

// Throws BadArt if `lines`, `paint`, `groups` or `form` has a value that isn't listed in Wishes.
void CheckWords(const Wishes& wishes);

}  // namespace pictures
