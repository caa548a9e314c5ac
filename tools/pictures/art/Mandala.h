#pragma once

#include "pictures/art/Palettes.h"

namespace pictures {

// A round pattern: rings of petals, beads and arches around a rosette.
struct Mandala {
  Vec2 centre;
  float radius;
  int petals = 12;
  int rings = 4;
};
void DrawMandala(Canvas& canvas, const Mandala& mandala, const Palette& palette, Random& random);

// Draws a flower as seen from above.
void DrawRosette(Canvas& canvas, Vec2 centre, float radius, int petals, Colour petal, Colour back,
                 Colour heart);

}  // namespace pictures
