#include "engine/drawing/Shapes.h"

#include <numbers>

namespace engine {

Piece Piece::Cut(const Rect& rect) const
{
  const Rect cut = place.Intersection(rect);
  return {cut, Rect::Between(UvAt(cut.Min()), UvAt(cut.Max()))};
}

// Returns the number of straight lines for a rounded corner. They stay within 0.1 pixels of the circle.
static int CountCornerSteps(float radiusInPixels)
{
  const float angle = 2 * std::acos(1 - 0.1f / std::max(radiusInPixels, 0.5f));
  return std::clamp<int>(std::ceil(std::numbers::pi_v<float> / 2 / angle), 1, 32);
}

void AddRounded(Mesh& mesh, const Piece& piece, float radius, float pixelsPerUnit, Color32 color)
{
  const Rect& place = piece.place;
  const float feather = 0.5f / pixelsPerUnit;
  const int steps = CountCornerSteps(radius * pixelsPerUnit);
  Color32 clear = color;
  clear.a = 0;
  // First and last angle of a corner's arc, measured from the horizontal. The arc is a quarter of a circle if
  // there is room.
  const float lowest = std::asin(std::clamp(1 - place.height / 2 / radius, 0.0f, 1.0f));
  const float highest = std::acos(std::clamp(1 - place.width / 2 / radius, 0.0f, 1.0f));

  // Adds two vertices for each direction, half a pixel inside and half a pixel outside of the edge, which
  // smooths it.
  const std::uint32_t first = mesh.vertices.size();
  const Vec2 half = place.Size() / 2 - Vec2{radius, radius};
  const Vec2 quadrants[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
  for (const Vec2 quadrant : quadrants) {
    const bool turnsBack = quadrant.x * quadrant.y < 0;
    for (int step = 0; step <= steps; ++step) {
      const float angle = Lerp(lowest, highest, float(turnsBack ? steps - step : step) / steps);
      const Vec2 direction = quadrant * Vec2{std::cos(angle), std::sin(angle)};
      const Vec2 center = place.Center() + half * quadrant;
      const Vec2 inner = center + direction * (radius - feather);
      const Vec2 outer = center + direction * (radius + feather);
      mesh.vertices.push_back({inner, piece.UvAt(inner), color, {}});
      mesh.vertices.push_back({outer, piece.UvAt(outer), clear, {}});
    }
  }
  const std::uint32_t count = mesh.vertices.size() - first;
  for (std::uint32_t i = 0; i < count; i += 2) {
    const std::uint32_t inner = first + i, next = first + (i + 2) % count;
    for (const std::uint32_t corner : {inner, inner + 1, next + 1, next + 1, next, inner})
      mesh.triangles.push_back(corner);
    if (i >= 2 && i + 2 < count) {
      for (const std::uint32_t corner : {first, inner, next})
        mesh.triangles.push_back(corner);
    }
  }
}

void AddSliced(Mesh& mesh, const Piece& piece, const std::array<float, 4>& border, Vec2 spriteSize,
               const Rect& visible, Color32 color)
{
  const auto [left, bottom, right, top] = border;
  const Rect& place = piece.place;
  // Shrinks borders that are larger than the place.
  const float scale = std::min(
      {1.0f, place.width / std::max(left + right, 1e-6f), place.height / std::max(bottom + top, 1e-6f)});
  const Vec2 min = place.Min(), max = place.Max(), uvMin = piece.uv.Min(), uvMax = piece.uv.Max();
  const Vec2 perUnit = piece.uv.Size() / spriteSize;
  const float x[] = {min.x, min.x + left * scale, max.x - right * scale, max.x};
  const float y[] = {min.y, min.y + bottom * scale, max.y - top * scale, max.y};
  const float u[] = {uvMin.x, uvMin.x + left * perUnit.x, uvMax.x - right * perUnit.x, uvMax.x};
  const float v[] = {uvMin.y, uvMin.y + bottom * perUnit.y, uvMax.y - top * perUnit.y, uvMax.y};
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const Piece part{Rect::Between({x[column], y[row]}, {x[column + 1], y[row + 1]}),
                       Rect::Between({u[column], v[row]}, {u[column + 1], v[row + 1]})};
      if (part.place.IsEmpty() || !part.place.Overlaps(visible))
        continue;
      const Piece shown = part.Cut(visible);
      mesh.AddQuad(shown.place, shown.uv, color);
    }
  }
}

void AddPie(Mesh& mesh, const Piece& piece, float share, float pixelsPerUnit, Color32 color)
{
  if (share == 0)
    return;
  constexpr float quarter = std::numbers::pi_v<float> / 2;
  const float end = std::abs(share) * quarter * 4, side = share < 0 ? -1 : 1;
  const Vec2 center = piece.place.Center(), half = piece.place.Size() / 2;
  const std::uint32_t first = mesh.vertices.size();
  const auto add = [&](Vec2 place, Color32 shown) {
    mesh.vertices.push_back({place, piece.UvAt(place), shown, {}});
  };
  // Returns the point on the edge of the rectangle at an angle in radians, clockwise from the top.
  const auto onEdge = [&](float angle) {
    const Vec2 direction{std::sin(angle), std::cos(angle)};
    return center + direction / std::max(std::abs(direction.x), std::abs(direction.y)) * half;
  };
  add(center, color);
  add(onEdge(0), color);
  for (float corner = quarter / 2; corner < end; corner += quarter)
    add(onEdge(corner * side), color);
  const Vec2 last = onEdge(end * side);
  add(last, color);
  for (std::uint32_t i = first + 1; i + 1 < mesh.vertices.size(); ++i) {
    for (const std::uint32_t corner : {first, i, i + 1})
      mesh.triangles.push_back(corner);
  }
  if (std::abs(share) >= 1)
    return;

  // Fades out the moving edge over one pixel.
  const Vec2 along = (last - center) / (last - center).Length();
  const Vec2 beyond = Vec2{along.y, -along.x} * (side / pixelsPerUnit);
  const std::uint32_t edge = mesh.vertices.size() - 1;
  Color32 clear = color;
  clear.a = 0;
  add(last + beyond, clear);
  add(center + beyond, clear);
  for (const std::uint32_t corner : {first, edge, edge + 1, edge + 1, edge + 2, first})
    mesh.triangles.push_back(corner);
}

}  // namespace engine
