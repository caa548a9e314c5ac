#pragma once

#include "engine/base/Math.h"
#include "engine/base/Reflect.h"

namespace engine {

// Position and size of an object in its parent. Anchors are shares of the parent's rectangle (0 to 1). If
// both anchors differ, the object stretches with the parent. "position" leads from the anchors to the pivot.
struct Place {
  Vec2 anchorMin{0.5f, 0.5f};
  Vec2 anchorMax{0.5f, 0.5f};
  Vec2 pivot{0.5f, 0.5f};
  Vec2 size{100, 100};  // size that is added to the distance between the anchors
  Vec3 position;
  Vec3 rotation;  // degrees around each axis
  Vec3 scale{1, 1, 1};

  bool operator==(const Place&) const = default;
};

}  // namespace engine
