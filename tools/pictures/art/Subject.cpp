/*
 * Measures the visible part of a drawing once, in the constructor, and uses the result to scale
 * and place it. All measurements are fractions of the drawing's side, so multiplying by a scale
 * gives canvas units.
 */
#include "pictures/art/Subject.h"

#include <algorithm>

#include "pictures/Drawing.h"

namespace pictures {

Subject::Subject(std::string svg) : m_svg(std::move(svg))
{
  constexpr int side = 256;
  const Grid<std::uint32_t> pixels = Drawing(m_svg).DrawFlat(side, side);
  // Starts inside out, so that the first visible pixel sets both corners.
  Vec2 low{1, 1}, high{0, 0};
  const auto forEachDrawn = [&](auto visit) {
    for (int y = 0; y < side; y++)
      for (int x = 0; x < side; x++)
        if (pixels.At(x, side - 1 - y))
          visit(Vec2{(x + 0.5f) / side, (y + 0.5f) / side});
  };
  forEachDrawn([&](Vec2 at) {
    low = {std::min(low.x, at.x), std::min(low.y, at.y)};
    high = {std::max(high.x, at.x), std::max(high.y, at.y)};
  });
  m_centre = (low + high) / 2;
  m_size = high - low;
  // Needs a second pass, because the distances depend on the finished centre.
  forEachDrawn([&](Vec2 at) { m_radius = std::max(m_radius, (at - m_centre).Length()); });
}

void Subject::DrawStanding(Canvas& canvas, Vec2 foot, float size, bool isMirrored) const
{
  const float scale = size / std::max(m_size.x, m_size.y);
  Draw(canvas, foot - Vec2{0, m_size.y / 2 * scale}, scale, isMirrored);
}

void Subject::DrawAround(Canvas& canvas, Vec2 centre, float size, float circle, bool isMirrored) const
{
  const float scale = size / std::max(m_size.x, m_size.y);
  Draw(canvas, centre, circle > 0 ? std::min(scale, circle / m_radius) : scale, isMirrored);
}

void Subject::Draw(Canvas& canvas, Vec2 centre, float scale, bool isMirrored) const
{
  // Mirroring moves a visible centre at 0.6 to 0.4, and the offset below becomes 0.4 instead of
  // 0.6.
  const float shift = isMirrored ? 0.5f - m_centre.x : m_centre.x - 0.5f;
  canvas.Insert(m_svg, centre - Vec2{0.5f + shift, m_centre.y} * scale, scale, isMirrored);
}

}  // namespace pictures
