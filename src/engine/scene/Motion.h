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

// A timed change of something, for a Sequence to play. It reads where it starts from when its turn comes, and
// does nothing once its target is gone.
struct Motion {
  float seconds = 0;
  std::function<void()> begin;         // may be empty
  std::function<void(float)> apply;    // the eased share of the way
  std::optional<Ease> ease;            // none: the one of the sequence
  std::shared_ptr<const Curve> curve;  // instead of the ease

  Motion With(Ease other) &&;
  Motion With(Curve other) &&;
};

Motion MoveTo(SceneObject& object, Vec2 position, float seconds);       // from its anchors, as Place has it
Motion MoveLocalTo(SceneObject& object, Vec3 position, float seconds);  // from its parent's pivot
Motion MoveWorldTo(SceneObject& object, Vec3 position, float seconds);

// The path starts where the object is then.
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
