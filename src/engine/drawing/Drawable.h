#pragma once

#include <limits>

#include "engine/base/Ref.h"
#include "engine/drawing/DrawList.h"

namespace engine {

class Camera;

// Describes what is drawn of the world, and where on the target.
struct View {
  // Camera of this view; null: the screen itself, which shows the canvases without a camera.
  Maybe<Camera> camera;
  // Transformation from the world to pixels of the target, counted from its lower left corner.
  Matrix toTarget;
  Rect area;                // the part of the target that may be drawn on, in pixels
  float pixelsPerUnit = 1;  // pixels for one unit of the world
  float alpha = 1;  // opacity of the groups around a drawable; shaders of meshes receive it as _GroupAlpha
  // Only canvases and drawables with a lower order are drawn.
  int belowOrder = std::numeric_limits<int>::max();

  // Returns the area of the whole window in pixels, if "area" is the game's screen, which lies in its middle.
  Rect GetWindow() const { return Rect::Between({}, area.Min() + area.Max()); }
};

// Adds everything that is visible in this view: canvases, meshes and particles. They are sorted by
// GetOrder(), and by their position in the scene tree if the order is equal.
void DrawScene(const View& view, DrawList& list);

// Interface of components that draw themselves between the canvases, such as mesh renderers and particles. A
// drawable inside a canvas is drawn by the camera of the outermost canvas around it, any other by each camera
// that shows its layer.
class Drawable {
public:
  virtual ~Drawable() = default;
  virtual int GetOrder() const = 0;
  virtual void Draw(const View& view, DrawList& list) = 0;
};

}  // namespace engine
