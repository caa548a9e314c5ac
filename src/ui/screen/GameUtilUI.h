#pragma once

#include <functional>
#include <string>

#include "engine/base/DateTime.h"
#include "engine/scene/Sequence.h"
#include "framework/Engine.h"

namespace engine {
class Camera;
class Group;
class SceneObject;
class ScrollArea;
}  // namespace engine

namespace vessa {

class UICamera;
class UIFadeComp;

// What GameUtil knows of canvas and screen. Sizes are in canvas units where nothing else is said; before
// there is a window manager, those of the screen stand in for them.
namespace GameUtil {

Vec2 GetUICanvasSize();
Vec2 GetUICanvasDesignResolution();
Vec2 GetCanvasRatio();     // to the phones' design size
Vec2 GetPadCanvasRatio();  // to the tablets'
float GetOriginalAspect();
float GetCurAspect();
float GetProportion_DesignSizeAndCanvasSize();
Vec2 GetScreenSize();  // in pixels
Rect GetScreenSafeArea();
float GetNotchHeight();

bool IsIPad();  // whether tablets' layouts are used
bool IsIPadByAspect();
bool IsIPhoneX();
bool IsIPadWithoutPhysicalHomeButton();
Vec2 GetIOSDevicePT();
int GetCustomIosDevivceType();

// Between the world, pixels of the screen and the space of the UI's root.
UICamera* GetUICamera();
Vec3 UIWorldPos_To_UICanvasLocalPos(Vec3 position);
Vec3 UICanvasLocalPos_To_UIWorldPos(Vec3 position);
Vec2 TransformUIWorldPos_To_ScreenPos(Vec3 position);
Vec3 TransformScreenPos_To_UIWorldPos(Vec2 position);
Vec3 TransformWorldPos_To_UIWorldPos(Vec3 position, const Camera* camera = nullptr);  // null: the main one
Vec2 UIWorldPos2AnchorPos(Vec3 position, const SceneObject& rect);
Rect WorldBounds_To_ScreenBounds(const Rect& bounds, const Camera* camera);
float ScreenSizeToWorldSize(float size, const Camera* camera);

// False: the target is visible, and the list stays where it is.
bool CalcHorizontalNormalizedPositionToShowTarget(const ScrollArea* scrollRect, const SceneObject* target,
                                                  float& position);
void SetLayerDeep(SceneObject& target, int layer);
// Side by side or one below the other, around the middle. Returns their whole length.
float LayoutAllChildPos(SceneObject* transform, bool isHorizontal, bool isUseTextSize, float x, float y);

// Fades
Sequence DoFade(UIFadeComp& fadeComp, float endValue, float duration, std::function<void()> onComplete = {});
void DoFade(SceneObject& object, float alpha);
Sequence DoFadeAnim(SceneObject& object, float initAlpha, float targetAlpha, float duration,
                    Sequence sequence = {});
void EnableCanvasGroup(Group* group);
void DisableCanvasGroup(Group* group);

// In the player's language
std::string GetTimeShowStr(TimeSpan timeSpan);  // its two largest parts, as "2d 3h"
std::string GetTimeShowStrDayHour(std::int64_t seconds);
std::string GetActivityTimeShowStr(TimeSpan timeSpan);         // "3 days left"
std::string GetActivityPrewarmTimeShowStr(TimeSpan timeSpan);  // "Start in 3 days"

}  // namespace GameUtil

namespace StaticTool {
Rect GetUIBounds_Self(const SceneObject* rect);  // in the space of the UI's root
}

}  // namespace vessa
