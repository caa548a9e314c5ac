#pragma once

#include "pictures/art/Canvas.h"
#include "pictures/art/Random.h"

namespace pictures {

// The colours of a scene's sky, sun and clouds. The sky begins with its brightest colour.
struct Light {
  Colour sky[4];
  Colour sun[3];
  Colour cloud;
};
const Light& PickLight(Random& random);
extern const Light nightLight, winterLight;

// Draws a sky of rays, rings or bands, chosen at random, and the sun.
void DrawSky(Canvas& canvas, const Light& light, Vec2 sun, Random& random);

// The top edge of a hill, as a wave.
struct Ridge {
  float height, swing, phase;
  float At(float x) const;
};
// Fills everything below the ridge with the given number of fields.
void DrawHill(Canvas& canvas, const Ridge& ridge, const std::vector<Colour>& fields, int count,
              Random& random);
// Fills everything below a row of waves.
void DrawWaves(Canvas& canvas, float y, float length, float swing, float shift, Colour colour);

}  // namespace pictures
