#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"

namespace pictures {

// How an SVG becomes a picture. It stands in a JSON file beside the art; what is left out keeps its value
// here.
struct Wishes {
  std::string picClass = "Other";
  std::string lines = "black";      // or "#rrggbb", or "tinted": like the rooms beside them, but darker
  std::string paint = "flat";       // "png" or "jpeg": paint brings out the art itself, with its shades
  std::string groups = "listed";    // "byColour": the game finds the numbers by itself
  std::string form = "compressed";  // or "plain" or "scrambled"
  bool mend = false;                // shapes too small to paint go to their neighbours without complaint
  bool whitePlaces = false;         // what is left transparent stays white; else it is a hole
  std::vector<int> goneRooms;       // ids that no room gets any more: all others keep theirs
  std::vector<int> numbers;         // where the first, the second ... stood when it was first played
  std::vector<int> orderedRooms;    // x, y, x, y: the room at the first pixel gets a lower id than the other
  bool fineRooms = false;           // a jigsaw's can be as small as those of other pictures
  bool joinColours = false;         // those that look alike get the same number
  bool secondColours = false;  // a number also shows the colour of details that are painted with its rooms
  bool lineCutout = true;
  int lineFactorDiff = 0;

  bool KeepsArt() const { return paint != "flat"; }
};
REFLECT(Wishes, picClass, lines, paint, groups, form, mend, whitePlaces, goneRooms, numbers, orderedRooms,
        fineRooms, joinColours, secondColours, lineCutout, lineFactorDiff)

// Throws BadArt for a word that isn't among those above.
void CheckWords(const Wishes& wishes);

}  // namespace pictures
