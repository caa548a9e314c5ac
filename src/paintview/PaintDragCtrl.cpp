#include "paintview/PaintDragCtrl.h"

#include <algorithm>
#include <cmath>

#include "data/GlobalData.h"
#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/WheelPinch.h"
#include "engine/scene/Camera.h"
#include "framework/CInput.h"
#include "paint/PaintController.h"

namespace vessa {

// Pixels from which a press moves the picture, and from which it no longer paints.
static constexpr float dragDistance = 13, touchDistance = 50;
static constexpr double longPressTime = 0.5, flingTime = 0.2;
// a pinch can exceed the zoom limits by these factors
static constexpr float elasticMin = 0.6f, elasticMax = 1.7f;
static constexpr float elasticTime = 0.2f;
// Longest frame that counts for zooming, in seconds, so that a slow frame doesn't make the zoom jump.
static constexpr float longestZoomFrame = 1 / 30.0f;

bool PaintDragCtrl::IsReady() const
{
  const auto* const controller = GetObject().Get<PaintController>();
  return controller && controller->GetCurrentState() == PaintController::State::Ready;
}

void PaintDragCtrl::OnCreated()
{
  m_initialPosition = m_startPosition = m_lastPosition = GetObject().GetLocalPosition();
  m_initialScale = m_startScale = m_lastScale = GetScale();
  NotifyZoomParams(false);
  Input::SetWheelPinches([](Vec2) { return true; });
}

void PaintDragCtrl::OnFrame()
{
  if (!IsReady())
    return;
  if (IsInTweening())
    m_flingSpeed = 0;
  if (m_flingSpeed > 0) {
    Move(m_flingDirection * m_flingSpeed * Clock::FrameTime());
    m_flingSpeed = std::max(m_flingSpeed - moveInfo.moveDamping * Clock::FrameTime(), 0.0f);
  }
  CheckResetButton();
}

void PaintDragCtrl::OnLateFrame()
{
  if (!IsReady()) {
    m_press = {};
    m_pinch = {};
    return;
  }
  if (UpdatePinch()) {
    m_press = {};
    m_flingSpeed = 0;
  } else {
    UpdatePress();
  }
  TellChange();
}

void PaintDragCtrl::TellChange()
{
  const Vec3 position = GetObject().GetLocalPosition();
  const float scale = GetScale();
  const bool changed = (position - m_lastPosition).Length() > 1e-5f || std::abs(scale - m_lastScale) > 1e-5f;
  m_lastPosition = position;
  m_lastScale = scale;
  onAfterDragUpdate.Raise(changed);
  if (!IsFocusTweening())
    m_isChangedByFocusTween = false;
}

void PaintDragCtrl::UpdatePress()
{
  const Vec2 pointer(CInput::mousePosition());
  if (!m_press.isDown && CInput::GetMouseButtonDown() && !CInput::IsTouchOnUI()) {
    m_press = {.isDown = true,
               .waitsForLongPress = m_longPressEnable,
               .start = pointer,
               .last = pointer,
               .startTime = Clock::GameTime()};
    m_flingSpeed = 0;
  }
  if (!m_press.isDown)
    return;
  const auto isCancelled = [](const engine::Touch& touch) { return touch.phase == TouchPhase::Cancelled; };
  if (std::ranges::any_of(Input::GetTouches(), isCancelled))
    m_press = {};
  else if (CInput::GetMouseButtonUp())
    Release(pointer);
  else if (!CInput::IsMouseButtonPressing())
    m_press = {};  // the finger or button was released while the game was paused
  else
    HoldPress(pointer);
}

void PaintDragCtrl::HoldPress(Vec2 pointer)
{
  if (!m_press.isDrag && (pointer - m_press.start).Length() > dragDistance) {
    m_press.isDrag = true;
    TakeHold();
  }
  if (m_press.isDrag) {
    if (m_dragEnable)
      Move(ToWorldSize(pointer - m_press.last));
    m_press.last = pointer;
  } else if (m_press.waitsForLongPress && Clock::GameTime() - m_press.startTime > longPressTime) {
    m_press.waitsForLongPress = false;
    m_press.wasLongPress = m_longPressEnable;
    if (m_longPressEnable)
      onLongPress.Raise(pointer);
  }
}

void PaintDragCtrl::Release(Vec2 pointer)
{
  if (m_press.isDrag && m_dragEnable)
    Move(ToWorldSize(pointer - m_press.last));
  const Press press = std::exchange(m_press, {});
  const Vec2 moved = pointer - press.start;
  if (moved.Length() < touchDistance || !m_dragEnable) {
    if (!press.wasLongPress)
      Touch(pointer);
    return;
  }
  const float elapsed = float(Clock::GameTime() - press.startTime);
  if (elapsed >= flingTime)
    return;
  const Vec2 world = ToWorldSize(moved);
  m_flingSpeed = std::min(moveInfo.maxMoveSpeed, world.Length() / std::max(elapsed, 0.001f));
  m_flingDirection = world / std::max(world.Length(), 1e-5f);
}

void PaintDragCtrl::Touch(Vec2 pointer)
{
  const bool isFirst = !std::exchange(m_isAlreadyClicked, true);
  if (autoZoomOnFirstClick && isFirst && !GlobalData::isAlreadyAutoZoomOnFirstClickInPainting) {
    GlobalData::isAlreadyAutoZoomOnFirstClickInPainting = true;
    if (!m_isAlreadyZoomed && !m_isAlreadyFocused) {
      const Vec3 place = GetObject().Get<PaintController>()->ScreenPosToWorldPos(pointer);
      return TweenFocusWithScale(GetObject().GetToWorld().Inverse() * place, autoZoomScale, nullptr);
    }
  }
  onPressUp.Raise(pointer);
}

Vec2 PaintDragCtrl::ToWorldSize(Vec2 pixels) const
{
  const Camera* const camera = Camera::Main();
  return camera ? pixels * camera->GetShownSize() / Application::GetScreenSize() : Vec2();
}

// Ends an automatic movement, except that of TweenFinish(), because the player has grabbed the picture. A
// movement to a room jumps to its end, because it can be a hint that the player has paid for.
void PaintDragCtrl::TakeHold()
{
  if (!m_dragEnable || IsTweening(View::Finish))
    return;
  if (IsTweening(View::Focus))
    m_viewTween.Complete();
  else
    EndView();
}

// Zooms the picture when the player pinches. Returns true if several fingers are down; the caller then
// cancels the press, so that it doesn't paint.
bool PaintDragCtrl::UpdatePinch()
{
  std::vector<const engine::Touch*> fingers;
  for (const engine::Touch& touch : CInput::GetTouches()) {
    if (CInput::IsTouchAvailable(touch))
      fingers.push_back(&touch);
  }
  const bool canPinch = m_dragEnable && fingers.size() == 2 && !CInput::IsTouchOnUI(*fingers[0]) &&
                        !CInput::IsTouchOnUI(*fingers[1]);
  if (!canPinch) {
    const bool wasPinched = std::exchange(m_pinch.isOn, false);
    if (wasPinched && m_dragEnable) {
      // Zooms to the positions where the fingers were lifted. A pinch that WheelPinch simulates is left out:
      // a click can end it, and zooming now would move the picture under that click.
      if (const auto& last = CInput::GetTouches(); last.size() == 2 && !WheelPinch::IsOwn(last[0]))
        FollowPinch(last[0], last[1]);
      EndPinch();
    }
    return fingers.size() >= 2;
  }
  if (CInput::IsTouchBegan(*fingers[0], true) || CInput::IsTouchBegan(*fingers[1], true))
    BeginPinch(fingers[0]->position, fingers[1]->position);
  else if (m_pinch.isOn)
    FollowPinch(*fingers[0], *fingers[1]);
  return true;
}

// Zooms by the change in distance between the fingers. Also called after they are lifted, because a fast
// pinch may have no frame in between.
void PaintDragCtrl::FollowPinch(const engine::Touch& first, const engine::Touch& second)
{
  const Vec2 delta = first.position - second.position;
  if (delta == m_pinch.delta)
    return;
  const float seconds = WheelPinch::IsOwn(first) ? Application::frameLength : Clock::FrameTime();
  Zoom(delta.Length() - m_pinch.delta.Length(), std::min(seconds, longestZoomFrame));
  m_pinch.delta = delta;
}

void PaintDragCtrl::BeginPinch(Vec2 first, Vec2 second)
{
  TakeHold();
  const Camera* const camera = Camera::Main();
  m_pinch.isOn = true;
  m_pinch.delta = first - second;
  m_pinch.worldPivot = camera ? camera->ScreenToWorld((first + second) / 2) : Vec3();
  m_pinch.localPivot = GetObject().GetToWorld().Inverse() * m_pinch.worldPivot;
}

// pixels: change of the distance between the fingers. seconds: length of the frame; the mouse wheel always
// passes the same value, so that a notch zooms equally at every frame rate.
void PaintDragCtrl::Zoom(float pixels, float seconds)
{
  const float scale = GetScale(), smallest = GetSmallestScale();
  const float share = std::clamp((scale - smallest) / std::max(scaleMax - smallest, 1e-5f), 0.0f, 1.0f);
  float speed = Lerp(scaleSpeed_Min, scaleSpeed_Max, share * share);
  const float top = scaleMax * elasticMax, bottom = smallest * elasticMin;
  if (scale >= scaleMax)
    speed *= 1 - std::clamp((scale - scaleMax) / (top - scaleMax), 0.0f, 1.0f);
  else if (scale <= smallest)
    speed *= 0.5f * std::clamp((scale - bottom) / (smallest - bottom), 0.0f, 1.0f);
  const float wanted = scale + speed * pixels * seconds;
  ApplyScale(std::clamp(wanted, bottom, top));
  CorrectPositionOnScale();
  m_isAlreadyZoomed = true;
}

// Moves the picture so that the point between the fingers stays in place.
void PaintDragCtrl::CorrectPositionOnScale()
{
  Move(Vec2(m_pinch.worldPivot - GetObject().GetToWorld() * m_pinch.localPivot));
}

void PaintDragCtrl::EndPinch()
{
  const float start = GetScale(), target = std::clamp(start, GetSmallestScale(), scaleMax);
  if (start == target)
    return;
  StartView(
      View::Elastic, elasticTime,
      [=, this](float share) {
        ApplyScale(Lerp(start, target, share));
        CorrectPositionOnScale();
      },
      nullptr);
}

}  // namespace vessa
