#include <cmath>

#include "engine/drawing/Material.h"
#include "engine/scene/Camera.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"
#include "paint/PaintSetting.h"
#include "paintview/PaintDragCtrl.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

void PaintDragCtrl::InitParams()
{
  // Animated pictures have limits of their own, even before their scene is loaded: the limits must not change
  // while the player zooms.
  const PaintSetting& setting = PaintSetting::Get();
  const bool isLiving = PaintController::Instance()->IsUseAPScene();
  scaleMin = isLiving ? setting.paintScale_Min_APScene : setting.paintScale_Min;
  scaleMax = isLiving ? setting.paintScale_Max_APScene : setting.paintScale_Max;
  NotifyZoomParams(false);
}

void PaintDragCtrl::DoReset()
{
  m_viewTween.Kill();
  m_onViewFinish = nullptr;
  m_press = {};
  m_pinch = {};
  m_flingSpeed = 0;
  m_isAlreadyClicked = m_isAlreadyZoomed = m_isAlreadyFocused = false;
  m_isResetButtonShown = m_isChangedByFocusTween = false;
  m_dragEnable = m_longPressEnable = true;
  m_startPosition = m_initialPosition;
  m_startScale = m_initialScale;
  GetObject().SetLocalPosition(m_initialPosition);
  ApplyScale(m_initialScale);
}

void PaintDragCtrl::ApplyScale(float scale)
{
  GetObject().SetScale(scale);
  NotifyZoomParams(true);
}

// Passes the zoom to the shader of the room numbers, which fades them in, and raises onZoomChanged if
// callEvent is true.
void PaintDragCtrl::NotifyZoomParams(bool callEvent)
{
  Material::Global().SetVector("_PaintScaleParams", {scaleMin, scaleMax, GetScale(), 0});
  if (callEvent)
    GameResponse::Paint::onZoomChanged.Raise({GetScale(), GetSmallestScale(), scaleMax});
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
  // At a small zoom, low can exceed high. Then low applies.
  const auto clamp = [](float value, float low, float high) { return std::max(low, std::min(value, high)); };
  position.x = clamp(position.x, info.left - beyond.x, info.right + beyond.x);
  position.y = clamp(position.y, info.down - beyond.y, info.up + beyond.y);
  GetObject().SetLocalPosition(position);
}

void PaintDragCtrl::StartView(View view, float duration, std::function<void(float)> step, Done onFinish)
{
  m_viewTween.Kill();
  const Done interrupted = std::exchange(m_onViewFinish, std::move(onFinish));
  m_view = view;
  m_flingSpeed = 0;
  m_viewTween = Tween(0, 1, duration, std::move(step));
  m_viewTween.OnComplete([this] { EndView(); });
  if (interrupted)
    interrupted();
}

void PaintDragCtrl::EndView()
{
  m_viewTween.Kill();
  if (const Done done = std::exchange(m_onViewFinish, nullptr))
    done();
}

void PaintDragCtrl::TweenFocusWithFactor(Vec3 localPosition, float freeRadius, Done onFinish)
{
  const float zoom = 15 - 14 * std::clamp(freeRadius / 50, 0.0f, 1.0f);
  // Doesn't zoom out below the scale at which the picture opened, which is above 1 on tablets.
  TweenFocusWithScale(localPosition, std::max(zoom, m_startScale), std::move(onFinish));
}

void PaintDragCtrl::TweenFocusWithScale(Vec3 localPosition, float zoom, Done onFinish)
{
  const Vec3 from = GetObject().GetLocalPosition();
  const float fromScale = GetScale();
  const Vec3 target = m_initialPosition - localPosition * (m_initialScale * zoom);
  m_isAlreadyFocused = m_isChangedByFocusTween = true;
  StartView(
      View::Focus, viewTime,
      [=, this](float share) {
        ApplyScale(Lerp(fromScale, zoom, share));
        GetObject().SetLocalPosition(Lerp(from, target, share));
        ClampPosition();
      },
      std::move(onFinish));
}

void PaintDragCtrl::TweenToStart(View view, float duration, Done onFinish)
{
  if (std::exchange(m_isResetButtonShown, false))
    GameResponse::Paint::onNeedShowOrHideResetViewButton.Raise({false});
  const Vec3 from = GetObject().GetLocalPosition();
  const float fromScale = GetScale();
  if ((from - m_startPosition).Length() < 1e-5f && std::abs(fromScale - m_startScale) < 1e-5f) {
    EndView();
    if (onFinish)
      onFinish();
    return;
  }
  StartView(
      view, duration,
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
  const bool shows =
      PaintSetting::Get().UseNewResetLogic ? isAway : GetScale() >= resetViewButtonInfo.scaleThreshold;
  if (!IsResetTweening() && shows != m_isResetButtonShown) {
    m_isResetButtonShown = shows;
    GameResponse::Paint::onNeedShowOrHideResetViewButton.Raise({shows});
  }
}

// Sets the position and zoom at which a picture opens. On tablets the picture fits above the palette, and a
// square one also below the top bar.
void PaintDragCtrl::SetStartScale(PaintSizeType type, Vec2 rendererSize, const Rect& outer, const Rect& inner)
{
  const Camera* const camera = Camera::Main();
  m_sizeType = type;
  m_rendererSize = rendererSize;
  if (!camera)
    return;
  if (GameUtil::IsIPad()) {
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
  GetObject().SetScale(m_startScale);
  NotifyZoomParams(false);
}

}  // namespace vessa
