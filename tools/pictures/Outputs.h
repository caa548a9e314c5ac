#pragma once

#include "pictures/CatalogueEntry.h"
#include "pictures/PictureMaker.h"

namespace pictures {

std::string ReadFile(const std::string& path);
void WriteFile(const std::string& path, const std::string& bytes);

// Writes the files of a picture. The name of each path decides what it contains:
//   ID.npic         the picture for the game
//   ID.png          thumbnail; ID.painted.png is the painted one
//   ID.large.png    large line drawing, for wallpapers and for the picture of the day
//   ID.square.png   square thumbnail of a wallpaper; ID.painted.square.png is the painted one
//   ID.entry.json   catalogue entry
//   ID.seeds.txt    start pixel of each room's filling, in the order of the room ids
//   ID.sheet.png    overview for authors: the picture unpainted, with its numbers, and painted
// The caller sets the entry's class, type, order, jigsaw and scene. This function sets the name, the files,
// the number of rooms and the mean colour, and for wallpapers also the type.
void WriteOutputs(const Picture& picture, const CatalogueEntry& entry, const std::vector<std::string>& paths);

}  // namespace pictures
