#pragma once

#include <string>

#include "pictures/art/Canvas.h"

namespace pictures {

// Art of others that is put into a scene, measured by what is really drawn.
class Subject {
public:
  explicit Subject(std::string svg);

  // As large as fits into the box, standing on the middle of its lower edge.
  void DrawStanding(Canvas& canvas, Vec2 foot, float size, bool isMirrored = false) const;
  // As large as fits into the box, and into a circle if there is one.
  void DrawAround(Canvas& canvas, Vec2 centre, float size, float circle = 0, bool isMirrored = false) const;

private:
  void Draw(Canvas& canvas, Vec2 centre, float scale, bool isMirrored) const;

  std::string m_svg;
  // Of the drawn part, in shares of the whole.
  Vec2 m_centre, m_size;
  float m_radius = 0;
};

}  // namespace pictures
