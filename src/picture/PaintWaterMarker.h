#pragma once

#include "engine/Pixels.h"
#include "framework/Engine.h"

// Stamps the game's name into the lower right corner of pictures that leave the game. On any thread.
namespace vessa::PaintWaterMarker {

// How large the mark is, and how far from the corner.
struct Placing {
  float scale;  // of the mark as it was drawn
  Vec2Int margin;
};
Placing PlaceOnPicture(int width);
Placing PlaceOnFilm(int width);

void Paint(Pixels& picture, const Placing& placing);

}  // namespace vessa::PaintWaterMarker
