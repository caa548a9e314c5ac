#pragma once

#include "pictures/CatalogueEntry.h"
#include "pictures/PictureMaker.h"

namespace pictures {

std::string ReadFile(const std::string& path);
void WriteFile(const std::string& path, const std::string& bytes);

// What a file shows is told by its name:
//   ID.npic         the picture for the game
//   ID.png          its thumbnail; ID.painted.png is the painted one
//   ID.large.png    its lines, for places where it is seen large: as a wallpaper, or as the picture of the day
//   ID.square.png   thumbnails of a wallpaper for square places, with ID.painted.square.png
//   ID.entry.json   its entry in a catalogue
//   ID.seeds.txt    where the filling of each room begins, in the order of their ids
//   ID.sheet.png    to look at: the picture unpainted, with its numbers and painted
// The entry's class, type, jigsaw and scene are given, the rest is filled in.
void WriteOutputs(const Picture& picture, const CatalogueEntry& entry, const std::vector<std::string>& paths);

}  // namespace pictures
