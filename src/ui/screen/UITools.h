#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace engine {
class Canvas;
}

namespace vessa {

class BaseWindow;

namespace UITools {

void AddChildToTarget(SceneObject& target, SceneObject& child, bool resetPosition = false,
                      bool setLayerFromParent = false);
void FillInCanvas(SceneObject& object);  // stretches the object over its parent
// sets the visible width, however the object is anchored
void SetShownWidth(SceneObject& object, float width);
// Returns the count as a text. Above the limit, returns the limit with a plus, such as "999+".
std::string CountText(int count, int most = 999);

// Returns the topmost canvas at the target or above it, or null if there is none.
Canvas* FindUIRoot(const SceneObject& target);
// Returns the canvases of the target and the objects below it, sorted by draw order.
std::vector<Canvas*> GetSortedPanel(const SceneObject& target, bool includeInactive);
SceneObject* GetPanelDepthMaxMin(const SceneObject& target, bool isMax, bool includeInactive = true);

// Returns the highest draw order of all canvases and IRenderOrder components, of the target and the objects
// below it. -1 if there is none.
int GetTargetMaxPanelDepth(const SceneObject& target, bool includeInactive = true);
// Numbers the draw orders of a target's canvases and IRenderOrder components from minDepth on. Their sequence
// stays the same.
void SetTargetMinPanelDepth(SceneObject& target, int minDepth);
// Numbers a window's draw orders anew: first the window's own canvas, then the others in the order that their
// templates give them.
void ReCalcRenderOrder(BaseWindow& window);

// Adds a full-size mask behind a window's content. Returns null if the window has one already.
SceneObject* AddBgColliderToTarget(SceneObject& target, float alpha);

}  // namespace UITools
}  // namespace vessa
