/*
 * Draws a dark layer with a round hole and decides which touches the hole lets through. The shadow
 * works on the image of the same object: SetCircle turns local coordinates into shares, the
 * setters clamp them, and both the mesh and the touch test turn them back with the element's
 * present size. The drawn circle and the touch area therefore agree, also while an animation
 * changes the radius.
 */
#include "ui/guides/CircleGuideImage.h"

#include <cmath>
#include <numbers>

#include "engine/scene/Canvas.h"

namespace vessa {

void CircleGuideImage::SetCenter(Vec2 center)
{
  m_centerX = std::clamp(center.x, -1.5f, 1.5f);
  m_centerY = std::clamp(center.y, -1.5f, 1.5f);
  MarkChanged();
}

void CircleGuideImage::SetRadius(float radius)
{
  m_radius = std::clamp(radius, 0.0f, 10.0f);
  MarkChanged();
}

// Builds two rings around the clear circle: its soft edge, and the dark area up to beyond the farthest
// corner.
void CircleGuideImage::MakeMesh(Mesh& mesh)
{
  constexpr int segments = 72;
  const Rect rect = GetObject().GetRect();
  const Vec2 middle = rect.Min() + GetCenter() * rect.Size();
  const float radius = m_radius * rect.width, edge = m_smooth * rect.width;
  // The centre may lie 2.5 sizes from the opposite corner in both directions, about 3.54 times the
  // longer side on the diagonal, so 4 is enough.
  const float outside = 4 * std::max(rect.width, rect.height) + radius;
  const Color dark = GetColor(), clear(dark.r, dark.g, dark.b, 0);
  const std::pair<float, Color> rings[] = {
      {std::max(radius - edge, 0.0f), clear}, {radius + edge, dark}, {outside, dark}};
  // The last direction repeats the first, so the triangles below need no wrap-around.
  for (int i = 0; i <= segments; ++i) {
    const float angle = float(i) / segments * 2 * std::numbers::pi_v<float>;
    const Vec2 direction(std::cos(angle), std::sin(angle));
    for (const auto& [distance, color] : rings)
      mesh.vertices.push_back({.position = Vec3(middle + direction * distance), .color = color});
  }
  for (std::uint32_t i = 0; i < segments * 3; i += 3) {
    for (const std::uint32_t ring : {0u, 1u}) {
      // Each direction has three vertices, so adding 3 leads to the same ring in the next
      // direction: i = 0 and ring = 1 give 1, 2, 4, 5.
      const std::uint32_t a = i + ring, b = a + 1, c = a + 3, d = b + 3;
      mesh.triangles.insert(mesh.triangles.end(), {a, b, c, c, b, d});
    }
  }
}

void CircleGuideShadow::SetCircle(Vec2 center, float radius)
{
  const Rect rect = GetObject().GetRect();
  GetImage().SetCenter((center - rect.Min()) / rect.Size());
  GetImage().SetRadius(radius / rect.width);
}

void CircleGuideShadow::PlayAnimation(float startR, float endR, float time, std::function<void()> onFinish)
{
  // An older animation would otherwise go on setting the radius too.
  m_animation.Kill();
  m_animation = Tween(startR, endR, time, [this](float radius) { GetImage().SetRadius(radius); })
                    .SetEase(Ease::Linear)
                    .OnComplete(std::move(onFinish));
}

bool CircleGuideShadow::TakesTouch(Vec2 screenPoint)
{
  if (!isReady)
    return true;
  const Rect rect = GetObject().GetRect();
  const Vec2 point = GetObject().GetAbove<Canvas>()->ScreenToLocal(screenPoint, GetObject());
  const Vec2 middle = rect.Min() + GetImage().GetCenter() * rect.Size();
  return (point - middle).Length() > GetImage().GetRadius() * rect.width;
}

}  // namespace vessa
