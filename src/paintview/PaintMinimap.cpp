#include "paintview/PaintMinimap.h"

#include <cmath>

#include "engine/app/Application.h"
#include "engine/scene/Group.h"
#include "engine/scene/SceneObject.h"
#include "paint/PaintController.h"

namespace vessa {

void PaintMinimap::OnCreated()
{
  Subscribe(GameResponse::Paint::onDragCtrlChanged, &PaintMinimap::OnMoved);
  Subscribe(GameResponse::Paint::onExitPaint, &PaintMinimap::Hide);
  Subscribe(GetObject().GetOrAdd<PaintRoomAnimation>().onFilled, &PaintMinimap::OnFilled);
}

void PaintMinimap::OnMoved()
{
  m_rest = 0;
  constexpr float rounding = 0.001f;
  if (GetObject().GetScale().x < scaleThreshold - rounding)
    return Hide();
  m_isShown = true;
  Report();
}

// Draws the minimap again after rooms were filled: once per frame, even if many rooms are filled at once.
void PaintMinimap::OnLateFrame()
{
  if (m_isShown && !m_minimapRT)
    Report();
}

void PaintMinimap::OnFrame()
{
  if (!m_isShown)
    return;
  m_rest += Clock::FrameTime();
  if (m_rest >= restTime)
    Hide();
}

void PaintMinimap::Report()
{
  const PaintController& controller = *PaintController::Instance();
  const PaintTextureData* const data = controller.GetCurrentPaintTextureData();
  if (!data)
    return;
  const int height = int(std::lrint(double(sizeW) * data->GetHeight() / data->GetWidth()));
  if (!m_minimapRT)
    m_minimapRT = controller.MakePicture({sizeW, height});
  GameResponse::Paint::onMinimapStateChanged.Raise(
      {true, m_minimapRT->GetTexture(), CalcViewportInPicRenderer()});
}

void PaintMinimap::Hide()
{
  m_minimapRT = nullptr;
  if (std::exchange(m_isShown, false))
    GameResponse::Paint::onMinimapStateChanged.Raise({});
}

Rect PaintMinimap::CalcViewportInPicRenderer() const
{
  const PaintController& controller = *PaintController::Instance();
  const Matrix toPicture = GetObject().GetToWorld().Inverse();
  const auto shareOf = [&](Vec2 screenPos) {
    return Vec2(toPicture * controller.ScreenPosToWorldPos(screenPos)) / controller.GetRendererSize() +
           Vec2{0.5f, 0.5f};
  };
  return Rect::Between(shareOf({}), shareOf(Application::GetScreenSize()));
}

void PaintMinimapView::OnCreated()
{
  Subscribe(GameResponse::Paint::onMinimapStateChanged, &PaintMinimapView::OnStateChanged);
  m_card->SetActive(false);
}

void PaintMinimapView::OnStateChanged(const MinimapStateChangedArgs& args)
{
  if (args.isShow) {
    const Vec2 size = args.minimapTexture->GetSize();
    m_card->SetSize(size * (longerSide / std::max(size.x, size.y)) + Vec2{2 * margin, 2 * margin});
    m_texture->SetTexture(args.minimapTexture);
    Place place = m_viewport->GetPlace();
    place.anchorMin = args.viewport.Min();
    place.anchorMax = args.viewport.Max();
    place.size = {};
    place.position = {};
    m_viewport->SetPlace(place);
  }
  if (std::exchange(m_isShown, args.isShow) == args.isShow)
    return;
  Group& group = *m_card->Get<Group>();
  if (!m_card->IsActive())
    group.SetAlpha(0);
  m_card->SetActive(true);
  m_fade.Kill();
  m_fade = Tween().Append(FadeTo(group, args.isShow ? 1 : 0, 0.2f)).OnComplete([this] {
    m_card->SetActive(m_isShown);
    if (!m_isShown)
      m_texture->SetTexture(nullptr);
  });
}

}  // namespace vessa
