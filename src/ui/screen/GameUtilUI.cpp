/*
 * Answers questions about screen and canvas, converts positions between their coordinate systems,
 * and offers helpers for layout, fading and time texts. Most size and position functions go
 * through GetUI() and GetRoot(); if these return null, they fall back to screen values, the
 * unchanged position or the origin. Conversions between world and canvas use the root canvas's
 * matrix, and those from other cameras take the way over screen pixels. The time texts build on
 * GetTimeShowStr(), which the activity functions use for short spans.
 */
#include "ui/screen/GameUtilUI.h"

#include <array>

#include "config/Texts.h"
#include "engine/base/Format.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Group.h"
#include "engine/widgets/ScrollArea.h"
#include "engine/widgets/Text.h"
#include "framework/Ask.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/StaticTool.h"
#include "sdk/SDKManager.h"
#include "ui/screen/UIFadeComp.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static UIManager* GetUI()
{
  return UIManager::InstanceNotAutoCreate();
}

static SceneObject* GetRoot()
{
  // A result that isn't null also proves that the UI manager and its canvas exist, so callers use
  // both without another test.
  Canvas* const canvas = GetUI() ? GetUI()->GetRootCanvas() : nullptr;
  return canvas ? &canvas->GetObject() : nullptr;
}

Vec2 GameUtil::GetUICanvasSize()
{
  return GetUI() ? GetUI()->GetCanvasActiveSize() : Application::GetScreenSize();
}

Vec2 GameUtil::GetUICanvasDesignResolution()
{
  return GetUI() ? GetUI()->GetCanvasDesignResolution() : Application::GetScreenSize();
}

Vec2 GameUtil::GetCanvasRatio()
{
  // A canvas of 1080 x 2400 gives (1, 1.25).
  return GetUICanvasSize() / Vec2{1080, 1920};
}

Vec2 GameUtil::GetPadCanvasRatio()
{
  return GetUICanvasSize() / Vec2{1536, 1920};
}

float GameUtil::GetOriginalAspect()
{
  // This is 1080 / 1920, width by height as in GetCurAspect().
  return 0.5625f;
}

float GameUtil::GetCurAspect()
{
  const Vec2 size = Application::GetScreenSize();
  return size.x / size.y;
}

float GameUtil::GetProportion_DesignSizeAndCanvasSize()
{
  const float width = GetUICanvasSize().x;
  // A width below 1 would make the quotient useless or divide by zero. A design width of 1080 on a
  // canvas of 1350 gives 0.8.
  return width < 1 ? 1 : GetUICanvasDesignResolution().x / width;
}

Vec2 GameUtil::GetScreenSize()
{
  return GetUI() ? GetUI()->GetScreenSize() : Application::GetScreenSize();
}

Rect GameUtil::GetScreenSafeArea()
{
  const Vec2 size = Application::GetScreenSize();
  return GetUI() ? GetUI()->GetScreenSaveArea() : Rect{0, 0, size.x, size.y};
}

float GameUtil::GetNotchHeight()
{
  const float height = GetScreenSize().y;
  const Rect safe = GetScreenSafeArea();
  const float unsafe = height - safe.height;
  // Removes the strip below the safe area, so that only the one above it counts. With a height of
  // 2400 and a safe area of 2220 starting at 60, 180 are unsafe and 120 of them lie at the top. On
  // a canvas 1920 high this gives 96.
  const float band = safe.y <= unsafe ? unsafe - safe.y : unsafe;
  return band * GetUICanvasSize().y / height;
}

bool GameUtil::IsIPad()
{
  // The SDK is only asked if the aspect doesn't settle it.
  return IsIPadByAspect() || Ask(&SDKManager::IsTablet);
}

bool GameUtil::IsIPadByAspect()
{
  const Vec2 size = GetUICanvasSize();
  // 1536 x 2048 has an aspect of 0.75 and counts, 1080 x 1920 with 0.5625 doesn't.
  return size.x / size.y >= 0.65f;
}

bool GameUtil::IsIPhoneX()
{
  return false;
}

bool GameUtil::IsIPadWithoutPhysicalHomeButton()
{
  return false;
}

Vec2 GameUtil::GetIOSDevicePT()
{
  return {};
}

int GameUtil::GetCustomIosDevivceType()
{
  static constexpr std::array<Vec2, 7> sizes{
      {{828, 1792}, {1125, 2436}, {1242, 2688}, {750, 1334}, {1080, 2340}, {1170, 2532}, {1284, 2778}}};
  // The result is the place in the list, so the order of the sizes matters. 1170 x 2532 gives 5,
  // and a size that isn't listed gives 7. Width and height must match exactly.
  return int(std::ranges::find(sizes, Application::GetScreenSize()) - sizes.begin());
}

UICamera* GameUtil::GetUICamera()
{
  return GetUI() ? GetUI()->GetUICamera() : nullptr;
}

Vec3 GameUtil::UIWorldPos_To_UICanvasLocalPos(Vec3 position)
{
  // Reverses UICanvasLocalPos_To_UIWorldPos().
  return GetRoot() ? GetRoot()->GetToWorld().Inverse() * position : position;
}

Vec3 GameUtil::UICanvasLocalPos_To_UIWorldPos(Vec3 position)
{
  return GetRoot() ? GetRoot()->GetToWorld() * position : position;
}

Vec2 GameUtil::TransformUIWorldPos_To_ScreenPos(Vec3 position)
{
  return GetRoot() ? GetUI()->GetRootCanvas()->WorldToScreen(position) : Vec2(position);
}

Vec3 GameUtil::TransformScreenPos_To_UIWorldPos(Vec2 position)
{
  if (!GetRoot())
    return {0, 0};
  // ScreenToLocal() yields a position relative to the root, which still has to be turned into a
  // world position.
  return UICanvasLocalPos_To_UIWorldPos(GetUI()->GetRootCanvas()->ScreenToLocal(position, *GetRoot()));
}

Vec3 GameUtil::TransformWorldPos_To_UIWorldPos(Vec3 position, const Camera* camera)
{
  // Without a given camera the main one is used; if there is none either, the result is the
  // origin.
  const Camera* const used = camera ? camera : Camera::Main();
  return used ? TransformScreenPos_To_UIWorldPos(used->WorldToScreen(position)) : Vec3{0, 0};
}

Vec2 GameUtil::UIWorldPos2AnchorPos(Vec3 position, const SceneObject& rect)
{
  if (!GetRoot())
    return Vec2(position);
  // Screen pixels are the link between the two systems; the result is relative to rect.
  return GetUI()->GetRootCanvas()->ScreenToLocal(TransformUIWorldPos_To_ScreenPos(position), rect);
}

Rect GameUtil::WorldBounds_To_ScreenBounds(const Rect& bounds, const Camera* camera)
{
  if (!camera)
    return {};
  return Rect::Between(camera->WorldToScreen(bounds.Min()), camera->WorldToScreen(bounds.Max()));
}

float GameUtil::ScreenSizeToWorldSize(float size, const Camera* camera)
{
  // m_size is taken as half the visible height in world units. With a size of 5 and a screen
  // height of 2000, 100 pixels are 0.5 units.
  return camera ? camera->m_size / (Application::GetScreenSize().y / 2) * size : 0;
}

bool GameUtil::CalcHorizontalNormalizedPositionToShowTarget(const ScrollArea* scrollRect,
                                                            const SceneObject* target, float& position)
{
  // The output is set in every case: it keeps the current scroll position if no scrolling is
  // needed, and is 0 if an argument is null.
  position = scrollRect && target ? scrollRect->GetNormalizedPosition().x : 0;
  if (!scrollRect || !target)
    return false;
  // Maps an object's rectangle into the viewport's space, so that all edges can be compared
  // directly.
  const auto in = [&](const SceneObject& object) {
    const Matrix map = scrollRect->GetViewport().GetToWorld().Inverse() * object.GetToWorld();
    return Rect::Between(Vec2(map * object.GetRect().Min()), Vec2(map * object.GetRect().Max()));
  };
  const Rect viewport = scrollRect->GetViewport().GetRect();
  const Rect content = in(scrollRect->GetContent());
  const Rect shown = in(*target);
  // This is the distance the content can scroll. If the content fits into the viewport, there is
  // nothing to scroll and nothing to divide by.
  const float way = content.width - viewport.width;
  if (way <= 0)
    return false;
  constexpr float tolerance = 0.1f;
  const float left = shown.x - content.x;
  // Scrolls just far enough to align the hidden edge. For content 1000 wide in a viewport of 400,
  // way is 600. A target hidden on the left at 300 gives 0.5; one 100 wide, hidden on the right at
  // 700, gives 400 / 600. If both edges are hidden, the left one wins.
  if (viewport.x - shown.x > tolerance)
    position = left / way;
  else if (shown.Max().x - viewport.Max().x > tolerance)
    position = (left + shown.width - viewport.width) / way;
  else
    return false;
  return true;
}

void GameUtil::SetLayerDeep(SceneObject& target, int layer)
{
  target.SetLayer(layer);
}

float GameUtil::LayoutAllChildPos(SceneObject* transform, bool isHorizontal, bool isUseTextSize, float x,
                                  float y)
{
  if (!transform)
    return 0;
  std::vector<SceneObject*> placed;
  for (const auto& child : transform->GetChildren()) {
    if (child->IsActive())
      placed.push_back(child.get());
  }
  // A text can be measured by the size it prefers instead of its rectangle; children without a
  // Text use the rectangle in either case.
  const auto length = [&](SceneObject& child) {
    Text* const text = isUseTextSize ? child.Get<Text>() : nullptr;
    const Vec2 size = text ? text->GetPreferredSize() : child.GetRect().Size();
    return isHorizontal ? size.x : size.y;
  };
  // A column counts hidden children in its spacing, a row doesn't.
  const std::size_t gaps = isHorizontal ? placed.size() : transform->GetChildren().size();
  // The conversion to int lets zero children give -1, which becomes 0; an unsigned value would
  // wrap around.
  float total = float(std::max<int>(int(gaps) - 1, 0)) * (isHorizontal ? x : y);
  for (SceneObject* const child : placed)
    total += length(*child);

  // The block is centred on 0; a row runs to the right, a column downwards. Three children 100
  // wide with a gap of 20 take 340, start at -170 and, with pivots of 0.5, land at -120, 0 and
  // 120.
  float start = isHorizontal ? -total / 2 : total / 2;
  for (SceneObject* const child : placed) {
    const Vec2 position = child->GetPosition();
    const Vec2 pivot = child->GetPlace().pivot;
    if (isHorizontal) {
      child->SetPosition({start + length(*child) * pivot.x, position.y});
      start += length(*child) + x;
    } else {
      // The pivot is measured from the lower edge, but start is the upper one, hence 1 - pivot.y.
      child->SetPosition({position.x, start - length(*child) * (1 - pivot.y)});
      start -= length(*child) + y;
    }
  }
  return total;
}

Sequence GameUtil::DoFade(UIFadeComp& fadeComp, float endValue, float duration,
                          std::function<void()> onComplete)
{
  Group& group = fadeComp.GetAlphaGroup();
  DisableCanvasGroup(&group);
  // The callback holds group by reference, so the group must still exist when the fade completes.
  return Sequence(&fadeComp).Append(FadeTo(group, endValue, duration)).OnComplete([&group, onComplete] {
    EnableCanvasGroup(&group);
    if (onComplete)
      onComplete();
  });
}

void GameUtil::DoFade(SceneObject& object, float alpha)
{
  // Adds a Group if the object has none.
  object.GetOrAdd<Group>().SetAlpha(alpha);
}

Sequence GameUtil::DoFadeAnim(SceneObject& object, float initAlpha, float targetAlpha, float duration,
                              Sequence sequence)
{
  Group& group = object.GetOrAdd<Group>();
  // Takes effect at once, not when the sequence begins to play.
  group.SetAlpha(initAlpha);
  // An active sequence is extended and its fade runs from time 0 beside the steps it already has.
  // Otherwise a new one is made, so callers must go on with the returned sequence.
  if (!sequence.IsActive())
    sequence = Sequence(&object);
  return sequence.Insert(0, FadeTo(group, targetAlpha, duration));
}

void GameUtil::EnableCanvasGroup(Group* group)
{
  if (group)
    group->m_takesTouches = true;
}

void GameUtil::DisableCanvasGroup(Group* group)
{
  EnableCanvasGroup(group);
}

std::string GameUtil::GetTimeShowStr(TimeSpan timeSpan)
{
  using DataHelper::GetLocalizationText;
  // The comparisons are strict, so exactly one day is shown as "24h 0m" and exactly one minute as
  // "0m 60s".
  if (timeSpan.TotalDays() > 1)
    return Format(GetLocalizationText("{0}d {1}h"), timeSpan.Days(), timeSpan.Hours());
  if (timeSpan.TotalHours() > 1)
    return Format(GetLocalizationText("{0}h {1}m"), int(timeSpan.TotalHours()), timeSpan.Minutes());
  if (timeSpan.TotalMinutes() > 1)
    return Format(GetLocalizationText("{0}m {1}s"), int(timeSpan.TotalMinutes()), timeSpan.Seconds());
  // A span that has run out is shown as 0 seconds instead of a negative number.
  return Format(GetLocalizationText("{0}m {1}s"), 0, std::max(0, int(timeSpan.TotalSeconds())));
}

std::string GameUtil::GetTimeShowStrDayHour(std::int64_t seconds)
{
  return GetTimeShowStr(StaticTool::SecondTimestampToTimeSpan(seconds));
}

std::string GameUtil::GetActivityTimeShowStr(TimeSpan timeSpan)
{
  if (timeSpan.TotalDays() <= 1)
    return GetTimeShowStr(timeSpan);
  // Only whole days count: 3.5 days give 3.
  return Format(DataHelper::GetLocalizationText("{0} days left"), timeSpan.Days());
}

std::string GameUtil::GetActivityPrewarmTimeShowStr(TimeSpan timeSpan)
{
  // Exactly one day already belongs to the text with days here, unlike in
  // GetActivityTimeShowStr().
  if (timeSpan.TotalDays() < 1)
    return Format(DataHelper::GetLocalizationText("Starts in {0}"), GetTimeShowStr(timeSpan));
  return Format(DataHelper::GetLocalizationText("Start in {0} days"), timeSpan.Days());
}

Rect StaticTool::GetUIBounds_Self(const SceneObject* rect)
{
  if (!rect)
    return {};
  Rect bounds;
  bool isFirst = true;
  for (const Vec3 corner : rect->GetWorldCorners()) {
    const Vec2 point(GameUtil::UIWorldPos_To_UICanvasLocalPos(corner));
    const Rect own{point.x, point.y, 0, 0};
    // The first corner replaces the empty start value, which would otherwise take part in the
    // union. For a rotated object the result is the upright rectangle around it.
    bounds = std::exchange(isFirst, false) ? own : bounds.Union(own);
  }
  return bounds;
}

}  // namespace vessa
