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

// Functions about the canvas and the screen. Sizes are in canvas units unless noted. While no UIManager
// exists, the screen size in pixels is used instead.
namespace GameUtil {

Vec2 GetUICanvasSize();
Vec2 GetUICanvasDesignResolution();
Vec2 GetCanvasRatio();     // canvas size relative to the phone design of 1080 x 1920
Vec2 GetPadCanvasRatio();  // canvas size relative to the tablet design of 1536 x 1920
float GetOriginalAspect();
float GetCurAspect();
float GetProportion_DesignSizeAndCanvasSize();
Vec2 GetScreenSize();  // screen size in pixels
Rect GetScreenSafeArea();
float GetNotchHeight();

bool IsIPad();  // whether the layouts for tablets are used
bool IsIPadByAspect();
bool IsIPhoneX();
bool IsIPadWithoutPhysicalHomeButton();
Vec2 GetIOSDevicePT();
int GetCustomIosDevivceType();

UICamera* GetUICamera();
// The functions below convert between world positions, screen pixels and the local space of the UI's root
// canvas.
Vec3 UIWorldPos_To_UICanvasLocalPos(Vec3 position);
Vec3 UICanvasLocalPos_To_UIWorldPos(Vec3 position);
Vec2 TransformUIWorldPos_To_ScreenPos(Vec3 position);
Vec3 TransformScreenPos_To_UIWorldPos(Vec2 position);
// Converts a position in the view of a camera to the position on the UI canvas that is at the same place on
// the screen. If camera is null, uses the main one.
Vec3 TransformWorldPos_To_UIWorldPos(Vec3 position, const Camera* camera = nullptr);
Vec2 UIWorldPos2AnchorPos(Vec3 position, const SceneObject& rect);
Rect WorldBounds_To_ScreenBounds(const Rect& bounds, const Camera* camera);
float ScreenSizeToWorldSize(float size, const Camera* camera);

// Computes the normalized scroll position (0 to 1) that makes the target visible. Returns false if the list
// needn't scroll, or can't because all of its content fits.
bool CalcHorizontalNormalizedPositionToShowTarget(const ScrollArea* scrollRect, const SceneObject* target,
                                                  float& position);
void SetLayerDeep(SceneObject& target, int layer);
// Places the active children in a row or column around the middle. x is the gap between them in a row, y in a
// column. Returns their total length.
float LayoutAllChildPos(SceneObject* transform, bool isHorizontal, bool isUseTextSize, float x, float y);

// The DoFade functions change the alpha of an object and of everything below it.
Sequence DoFade(UIFadeComp& fadeComp, float endValue, float duration, std::function<void()> onComplete = {});
void DoFade(SceneObject& object, float alpha);
Sequence DoFadeAnim(SceneObject& object, float initAlpha, float targetAlpha, float duration,
                    Sequence sequence = {});
// Both functions make the group take touches, even DisableCanvasGroup(): a fading object must keep touches
// from the objects behind it. If group is null, nothing happens.
void EnableCanvasGroup(Group* group);
void DisableCanvasGroup(Group* group);

// The functions below return a time span as a text in the player's language.
std::string GetTimeShowStr(TimeSpan timeSpan);  // shows the two largest units, such as "2d 3h"
std::string GetTimeShowStrDayHour(std::int64_t seconds);
std::string GetActivityTimeShowStr(TimeSpan timeSpan);  // such as "3 days left"; on the last day "5h 3m"
// such as "Start in 3 days"; on the last day "Starts in 5h 3m"
std::string GetActivityPrewarmTimeShowStr(TimeSpan timeSpan);

}  // namespace GameUtil

namespace StaticTool {
Rect GetUIBounds_Self(const SceneObject* rect);  // bounds in the local space of the UI's root canvas
}

}  // namespace vessa
