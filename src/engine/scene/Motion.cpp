/*
 * Builds motions from two functions: one reads the start value when the motion begins, the other
 * sets the value for a given progress. Most factories only pick a getter and a setter, and
 * Change() joins them with the target and the end value. Both functions check the target first,
 * since it may be destroyed while the motion waits or plays.
 */
#include "engine/scene/Motion.h"

#include <functional>

#include "engine/base/Path.h"
#include "engine/scene/Group.h"
#include "engine/scene/LayoutItem.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"

namespace engine {

// Works on a temporary, so it can directly follow a factory, as in MoveTo(object, position,
// 1).With(ease).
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

// Makes a motion to the value "to" from the value that "get" returns when the motion begins.
template <class Target, class Value, class Get, class Set>
static Motion Change(Target& target, Value to, float seconds, Get get, Set set)
{
  struct Way {
    Ref<Target> target;
    Value from, to;
  };
  // Shared by both functions, so that the start value stored by "begin" reaches "apply", even
  // after the motion has been copied.
  const auto way = std::make_shared<Way>(Way{&target, {}, to});
  return {.seconds = seconds,
          .begin =
              [way, get] {
                if (way->target)
                  way->from = std::invoke(get, *way->target);
              },
          .apply =
              [way, set](float share) {
                // At the end the exact target value is set, without the rounding of Lerp().
                if (way->target)
                  std::invoke(set, *way->target, share == 1 ? way->to : Lerp(way->from, way->to, share));
              }};
}

Motion MoveTo(SceneObject& object, Vec2 position, float seconds)
{
  return Change(object, position, seconds, &SceneObject::GetPosition, &SceneObject::SetPosition);
}

Motion MoveLocalTo(SceneObject& object, Vec3 position, float seconds)
{
  return Change(object, position, seconds, &SceneObject::GetLocalPosition, &SceneObject::SetLocalPosition);
}

// The setter converts with the parent's matrix at every step, so the object keeps to its course in
// the world even if the parent moves.
Motion MoveWorldTo(SceneObject& object, Vec3 position, float seconds)
{
  return Change(object, position, seconds, &SceneObject::GetWorldPosition, &SceneObject::SetWorldPosition);
}

Motion ScaleTo(SceneObject& object, Vec3 scale, float seconds)
{
  return Change(object, scale, seconds, &SceneObject::GetScale,
                [](SceneObject& o, Vec3 value) { o.SetScale(value); });
}

// The z scale is read during this call, not when the motion begins.
Motion ScaleTo(SceneObject& object, float scale, float seconds)
{
  return ScaleTo(object, Vec3(scale, scale, object.GetScale().z), seconds);
}

// Changes Place::size, which isn't the full size of an object that stretches: -20 in a parent 300
// wide can mean a width of 280.
Motion SizeTo(SceneObject& object, Vec2 size, float seconds)
{
  return Change(
      object, size, seconds, [](SceneObject& o) { return o.GetPlace().size; },
      [](SceneObject& o, Vec2 value) { o.SetSize(value); });
}

// Each angle changes on its own and doesn't look for the shorter way: from 350 to 10 degrees, the
// object turns back through 180.
Motion RotateTo(SceneObject& object, Vec3 degrees, float seconds)
{
  return Change(
      object, degrees, seconds, [](SceneObject& o) { return o.GetPlace().rotation; },
      [](SceneObject& o, Vec3 value) { o.SetRotation(value); });
}

Motion ColorTo(Graphic& graphic, Color color, float seconds)
{
  return Change(graphic, color, seconds, &Graphic::GetColor, &Graphic::SetColor);
}

Motion FadeTo(Graphic& graphic, float alpha, float seconds)
{
  return Change(graphic, alpha, seconds, &Graphic::GetAlpha, &Graphic::SetAlpha);
}

Motion FadeTo(Group& group, float alpha, float seconds)
{
  return Change(group, alpha, seconds, &Group::GetAlpha, &Group::SetAlpha);
}

Motion FillTo(Image& image, float fill, float seconds)
{
  return Change(image, fill, seconds, &Image::GetFill, &Image::SetFill);
}

// Each step marks the layout around the item, so its neighbours move along.
Motion PreferredSizeTo(LayoutItem& item, Vec2 size, float seconds)
{
  return Change(item, size, seconds, &LayoutItem::GetPreferredSize, &LayoutItem::SetPreferredSize);
}

// The start value is already known, so "begin" stays empty.
Motion NumberTo(float from, float to, float seconds, std::function<void(float)> set)
{
  return {.seconds = seconds, .apply = [=](float share) { set(share == 1 ? to : Lerp(from, to, share)); }};
}

Motion MoveWorldAlong(SceneObject& object, std::vector<Vec3> points, PathKind kind, float seconds)
{
  const Ref<SceneObject> target = &object;
  // Empty until the motion begins, because the first point of the path is the object's position at
  // that time. "apply" does nothing before then.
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
