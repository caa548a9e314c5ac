#include "engine/base/Polygon.h"

namespace engine {

bool Polygon::Contains(std::span<const Vec2> corners, Vec2 point)
{
  bool isInside = false;
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const Vec2 from = corners[i], to = corners[(i + 1) % corners.size()];
    if ((from.y > point.y) != (to.y > point.y) &&
        point.x < from.x + (to.x - from.x) * (point.y - from.y) / (to.y - from.y))
      isInside = !isInside;
  }
  return isInside;
}

// Returns whether the line has a part inside the box. A line along the box's edge is outside.
static bool Crosses(Vec2 from, Vec2 to, const Rect& box)
{
  float first = 0, last = 1;  // part of the line that is inside, as shares of its length
  const auto cut = [&](float start, float way, float min, float max) {
    if (way == 0)
      return start > min && start < max;
    const auto [enters, leaves] = std::minmax({(min - start) / way, (max - start) / way});
    first = std::max(first, enters);
    last = std::min(last, leaves);
    return first < last;
  };
  return cut(from.x, to.x - from.x, box.Min().x, box.Max().x) &&
         cut(from.y, to.y - from.y, box.Min().y, box.Max().y);
}

bool Polygon::Overlaps(std::span<const Vec2> corners, const Rect& box)
{
  for (std::size_t i = 0; i < corners.size(); ++i) {
    if (Crosses(corners[i], corners[(i + 1) % corners.size()], box))
      return true;
  }
  // No edge enters the box, so the polygon contains either all of the box or nothing of it.
  return Contains(corners, box.Center());
}

}  // namespace engine
