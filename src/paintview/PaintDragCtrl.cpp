#include "paintview/PaintDragCtrl.h"

#include <algorithm>
#include <cmath>

#include "engine/Application.h"
#include "engine/Camera.h"
#include "engine/Clock.h"
#include "engine/Input.h"
#include "engine/SceneObject.h"
#include "framework/CInput.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"

namespace vessa {

static constexpr float dragDistance = 13, touchDistance = 50;  // pixels
static constexpr double longPressTime = 0.5, flingTime = 0.2;
static constexpr float elasticMin = 0.6f, elasticMax = 1.7f;  // how far a pinch can pull beyond the limits
static constexpr float longestZoomFrame = 1 / 30.0f;          // a slow frame doesn't make the zoom jump
static constexpr float viewTweenTime = 0.37f, elasticTime = 0.2f;

bool PaintDragCtrl::IsReady() const
{
  const auto* const controller = GetObject().Get<PaintController>();
  return controller && controller->GetCurrentState() == PaintController::State::Ready;
}

void PaintDragCtrl::OnCreated()
{
  m_initialPosition = m_startPosition = m_lastPosition = GetObject().GetLocalPosition();
  m_initialScale = m_startScale = m_lastScale = GetScale();
  ApplyScale(m_initialScale);
  Input::SetWheelPinches([](Vec2) { return true; });
}

void PaintDragCtrl::InitParams()
{
  scaleMin = PaintSetting::Get().paintScale_Min;
  scaleMax = PaintSetting::Get().paintScale_Max;
  ApplyScale(GetScale());
}

void PaintDragCtrl::DoReset()
{
  m_viewTween.Kill();
  m_onTweenFinish = nullptr;
  m_press = {};
  m_pinch = {};
  m_flingSpeed = 0;
  m_isAlreadyZoomed = m_isResetButtonShown = false;
  m_dragEnable = m_longPressEnable = true;
  m_startPosition = m_initialPosition;
  m_startScale = m_initialScale;
  GetObject().SetLocalPosition(m_initialPosition);
  ApplyScale(m_initialScale);
}

// Frames

void PaintDragCtrl::OnFrame()
{
  if (!IsReady())
    return;
  if (IsInTweening())
    m_flingSpeed = 0;
  if (m_flingSpeed > 0) {
    Move(m_flingDirection * m_flingSpeed * Clock::FrameTime());
    m_flingSpeed = std::max(m_flingSpeed - moveDamping * Clock::FrameTime(), 0.0f);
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
}

// One finger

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
  const auto isCancelled = [](const Touch& touch) { return touch.phase == TouchPhase::Cancelled; };
  if (std::ranges::any_of(Input::GetTouches(), isCancelled))
    m_press = {};
  else if (CInput::GetMouseButtonUp())
    Release(pointer);
  else if (!CInput::IsMouseButtonPressing())
    m_press = {};  // it vanished in a pause
  else
    HoldPress(pointer);
}

void PaintDragCtrl::HoldPress(Vec2 pointer)
{
  if (!m_press.isDrag && (pointer - m_press.start).Length() > dragDistance) {
    m_press.isDrag = true;
    if (m_tweenKind == TweenKind::Elastic)
      m_viewTween.Kill();
  }
  if (m_press.isDrag) {
    const Vec2 moved = pointer - m_press.last;
    if (!m_dragEnable || (moved.x == 0 && moved.y == 0))
      return;
    Move(ToWorldSize(moved));
    m_press.last = pointer;
  } else if (m_press.waitsForLongPress && Clock::GameTime() - m_press.startTime > longPressTime) {
    m_press.waitsForLongPress = false;
    m_press.wasLongPress = true;
    onLongPress.Raise(pointer);
  }
}

void PaintDragCtrl::Release(Vec2 pointer)
{
  const Press press = std::exchange(m_press, {});
  const Vec2 moved = pointer - press.start;
  if (moved.Length() < touchDistance || !m_dragEnable) {
    if (!press.wasLongPress)
      onPressUp.Raise(pointer);
    return;
  }
  if (press.isDrag)
    Move(ToWorldSize(pointer - press.last));
  const float elapsed = float(Clock::GameTime() - press.startTime);
  if (elapsed >= flingTime)
    return;
  const Vec2 world = ToWorldSize(moved);
  m_flingSpeed = std::min(maxMoveSpeed, world.Length() / std::max(elapsed, 0.001f));
  m_flingDirection = world / std::max(world.Length(), 1e-5f);
}

Vec2 PaintDragCtrl::ToWorldSize(Vec2 pixels) const
{
  const Camera* const camera = Camera::Main();
  return camera ? pixels * camera->GetShownSize() / Application::GetScreenSize() : Vec2();
}

void PaintDragCtrl::Move(Vec2 worldMovement)
{
  GetObject().SetLocalPosition(GetObject().GetLocalPosition() + Vec3(worldMovement));
  ClampPosition();
}

void PaintDragCtrl::ClampPosition()
{
  const ClampInfo& info = m_sizeType == PaintSizeType::Wallpaper ? clampInfo_12 : clampInfo_11;
  const Vec2 beyond = m_rendererSize / 2 * (GetScale() - 1);
  Vec3 position = GetObject().GetLocalPosition();
  const auto clamp = [](float value, float low, float high) { return std::max(low, std::min(value, high)); };
  position.x = clamp(position.x, info.left - beyond.x, info.right + beyond.x);
  position.y = clamp(position.y, info.down - beyond.y, info.up + beyond.y);
  GetObject().SetLocalPosition(position);
}

// Two fingers

// Whether fingers pinch, or may still do so: a second one ends a press without a touch.
bool PaintDragCtrl::UpdatePinch()
{
  std::vector<const Touch*> fingers;
  for (const Touch& touch : CInput::GetTouches()) {
    if (CInput::IsTouchAvailable(touch))
      fingers.push_back(&touch);
  }
  const bool canPinch = m_dragEnable && fingers.size() == 2 && !CInput::IsTouchOnUI(*fingers[0]) &&
                        !CInput::IsTouchOnUI(*fingers[1]);
  if (!canPinch) {
    if (std::exchange(m_pinch.isOn, false) && m_dragEnable)
      EndPinch();
    return fingers.size() >= 2;
  }
  const Vec2 first = fingers[0]->position, second = fingers[1]->position, delta = first - second;
  if (!m_pinch.isOn || CInput::IsTouchBegan(*fingers[0], true) || CInput::IsTouchBegan(*fingers[1], true)) {
    BeginPinch(first, second);
  } else if (delta != m_pinch.delta) {
    Zoom(delta.Length() - m_pinch.delta.Length());
    m_pinch.delta = delta;
  }
  return true;
}

void PaintDragCtrl::BeginPinch(Vec2 first, Vec2 second)
{
  const Camera* const camera = Camera::Main();
  m_pinch.isOn = true;
  m_pinch.delta = first - second;
  m_pinch.worldPivot = camera ? camera->ScreenToWorld((first + second) / 2) : Vec3();
  m_pinch.localPivot = GetObject().GetToWorld().Inverse() * m_pinch.worldPivot;
  if (m_tweenKind == TweenKind::Elastic)
    m_viewTween.Kill();
}

void PaintDragCtrl::Zoom(float pixels)
{
  const float scale = GetScale();
  const float share = std::clamp((scale - scaleMin) / std::max(scaleMax - scaleMin, 1e-5f), 0.0f, 1.0f);
  float speed = Lerp(scaleSpeed_Min, scaleSpeed_Max, share * share);
  const float top = scaleMax * elasticMax, bottom = scaleMin * elasticMin;
  if (scale >= scaleMax)
    speed *= 1 - std::clamp((scale - scaleMax) / (top - scaleMax), 0.0f, 1.0f);
  else if (scale <= scaleMin)
    speed *= 0.5f * std::clamp((scale - bottom) / (scaleMin - bottom), 0.0f, 1.0f);
  ApplyScale(
      std::clamp(scale + speed * pixels * std::min(Clock::FrameTime(), longestZoomFrame), bottom, top));
  CorrectPositionOnScale();
  m_isAlreadyZoomed = true;
}

// What lay between the fingers at the start stays there.
void PaintDragCtrl::CorrectPositionOnScale()
{
  Move(Vec2(m_pinch.worldPivot - GetObject().GetToWorld() * m_pinch.localPivot));
}

void PaintDragCtrl::EndPinch()
{
  const float start = GetScale(), target = std::clamp(start, scaleMin, scaleMax);
  if (start == target)
    return;
  StartViewTween(
      TweenKind::Elastic, elasticTime,
      [=, this](float share) {
        ApplyScale(Lerp(start, target, share));
        CorrectPositionOnScale();
      },
      nullptr);
}

// Numbers and patterns fade by the zoom.
void PaintDragCtrl::ApplyScale(float scale)
{
  GetObject().SetScale(scale);
  Material::Global().SetVector("_PaintScaleParams", {scaleMin, scaleMax, scale, 0});
  GameResponse::Paint::onZoomChanged.Raise({scale, scaleMin, scaleMax});
}

// Views

// A new one ends the running one, whose caller still hears of its end.
void PaintDragCtrl::StartViewTween(TweenKind kind, float duration, std::function<void(float)> step,
                                   std::function<void()> onFinish)
{
  m_viewTween.Kill();
  const auto interrupted = std::exchange(m_onTweenFinish, std::move(onFinish));
  m_tweenKind = kind;
  m_flingSpeed = 0;
  m_viewTween = Tween(0, 1, duration, std::move(step));
  m_viewTween.OnComplete([this] {
    if (const auto done = std::exchange(m_onTweenFinish, nullptr))
      done();
  });
  if (interrupted)
    interrupted();
}

void PaintDragCtrl::TweenFocusWithScale(Vec3 localPosition, float zoom, std::function<void()> onFinish)
{
  const Vec3 from = GetObject().GetLocalPosition();
  const float fromScale = GetScale();
  const Vec3 target = m_initialPosition - localPosition * (m_initialScale * zoom);
  StartViewTween(
      TweenKind::Focus, viewTweenTime,
      [=, this](float share) {
        ApplyScale(Lerp(fromScale, zoom, share));
        GetObject().SetLocalPosition(Lerp(from, target, share));
        ClampPosition();
      },
      std::move(onFinish));
}

void PaintDragCtrl::TweenResetView(float duration, std::function<void()> onFinish)
{
  if (std::exchange(m_isResetButtonShown, false))
    GameResponse::Paint::onNeedShowOrHideResetViewButton.Raise({false});
  const Vec3 from = GetObject().GetLocalPosition();
  const float fromScale = GetScale();
  if ((from - m_startPosition).Length() < 1e-5f && std::abs(fromScale - m_startScale) < 1e-5f) {
    if (onFinish)
      onFinish();
    return;
  }
  StartViewTween(
      TweenKind::Reset, duration,
      [=, this](float share) {
        ApplyScale(Lerp(fromScale, m_startScale, share));
        GetObject().SetLocalPosition(Lerp(from, m_startPosition, share));
      },
      std::move(onFinish));
}

void PaintDragCtrl::CheckResetButton()
{
  const Vec3 away = GetObject().GetLocalPosition() - m_startPosition;
  const bool isAway =
      std::abs(GetScale() - m_startScale) > 0.05f || std::abs(away.x) > 0.1f || std::abs(away.y) > 0.1f;
  const bool shows = PaintSetting::Get().UseNewResetLogic ? isAway : GetScale() >= resetButtonScale;
  if (!IsResetTweening() && shows != m_isResetButtonShown) {
    m_isResetButtonShown = shows;
    GameResponse::Paint::onNeedShowOrHideResetViewButton.Raise({shows});
  }
}

static bool IsTablet()
{
  const Vec2 screen = Application::GetScreenSize();
  return screen.x / screen.y >= 0.65f;
}

void PaintDragCtrl::SetStartScale(PaintSizeType type, Vec2 rendererSize, const Rect& outer, const Rect& inner)
{
  const Camera* const camera = Camera::Main();
  m_sizeType = type;
  m_rendererSize = rendererSize;
  if (!camera)
    return;
  if (IsTablet()) {
    const Rect& area = type == PaintSizeType::Wallpaper ? outer : inner;
    const Vec2 low(camera->ScreenToWorld(area.Min())), high(camera->ScreenToWorld(area.Max()));
    const Vec2 size = high - low;
    const bool fitsHeight = type == PaintSizeType::Wallpaper || size.x > size.y;
    m_startScale = fitsHeight ? size.y / rendererSize.y : size.x / rendererSize.x;
    m_startPosition = Vec3((low + high) / 2, m_initialPosition.z);
    GetObject().SetLocalPosition(m_startPosition);
  } else if (type == PaintSizeType::Square) {
    m_startScale = camera->GetShownSize().x / rendererSize.x;
  }
  ApplyScale(m_startScale);
}

}  // namespace vessa
