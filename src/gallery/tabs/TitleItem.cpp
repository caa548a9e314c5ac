#include "gallery/tabs/TitleItem.h"

#include "data/DataHelper.h"
#include "engine/base/Clock.h"
#include "gallery/tabs/ClassPicture.h"
#include "gallery/tabs/Panel_TitleDragSortView.h"

namespace vessa {

static constexpr double longestTouch = 1;
static constexpr float wayTime = 0.2f;

Panel_TitleDragSortView& TitleItem::GetWindow() const
{
  return *GetObject().GetAbove<Panel_TitleDragSortView>();
}

void TitleItem::SetPictureClass(const PictureClass& picClass)
{
  m_class = picClass;
  m_normalContent->SetActive(!IsLocked());
  m_lockContent->SetActive(IsLocked());
  GetObject().Get<ScaleButton>()->SetInteractable(!IsLocked());
  const auto sign = FindClassPicture(picClass.name);
  for (Image* const picture : {m_picture.Get(), m_lockedPicture.Get()}) {
    picture->SetSprite(sign);
    picture->GetObject().SetActive(sign != nullptr);
  }
  for (LocalizationAgent* const title : {m_title_normal.Get(), m_title_lock.Get()})
    title->SetText(picClass.name);
}

bool TitleItem::IsLocked() const
{
  return DataHelper::PicClassIsLocked(m_class.id);
}

void TitleItem::SetLifted(bool isLifted)
{
  m_isLifted = isLifted;
  m_liftedShadow->SetActive(isLifted);
}

void TitleItem::MoveTo(Vec2 place, bool animate)
{
  m_way.Kill();
  if (animate)
    m_way = Tween().Append(engine::MoveTo(GetObject(), place, wayTime));
  else
    GetObject().SetPosition(place);
}

void TitleItem::OnPointerDown(PointerEvent&)
{
  m_pointerDownTime = Clock::GameTime();
}

void TitleItem::OnClick()
{
  if (Clock::GameTime() - m_pointerDownTime <= longestTouch)
    GetWindow().GoTo(m_class);
}

void TitleItem::OnBeginDrag(PointerEvent& event)
{
  if (!GetWindow().Lift(*this, event, float(Clock::GameTime() - m_pointerDownTime)))
    PassToParent(GetObject(), event, &TakesDrag::OnBeginDrag);
}

void TitleItem::OnDrag(PointerEvent& event)
{
  if (m_isLifted)
    GetWindow().MoveLifted(event.position);
  else
    PassToParent(GetObject(), event, &TakesDrag::OnDrag);
}

void TitleItem::OnEndDrag(PointerEvent& event)
{
  if (m_isLifted)
    GetWindow().Drop();
  else
    PassToParent(GetObject(), event, &TakesDrag::OnEndDrag);
}

}  // namespace vessa
