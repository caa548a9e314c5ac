#pragma once

#include <memory>

#include "engine/drawing/Drawable.h"

namespace engine {
class RenderTarget;
}

// The player's screen: what all cameras without a target of their own see, and over it the canvases without
// a camera.
namespace engine::screen {

// Where the logical size lies in so many pixels: as large as it fits, in their middle.
Rect GetArea(Vec2Int pixels);
Vec2Int GetPixels();  // of the window, or of the pictures that are drawn without one

// Lets each active camera draw, in their order, with its notices.
void DrawCameras();
void DrawCamera(Camera& camera);  // without any notice; into its target, if it has one

void List(DrawList& list, Vec2Int pixels);

// What lies below this order, as large as the screen shows it. Null without drawing.
std::shared_ptr<RenderTarget> DrawBelow(int order);

}  // namespace engine::screen
