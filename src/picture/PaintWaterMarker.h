#pragma once

#include "engine/pictures/Pixels.h"
#include "framework/Engine.h"

// Stamps the game's name into the lower right corner of pictures that leave the game. On any thread.
namespace vessa::PaintWaterMarker {

// The mark, as large as it belongs on pictures of one width. Read once, it serves for all of them.
struct Mark {
  Pixels pixels;   // empty: there is none
  Vec2Int margin;  // from the corner
};
Mark ReadForPicture(int width);
Mark ReadForFilm(int width);

void Paint(Pixels& picture, const Mark& mark);

}  // namespace vessa::PaintWaterMarker
