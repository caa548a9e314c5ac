#pragma once

#include <limits>

#include "engine/base/Ref.h"
#include "engine/drawing/DrawList.h"

namespace engine {

class Camera;

// What is shown of the world, and where it lands on the target that is drawn into.
struct View {
  Maybe<Camera> camera;     // null: the screen itself, for the canvases that have no camera
  Matrix toTarget;          // from the world to the target's pixels, from its lower left corner
  Rect area;                // the pixels that it fills
  float pixelsPerUnit = 1;  // of the world
  float alpha = 1;          // of the groups above; shaders of meshes get it as _GroupAlpha
  int belowOrder = std::numeric_limits<int>::max();  // canvases and the like from this order on are left out
};

// Adds everything that this view shows: canvases, meshes and particles by their order, equal ones in the
// order of the tree.
void DrawScene(const View& view, DrawList& list);

// A component that draws itself among the canvases: mesh renderers, particles. What lies below a canvas is
// seen through the view of the topmost one, all else by each camera that sees its layer.
class Drawable {
public:
  virtual ~Drawable() = default;
  virtual int GetOrder() const = 0;
  virtual void Draw(const View& view, DrawList& list) = 0;
};

}  // namespace engine
