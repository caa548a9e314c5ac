#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/Ease.h"

namespace engine {

class Graphic;
class Group;
class Image;
class LayoutItem;
enum class PathKind : std::int32_t;
class SceneObject;

// A timed change of a value, played by a Sequence. The start value is read when the motion first begins,
// except for NumberTo(). If the target is destroyed, the motion does nothing.
struct Motion {
  float seconds = 0;
  std::function<void()> begin;         // called when the motion first begins; may be empty
  std::function<void(float)> apply;    // called with the progress after easing: 0 is the start, 1 the end
  std::optional<Ease> ease;            // ease of this motion; empty: the ease of the sequence
  std::shared_ptr<const Curve> curve;  // replaces the ease if it isn't null

  Motion With(Ease other) &&;
  Motion With(Curve other) &&;
};

// The position is relative to the anchors, like Place::position.
Motion MoveTo(SceneObject& object, Vec2 position, float seconds);
// The position is relative to the parent's pivot.
Motion MoveLocalTo(SceneObject& object, Vec3 position, float seconds);
Motion MoveWorldTo(SceneObject& object, Vec3 position, float seconds);

// The path starts at the object's position when the motion begins.
Motion MoveWorldAlong(SceneObject& object, std::vector<Vec3> points, PathKind kind, float seconds);

Motion ScaleTo(SceneObject& object, Vec3 scale, float seconds);
Motion ScaleTo(SceneObject& object, float scale, float seconds);
Motion SizeTo(SceneObject& object, Vec2 size, float seconds);
Motion RotateTo(SceneObject& object, Vec3 degrees, float seconds);
Motion ColorTo(Graphic& graphic, Color color, float seconds);
Motion FadeTo(Graphic& graphic, float alpha, float seconds);
Motion FadeTo(Group& group, float alpha, float seconds);
Motion FillTo(Image& image, float fill, float seconds);
Motion PreferredSizeTo(LayoutItem& item, Vec2 size, float seconds);
Motion NumberTo(float from, float to, float seconds, std::function<void(float)> set);

}  // namespace engine
