#pragma once

#include "pictures/art/Canvas.h"

namespace pictures {

enum class PetalShape { Leaf, Round, Pointed, Arch };

// A ring of petals that point away from a centre.
struct PetalRing {
  Vec2 centre;
  int count;
  float from, to;  // radii of foot and tip
  PetalShape shape = PetalShape::Round;
  float width = 1;        // share of the widest that fits without overlap
  float visibleFrom = 0;  // the feet below this radius are hidden, and may overlap
  float turn = 0;         // in petals
};

void DrawPetals(Canvas& canvas, const PetalRing& ring, Colour colour);
// Two colours by turns.
void DrawPetals(Canvas& canvas, const PetalRing& ring, Colour colour, Colour other);
// Half the width of a petal of the ring, in units of the canvas.
float PetalWidth(const PetalRing& ring);

// The part of a ring between two angles.
Path RingSegment(Vec2 centre, float inner, float outer, float from, float to);

}  // namespace pictures
