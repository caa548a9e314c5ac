#include <algorithm>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/scene/Canvas.h"
#include "ui/lists/ScrollView.h"

// How a ScrollView moves: what it does after a movement, animated scrolls, and drags, which it may share with
// a list around it.
namespace vessa {

static constexpr float leastMovement = 0.1f;

void ScrollView::OnLateFrame()
{
  ScrollArea::OnLateFrame();
  OnLateUpdate();
  CheckWaitRecycleItem();
}

void ScrollView::OnLateUpdate()
{
  const Vec2 from = m_contentPreAnchoredPosition, to = GetContentPosition();
  const float moved = m_horizontal ? to.x - from.x : to.y - from.y;
  const Vec2 view = GetViewport().GetRect().Size();
  if (std::abs(moved) >= (m_horizontal ? view.x : view.y) && view.Length() > 0)
    Refresh(true);
  else if (std::abs(moved) > leastMovement || m_hasMoreToFill) {
    const bool endIsFull = FillEnd();
    m_hasMoreToFill = !FillStart() || !endIsFull;
  }
  if (std::abs(moved) > leastMovement)
    HandleScroll(m_horizontal ? (moved > 0 ? Direction::Right : Direction::Left)
                              : (moved > 0 ? Direction::Up : Direction::Down),
                 from, to);
  if (m_subContent && m_subContent->IsActive())
    m_subContent->SetPosition(to);
  OnValueChanged.Raise(from, to);
  if (HasMover())
    OnScrolling.Raise(IsDrag(), from, to);
  m_contentPreAnchoredPosition = GetContentPosition();
}

void ScrollView::HandleScroll(Direction direction, Vec2 from, Vec2 to)
{
  switch (direction) {
    case Direction::Left:
      return OnScrollLeft.Raise(from, to);
    case Direction::Up:
      return OnScrollUp.Raise(from, to);
    case Direction::Right:
      return OnScrollRight.Raise(from, to);
    case Direction::Down:
      return OnScrollDown.Raise(from, to);
  }
}

bool ScrollView::IsAutoScrolling() const
{
  return GetMover() != Mover::None && !IsDrag();
}

void ScrollView::SetContentPosition(Vec2 position, bool isClamp)
{
  if (isClamp)
    ScrollArea::SetContentPosition(GetClampContentPosition(position));
  else
    GetContent().SetPosition(position);
}

void ScrollView::ShiftContent(Vec2 by)
{
  ScrollArea::ShiftContent(by);
  m_contentPreAnchoredPosition += by;
}

void ScrollView::ClampContentPosition()
{
  ScrollArea::SetContentPosition(GetClampContentPosition(GetContentPosition()));
}

Vec2 ScrollView::GetClampContentPosition(Vec2 position) const
{
  const Vec2 beyond = GetContent().GetRect().Size() - GetViewport().GetRect().Size();
  if (m_horizontal)
    position.x = std::max(std::min(position.x, 0.0f), -std::max(beyond.x, 0.0f));
  else if (m_vertical)
    position.y = std::min(std::max(position.y, 0.0f), std::max(beyond.y, 0.0f));
  return position;
}

Vec2 ScrollView::CalculateContentTargetPosByItemIndex(int index, ScrollViewMoveType type) const
{
  const ScrollViewItemData* const data = GetDataByIndex(index);
  return data ? CalculateContentTargetPosByItem(*data, type) : Vec2();
}

Vec2 ScrollView::CalculateContentTargetPosByItem(const ScrollViewItemData& data,
                                                 ScrollViewMoveType type) const
{
  const Vec2 view = GetViewport().GetRect().Size(), size = GetSize(data), corner = data.GetPresetPos();
  Vec2 target = GetContentPosition();
  if (m_horizontal)
    target.x = view.x / 2 - corner.x - size.x / 2;
  else if (m_vertical)
    target.y = -corner.y - (type == ScrollViewMoveType::Middle ? view.y / 2 - size.y / 2 : 0);
  return GetClampContentPosition(target);
}

void ScrollView::ScrollToItem(int index, float time, Done onFinish)
{
  const ScrollViewItemData* const data = GetDataByIndex(index);
  if (data && data->IsPresetPosValid() && !IsTweening())
    DoContentScroll(CalculateContentTargetPosByItem(*data, ScrollViewMoveType::Middle), time,
                    std::move(onFinish));
}

void ScrollView::ScrollToPos(Vec2 position, float time, Done onFinish)
{
  if (IsTweening() || (!m_horizontal && !m_vertical))
    return;
  const Vec2 now = GetContentPosition();
  DoContentScroll(m_horizontal ? Vec2{position.x, now.y} : Vec2{now.x, position.y}, time,
                  std::move(onFinish));
}

void ScrollView::MoveToItem(int index, ScrollViewMoveType type)
{
  if (GetDataByIndex(index) && !IsTweening())
    ScrollArea::SetContentPosition(CalculateContentTargetPosByItemIndex(index, type));
}

void ScrollView::DoContentScroll(Vec2 position, float time, Done onFinish)
{
  AnimateTo(position, time, Ease::Linear, std::move(onFinish));
}

void ScrollView::StopScroll(bool isInvokeComplete)
{
  if (isInvokeComplete)
    FinishAnimation();
  else if (IsTweening())
    StopMovement();
}

ScrollArea* ScrollView::GetOuterArea() const
{
  return GetObject().GetParent() ? GetObject().GetParent()->GetAbove<ScrollArea>() : nullptr;
}

Vec2 ScrollView::GetScreenToCanvas() const
{
  const Canvas* canvas = nullptr;
  for (const SceneObject* object = &GetObject(); object; object = object->GetParent()) {
    if (const Canvas* const above = object->Get<Canvas>())
      canvas = above;
  }
  return canvas ? canvas->GetObject().GetRect().Size() / Application::GetScreenSize() : Vec2{1, 1};
}

void ScrollView::OnBeginDrag(PointerEvent& event)
{
  if (!m_isCanDrag || IsTweening() || Input::GetTouches().size() > 1)
    return;
  ScrollArea::OnBeginDrag(event);
  m_dragEvent = event;
  m_dragEvent.cancelled = true;
  m_dragStartTime = Clock::GameTime();
  OnTouchScrollBegin.Raise(event.pressPosition, event);
  m_preTouchPos = event.pressPosition;
  m_dragTaker = DragTaker::Nobody;
  if (ScrollArea* const outer = GetOuterArea())
    outer->OnBeginDrag(event);
}

void ScrollView::OnDrag(PointerEvent& event)
{
  if (!IsDrag() || event.touchId != m_dragEvent.touchId)
    return;
  m_dragEvent = event;
  m_dragEvent.cancelled = true;
  const Vec2 moved = (event.position - event.pressPosition) * GetScreenToCanvas();
  const bool isVertical = std::abs(moved.y) > std::abs(moved.x);
  const bool isOwnAxis = isVertical ? m_vertical : m_horizontal;
  const bool isFarEnough = isVertical ? std::abs(moved.y) >= m_dragY : std::abs(moved.x) >= m_dragX;
  if (m_dragTaker == DragTaker::Nobody && isOwnAxis && isFarEnough)
    m_dragTaker = DragTaker::This;
  if (m_dragTaker == DragTaker::Outer || (m_dragTaker == DragTaker::Nobody && !isOwnAxis)) {
    if (ScrollArea* const outer = GetOuterArea())
      outer->OnDrag(event);
    const auto* const outerView = GetObject().GetParent()->GetAbove<ScrollView>();
    if (outerView && outerView->m_dragTaker != DragTaker::Nobody)
      m_dragTaker = DragTaker::Outer;
  }
  if (IsTriggerScroll()) {
    ScrollArea::OnDrag(event);
    OnTouchScroll.Raise(m_preTouchPos, event.position, event);
  }
  m_preTouchPos = event.position;
}

void ScrollView::OnEndDrag(PointerEvent& event)
{
  if (!IsDrag() || event.touchId != m_dragEvent.touchId)
    return;
  m_dragEvent = event;
  ScrollArea::OnEndDrag(event);
}

void ScrollView::OnWheel(Vec2 notches)
{
  if (m_isCanDrag && !IsTweening())
    ScrollArea::OnWheel(notches);
}

// The outer list has received the beginning of each drag, so it also receives the end, no matter which list
// the drag has scrolled.
void ScrollView::OnMoverEnded(Mover mover)
{
  if (mover == Mover::Wheel)
    OnWheelEnd.Raise();
  if (mover != Mover::Finger)
    return;
  PointerEvent event = m_dragEvent;
  m_dragEndTime = Clock::GameTime();
  OnTouchScrollEnd.Raise(m_preTouchPos, event.position, event);
  m_preTouchPos = event.position;
  if (ScrollArea* const outer = GetOuterArea())
    outer->OnEndDrag(event);
  m_dragTaker = DragTaker::Nobody;
}

}  // namespace vessa
