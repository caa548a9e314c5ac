#include "engine/Motion.h"

#include "engine/Group.h"
#include "engine/Image.h"
#include "engine/LayoutItem.h"
#include "engine/SceneObject.h"
#include "engine/ScrollArea.h"

namespace engine {

Motion Motion::With(Ease other) &&
{
  ease = other;
  return std::move(*this);
}

Motion Motion::With(Curve other) &&
{
  curve = std::make_shared<const Curve>(std::move(other));
  return std::move(*this);
}

// From the value that "get" reads when the motion begins.
template <class Target, class Value, class Get, class Set>
static Motion Change(Target& target, Value to, float seconds, Get get, Set set)
{
  struct Way {
    Ref<Target> target;
    Value from, to;
  };
  const auto way = std::make_shared<Way>(Way{&target, {}, to});
  return {.seconds = seconds,
          .begin =
              [way, get] {
                if (way->target)
                  way->from = get(*way->target);
              },
          .apply =
              [way, set](float share) {
                if (way->target)
                  set(*way->target, share == 1 ? way->to : Lerp(way->from, way->to, share));
              }};
}

Motion MoveTo(SceneObject& object, Vec2 position, float seconds)
{
  return Change(
      object, position, seconds, [](SceneObject& o) { return o.GetPosition(); },
      [](SceneObject& o, Vec2 value) { o.SetPosition(value); });
}

Motion MoveLocalTo(SceneObject& object, Vec3 position, float seconds)
{
  return Change(
      object, position, seconds, [](SceneObject& o) { return o.GetLocalPosition(); },
      [](SceneObject& o, Vec3 value) { o.SetLocalPosition(value); });
}

Motion MoveWorldTo(SceneObject& object, Vec3 position, float seconds)
{
  return Change(
      object, position, seconds, [](SceneObject& o) { return o.GetWorldPosition(); },
      [](SceneObject& o, Vec3 value) { o.SetWorldPosition(value); });
}

Motion ScaleTo(SceneObject& object, Vec3 scale, float seconds)
{
  return Change(
      object, scale, seconds, [](SceneObject& o) { return o.GetScale(); },
      [](SceneObject& o, Vec3 value) { o.SetScale(value); });
}

Motion ScaleTo(SceneObject& object, float scale, float seconds)
{
  return ScaleTo(object, Vec3(scale, scale, object.GetScale().z), seconds);
}

Motion SizeTo(SceneObject& object, Vec2 size, float seconds)
{
  return Change(
      object, size, seconds, [](SceneObject& o) { return o.GetPlace().size; },
      [](SceneObject& o, Vec2 value) { o.SetSize(value); });
}

Motion RotateTo(SceneObject& object, Vec3 degrees, float seconds)
{
  return Change(
      object, degrees, seconds, [](SceneObject& o) { return o.GetPlace().rotation; },
      [](SceneObject& o, Vec3 value) { o.SetRotation(value); });
}

Motion ColorTo(Graphic& graphic, Color color, float seconds)
{
  return Change(
      graphic, color, seconds, [](Graphic& g) { return g.GetColor(); },
      [](Graphic& g, Color value) { g.SetColor(value); });
}

Motion FadeTo(Graphic& graphic, float alpha, float seconds)
{
  return Change(
      graphic, alpha, seconds, [](Graphic& g) { return g.GetAlpha(); },
      [](Graphic& g, float value) { g.SetAlpha(value); });
}

Motion FadeTo(Group& group, float alpha, float seconds)
{
  return Change(
      group, alpha, seconds, [](Group& g) { return g.GetAlpha(); },
      [](Group& g, float value) { g.SetAlpha(value); });
}

Motion FillTo(Image& image, float fill, float seconds)
{
  return Change(
      image, fill, seconds, [](Image& i) { return i.GetFill(); },
      [](Image& i, float value) { i.SetFill(value); });
}

Motion ScrollTo(ScrollArea& area, Vec2 normalizedPosition, float seconds)
{
  return Change(
      area, normalizedPosition, seconds, [](ScrollArea& a) { return a.GetNormalizedPosition(); },
      [](ScrollArea& a, Vec2 value) { a.SetNormalizedPosition(value); });
}

Motion PreferredSizeTo(LayoutItem& item, Vec2 size, float seconds)
{
  return Change(
      item, size, seconds, [](LayoutItem& i) { return i.GetPreferredSize(); },
      [](LayoutItem& i, Vec2 value) { i.SetPreferredSize(value); });
}

Motion NumberTo(float from, float to, float seconds, std::function<void(float)> set)
{
  return {.seconds = seconds, .apply = [=](float share) { set(share == 1 ? to : Lerp(from, to, share)); }};
}

// The point of a path at a place from 0 to the number of its pieces.
static Vec3 PointOf(const std::vector<Vec3>& points, PathKind kind, int piece, float t)
{
  if (kind == PathKind::Linear)
    return Lerp(points[piece], points[piece + 1], t);
  if (kind == PathKind::Bezier) {
    const Vec3* const p = &points[piece * 3];
    const float rest = 1 - t;
    return p[0] * (rest * rest * rest) + p[1] * (3 * rest * rest * t) + p[2] * (3 * rest * t * t) +
           p[3] * (t * t * t);
  }
  const int last = int(points.size()) - 1;
  const Vec3 a = points[std::max(piece - 1, 0)], b = points[piece], c = points[piece + 1],
             d = points[std::min(piece + 2, last)];
  return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
          (b * 3 - a - c * 3 + d) * (t * t * t)) *
         0.5f;
}

namespace {

// A path cut into short straight lines, so that the object moves along it evenly.
class Path {
public:
  Path(const std::vector<Vec3>& points, PathKind kind)
  {
    const int pieces = (int(points.size()) - 1) / (kind == PathKind::Bezier ? 3 : 1);
    const int steps = kind == PathKind::Linear ? 1 : 16;
    Add(points.front());
    for (int i = 0; i < pieces * steps; ++i)
      Add(PointOf(points, kind, i / steps, float(i % steps + 1) / steps));
  }

  Vec3 At(float share) const
  {
    const float way = share * m_ways.back();
    const auto next = std::ranges::upper_bound(m_ways, way) - m_ways.begin();
    const auto to = std::clamp<std::ptrdiff_t>(next, 1, std::ssize(m_ways) - 1);
    if (std::ssize(m_ways) == 1 || m_ways[to] == m_ways[to - 1])
      return m_points.back();
    return Lerp(m_points[to - 1], m_points[to], (way - m_ways[to - 1]) / (m_ways[to] - m_ways[to - 1]));
  }

private:
  void Add(Vec3 point)
  {
    m_ways.push_back(m_ways.empty() ? 0 : m_ways.back() + (point - m_points.back()).Length());
    m_points.push_back(point);
  }

  std::vector<Vec3> m_points;
  std::vector<float> m_ways;  // from the start to each point
};

}  // namespace

Motion MoveWorldAlong(SceneObject& object, std::vector<Vec3> points, PathKind kind, float seconds)
{
  const Ref<SceneObject> target = &object;
  const auto path = std::make_shared<std::optional<Path>>();
  return {.seconds = seconds,
          .begin =
              [=] {
                if (!target)
                  return;
                std::vector<Vec3> all{target->GetWorldPosition()};
                all.insert(all.end(), points.begin(), points.end());
                path->emplace(all, kind);
              },
          .apply =
              [=](float share) {
                if (target && *path)
                  target->SetWorldPosition((*path)->At(share));
              }};
}

}  // namespace engine
