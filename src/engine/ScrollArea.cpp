#include "engine/ScrollArea.h"

namespace engine {

void ScrollArea::OnPointerDown(PointerEvent&) {}

void ScrollArea::OnBeginDrag(PointerEvent&) {}

void ScrollArea::OnDrag(PointerEvent&) {}

void ScrollArea::OnEndDrag(PointerEvent&) {}

void ScrollArea::OnLateFrame() {}

void ScrollArea::OnDisabled() {}

void ScrollArea::OnWheel(Vec2) {}

void ScrollArea::SetContentPosition(Vec2 position)
{
  m_content->SetPosition(position);
}

Vec2 ScrollArea::GetContentPosition() const
{
  return m_content->GetPosition();
}

Vec2 ScrollArea::GetNormalizedPosition() const
{
  return {};
}

void ScrollArea::SetNormalizedPosition(Vec2) {}

Vec2 ScrollArea::GetOvershoot(Vec2) const
{
  return {};
}

}  // namespace engine
