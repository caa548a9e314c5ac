#pragma once

#include <memory>

#include "engine/drawing/Drawable.h"

namespace engine {
class RenderTarget;
}

// The game's screen: the pictures of all cameras without a target of their own, and above them the canvases
// without a camera.
namespace engine::screen {

// Returns the area of the game's screen in a window of this size: as large as it fits, centred.
Rect GetArea(Vec2Int pixels);
Vec2Int GetPixels();  // size of the window, or of the pictures that a run without a window draws

// Calls Draw() for each active camera, sorted by depth.
void DrawCameras();
void DrawCamera(Camera& camera);  // draws a camera into its target, if it has one; raises no events

void List(DrawList& list, Vec2Int pixels);

// Draws the pictures of the cameras, and the canvases below this z-order, in the size of the screen. Returns
// null if this run draws nothing.
std::shared_ptr<RenderTarget> DrawBelow(int order);

}  // namespace engine::screen
