#pragma once

#include "pictures/art/Canvas.h"

namespace pictures {

enum class PetalShape { Leaf, Round, Pointed, Arch };

// A ring of petals that point away from a centre.
struct PetalRing {
  Vec2 centre;
  int count;
  float from, to;  // radii of the petals' inner and outer ends
  PetalShape shape = PetalShape::Round;
  float width = 1;        // fraction of the largest width without overlap
  float visibleFrom = 0;  // petals may overlap below this radius, since something else covers them there
  float turn = 0;         // rotation as a fraction of one petal's angle
};

void DrawPetals(Canvas& canvas, const PetalRing& ring, Colour colour);
// Draws the petals in two alternating colours.
void DrawPetals(Canvas& canvas, const PetalRing& ring, Colour colour, Colour other);
// Returns half the width of a petal in units of the canvas.
float PetalWidth(const PetalRing& ring);

// Returns the part of a ring between two angles, given in degrees.
Path RingSegment(Vec2 centre, float inner, float outer, float from, float to);

}  // namespace pictures
