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
void FillInCanvas(SceneObject& object);                // stretches it over its parent
void SetShownWidth(SceneObject& object, float width);  // whatever its anchors are
std::string CountText(int count, int most = 999);      // "999+" above it

Canvas* FindUIRoot(const SceneObject& target);  // the topmost canvas above it; null: there is none
std::vector<Canvas*> GetSortedPanel(const SceneObject& target, bool includeInactive);  // by their order
SceneObject* GetPanelDepthMaxMin(const SceneObject& target, bool isMax, bool includeInactive = true);

// Canvases and everything with a draw order of its own, below and at the target.
int GetTargetMaxPanelDepth(const SceneObject& target, bool includeInactive = true);  // -1: there is none
// Numbers them from minDepth on, in their present order.
void SetTargetMinPanelDepth(SceneObject& target, int minDepth);
// The window's own canvas first, then the others by the order that their templates give them.
void ReCalcRenderOrder(BaseWindow& window);

// The full-size mask behind a window's content. Null: it had one already.
SceneObject* AddBgColliderToTarget(SceneObject& target, float alpha);

}  // namespace UITools
}  // namespace vessa
