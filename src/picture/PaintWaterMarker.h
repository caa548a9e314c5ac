#pragma once

#include "engine/pictures/Pixels.h"
#include "framework/Engine.h"

// Draws the game's name into the lower right corner of pictures that are saved or shared. Thread-safe.
namespace vessa::PaintWaterMarker {

// The watermark, scaled for pictures of one width. It can be used for any number of them.
struct Mark {
  Pixels pixels;   // empty: no watermark
  Vec2Int margin;  // distance from the picture's corner, in pixels
};
Mark ReadForPicture(int width);
Mark ReadForFilm(int width);

void Paint(Pixels& picture, const Mark& mark);

}  // namespace vessa::PaintWaterMarker
