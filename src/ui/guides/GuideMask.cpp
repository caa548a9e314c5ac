/*
 * Keeps a hole around a target element that may move, draws the dark area around it and reports
 * touches. SetTarget and OnFrame refresh the hole in the mask's local space, and TakesTouch tests
 * against this stored hole. TakesTouch also stores whether the point was a hit, and OnFrame passes
 * that on at press and release, so the reports depend on the latest touch test.
 */
#include "ui/guides/GuideMask.h"

#include "engine/drawing/Shapes.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/SceneObject.h"
#include "framework/CInput.h"
#include "framework/GameEvents.h"

namespace vessa {

void GuideMask::Init()
{
  m_haveRecordDown = false;
}

void GuideMask::SetTarget(SceneObject* target)
{
  // A hit on the previous target must not be reported for the new one.
  m_isRaycastTarget = false;
  m_targetItem = target;
  Refresh();
}

void GuideMask::SetSprite(std::shared_ptr<Sprite> sprite)
{
  m_sprite = std::move(sprite);
  MarkChanged();
}

void GuideMask::OnEnabled()
{
  // The object may have been hidden again by the next frame, so its state is checked then.
  NextFrame([this] { m_run = GetObject().IsActiveInTree(); });
}

void GuideMask::OnDisabled()
{
  m_run = m_haveRecordDown = false;
}

void GuideMask::OnFrame()
{
  if (CInput::GetMouseButtonDown() && m_run) {
    m_haveRecordDown = true;
    if (m_pointDownAct)
      m_pointDownAct(m_isRaycastTarget);
  }
  // A release counts only after a press seen here, which leaves out the end of the touch that
  // opened the guide.
  if (m_haveRecordDown && CInput::GetMouseButtonUp()) {
    m_haveRecordDown = !m_sendClickMessage;
    eventOf<AppEventType::GUIDE_CLICK_MASK_>.Raise(m_sendClickMessage && m_isRaycastTarget);
  }
  Refresh();
}

void GuideMask::Refresh()
{
  Rect hole;
  if (m_targetItem && m_targetItem->IsActiveInTree()) {
    const Matrix toMask = GetObject().GetToWorld().Inverse();
    const auto corners = m_targetItem->GetWorldCorners();
    hole = Rect::Between(Vec2(toMask * corners[0]) - Vec2(m_margin, m_margin),
                         Vec2(toMask * corners[2]) + Vec2(m_margin, m_margin));
  }
  // The mesh is rebuilt only if the hole has changed, although this runs in each frame.
  if (hole == m_hole)
    return;
  m_hole = hole;
  MarkChanged();
}

bool GuideMask::TakesTouch(Vec2 screenPoint)
{
  if (!m_targetItem || !m_targetItem->IsActiveInTree())
    return m_isRaycastTarget = true;
  const Vec2 point = GetObject().GetAbove<Canvas>()->ScreenToLocal(screenPoint, GetObject());
  m_isRaycastTarget = m_hole.Contains(point);
  // A hit is recorded even if the touch goes on to the element below.
  return m_rayStop || !m_isRaycastTarget;
}

void GuideMask::MakeMesh(Mesh& mesh)
{
  if (m_hole.IsEmpty())
    return;
  const Rect uv = m_sprite ? m_sprite->uv : Rect{0, 0, 1, 1};
  // The dark area extends beyond the screen, so that it also surrounds a hole at the screen's edge.
  const Vec2 start = GetObject().GetRect().Min() - m_hole.Size(),
             end = GetObject().GetRect().Max() + m_hole.Size();
  const Vec2 edge = uv.Min() + uv.Size() * 0.02f;
  // With a size of zero, all corners of the dark quads take their colour from the same point of
  // the sprite.
  const Rect plain{edge.x, edge.y, 0, 0};
  const auto add = [&](float left, float bottom, float right, float top) {
    if (right > left && top > bottom)
      mesh.AddQuad({left, bottom, right - left, top - bottom}, plain, GetColor());
  };
  const Vec2 low = m_hole.Min(), high = m_hole.Max();
  // The lower and upper bands take the full width and the side bands only the hole's height, so no
  // translucent areas overlap.
  add(start.x, start.y, end.x, low.y);
  add(start.x, high.y, end.x, end.y);
  add(start.x, low.y, low.x, high.y);
  add(high.x, low.y, end.x, high.y);
  const Piece hole{m_hole, uv};
  if (m_sprite && m_sprite->border != std::array<float, 4>{})
    AddSliced(mesh, hole, m_sprite->border, m_sprite->size, m_hole, GetColor());
  else if (m_sprite)
    mesh.AddQuad(m_hole, uv, GetColor());
}

}  // namespace vessa
