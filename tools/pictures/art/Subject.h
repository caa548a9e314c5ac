#pragma once

#include <string>

#include "pictures/art/Canvas.h"

namespace pictures {

// A drawing from an art package that is put into a scene. Its size is measured from the parts that are
// visible, without empty margins.
class Subject {
public:
  explicit Subject(std::string svg);

  // Draws the subject as large as fits into a box of `size`, standing on `foot`.
  void DrawStanding(Canvas& canvas, Vec2 foot, float size, bool isMirrored = false) const;
  // Draws the subject around `centre`, as large as fits into a box of `size` and, if `circle` isn't 0, into a
  // circle of that radius.
  void DrawAround(Canvas& canvas, Vec2 centre, float size, float circle = 0, bool isMirrored = false) const;

private:
  void Draw(Canvas& canvas, Vec2 centre, float scale, bool isMirrored) const;

  std::string m_svg;
  // Centre and size of the visible part, as fractions of the whole drawing.
  Vec2 m_centre, m_size;
  float m_radius = 0;
};

}  // namespace pictures
