#pragma once

#include "pictures/art/Canvas.h"
#include "pictures/art/Random.h"

namespace pictures {

// The light of a scene: the sky from its brightest colour on, and the sun.
struct Light {
  Colour sky[4];
  Colour sun[3];
  Colour cloud;
};
const Light& PickLight(Random& random);
extern const Light nightLight, winterLight;

// Rays, rings or bands around the sun.
void DrawSky(Canvas& canvas, const Light& light, Vec2 sun, Random& random);

// The top of a hill at each x.
struct Ridge {
  float height, swing, phase;
  float At(float x) const;
};
// Everything below the ridge, divided into fields.
void DrawHill(Canvas& canvas, const Ridge& ridge, const std::vector<Colour>& fields, int count,
              Random& random);
// Everything below a row of waves.
void DrawWaves(Canvas& canvas, float y, float length, float swing, float shift, Colour colour);

}  // namespace pictures
