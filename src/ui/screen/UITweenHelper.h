#pragma once

#include <functional>

#include "engine/scene/Motion.h"
#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

// The ways in which windows and panels come and go. A way out notes where the target stood, and the next way
// in leads there; a target that is switched off also returns to that pose at once. So a panel looks alike
// each time, however it was shown and hidden.
//
// Each call ends with its callback, once, unless the target is destroyed. A missing target ends at once. The
// mask is the dark picture behind a window, BaseWindow::GetBgMask, or null.
namespace vessa::UITweenHelper {

using Callback = std::function<void()>;

// Pop-ups. They also move while the game's time stands still.
void PopupOpen(SceneObject* target, Graphic* mask, float maskAlpha, Callback onComplete = {});
void PopupOpen(SceneObject* target, Callback onComplete = {});
void PopupClose(SceneObject* target, Graphic* mask, Callback onComplete = {});
void PopupOpen2(SceneObject* target, Graphic* mask, Callback onComplete = {});
void PopupOpen2(SceneObject* target, Callback onComplete = {});
void PopupClose2(SceneObject* target, Graphic* mask, Callback onComplete = {});
void PopupClose2(SceneObject* target, Callback onComplete = {});
void PopupClose3(SceneObject* target, Graphic* mask, Group* group, Callback onComplete = {});

// Fades
void CanvasAlphaOpen(SceneObject* target, Callback onComplete = {});
void CanvasAlphaClose(SceneObject* target, Callback onComplete = {});
void DoFadeIn(SceneObject* target, Callback onComplete = {}, float duration = 0.3f);
void DoFadeOut(SceneObject* target, Callback onComplete = {}, float duration = 0.3f);

// Whole screens
void ScreenRightToCenter(SceneObject* target, Graphic* mask, Callback onComplete = {});
void ScreenCenterToRight(SceneObject* target, Graphic* mask, Callback onComplete = {});
void ScreenLeftToCenter(SceneObject* target, Callback onComplete = {});
void ScreenCenterToLeft(SceneObject* target, Callback onComplete = {});

// Sheets at the lower edge
Sequence PopViewMoveUp(SceneObject* content, Graphic* mask, Callback onComplete = {}, float during = 0.3f);
Sequence PopViewMoveDown(SceneObject* content, Graphic* mask, Callback onComplete = {}, float during = 0.3f);

// Flights along an arc, from where the object stands. Positions are from its anchors, in the local forms from
// its parent's pivot.
void DoAnchorPathToTargetPos(SceneObject* object, Vec2 target, Ease ease, float delayMove, float moveTime,
                             Callback onFinish = {});
void DoAnchorPathToTargetPos(SceneObject* object, Vec2 target, Ease ease, Callback onFinish = {});
void DoAnchorPathToTargetPos2(SceneObject* object, Vec2 target, Vec2 size, Ease ease, float time,
                              Callback onFinish = {});  // takes the size on its way, and fades
void DoLocalPathToTargetPos1(SceneObject* object, Vec2 target, Ease ease, Callback onFinish = {});
void DoLocalPathToTargetPos2(SceneObject* object, Vec2 target, Ease ease, Callback onFinish = {});  // fades

void DoScaleEffect(SceneObject* object, float scale, Callback onFinish = {});  // there and back

}  // namespace vessa::UITweenHelper
