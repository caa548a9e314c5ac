#pragma once

#include <functional>

#include "engine/scene/Motion.h"
#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

// Transitions that show and hide windows and panels. Hiding stores the target's pose (scale, position and
// alpha), and the next transition that shows the target ends in that pose. A target that is deactivated
// returns to the pose at once. So a panel always looks the same, however it was shown and hidden before.
// Exceptions: PopupOpen() ends at scale 1, and screens that slide in from a side end at x = 0.
//
// The callback is called exactly once, unless the target is destroyed. If the target is null, it is called at
// once. The mask is the dark picture behind a window, BaseWindow::GetBgMask, or null.
namespace vessa::UITweenHelper {

using Callback = std::function<void()>;

// Pop-up transitions. They run in real time, so they also work while the game time is paused.
void PopupOpen(SceneObject* target, Graphic* mask, float maskAlpha, Callback onComplete = {});
void PopupOpen(SceneObject* target, Callback onComplete = {});
void PopupClose(SceneObject* target, Graphic* mask, Callback onComplete = {});
void PopupOpen2(SceneObject* target, Graphic* mask, Callback onComplete = {});
void PopupOpen2(SceneObject* target, Callback onComplete = {});
void PopupClose2(SceneObject* target, Graphic* mask, Callback onComplete = {});
void PopupClose2(SceneObject* target, Callback onComplete = {});
void PopupClose3(SceneObject* target, Graphic* mask, Group* group, Callback onComplete = {});

void CanvasAlphaOpen(SceneObject* target, Callback onComplete = {});
void CanvasAlphaClose(SceneObject* target, Callback onComplete = {});
void DoFadeIn(SceneObject* target, Callback onComplete = {}, float duration = 0.3f);
void DoFadeOut(SceneObject* target, Callback onComplete = {}, float duration = 0.3f);

void ScreenRightToCenter(SceneObject* target, Graphic* mask, Callback onComplete = {});
void ScreenCenterToRight(SceneObject* target, Graphic* mask, Callback onComplete = {});
void ScreenLeftToCenter(SceneObject* target, Callback onComplete = {});
void ScreenCenterToLeft(SceneObject* target, Callback onComplete = {});

// Slides a sheet at the lower edge of the screen up, by its own height. PopViewMoveDown() slides it out
// again.
Sequence PopViewMoveUp(SceneObject* content, Graphic* mask, Callback onComplete = {}, float during = 0.3f);
Sequence PopViewMoveDown(SceneObject* content, Graphic* mask, Callback onComplete = {}, float during = 0.3f);

// Flights of an object along an arc, starting at its present position. The target position is relative to the
// object's anchors, or to its parent's pivot in the DoLocalPath functions.
void DoAnchorPathToTargetPos(SceneObject* object, Vec2 target, Ease ease, float delayMove, float moveTime,
                             Callback onFinish = {});
void DoAnchorPathToTargetPos(SceneObject* object, Vec2 target, Ease ease, Callback onFinish = {});
// Like DoAnchorPathToTargetPos(), but also changes the object's size during the flight and fades it out.
void DoAnchorPathToTargetPos2(SceneObject* object, Vec2 target, Vec2 size, Ease ease, float time,
                              Callback onFinish = {});
void DoLocalPathToTargetPos1(SceneObject* object, Vec2 target, Ease ease, Callback onFinish = {});
// Like DoLocalPathToTargetPos1(), but also fades the object out.
void DoLocalPathToTargetPos2(SceneObject* object, Vec2 target, Ease ease, Callback onFinish = {});

// Scales the object by this factor and back.
void DoScaleEffect(SceneObject* object, float scale, Callback onFinish = {});

}  // namespace vessa::UITweenHelper
