#include "ui/buttons/TouchComponents.h"

#include "engine/input/Input.h"
#include "engine/scene/Canvas.h"
#include "framework/CInput.h"

namespace vessa {

void UIPointDownChecker::OnFrame()
{
  const Canvas* const canvas = GetObject().GetAbove<Canvas>();
  if (canvas && onPointDownHandle.IsSet() && CInput::GetMouseButtonDown())
    onPointDownHandle.Call(
        GetObject().GetRect().Contains(canvas->ScreenToLocal(Vec2(CInput::mousePosition()), GetObject())));
}

void ClickChecker::OnPointerClick(PointerEvent& event)
{
  const Ref<SceneObject> self(&GetObject());
  m_onClick.Call();
  if (!self || !m_canPassThrough)
    return;
  for (SceneObject* const touched : Input::FindAllTouched(event.position)) {
    SceneObject* const taker = FindTaker<TakesPointerClick>(touched);
    if (taker && taker != self.Get())
      return SendTo(*taker, event, &TakesPointerClick::OnPointerClick);
  }
}

void RecommendEnterBtn::OnEndDrag(PointerEvent& event)
{
  if (event.position.y - event.pressPosition.y > 100)
    onTriggerDragHandler.Call();
}

void RadioButton::OnCreated()
{
  Subscribe(m_btn->onClick, &RadioButton::OnClick);
}

void RadioButton::SetStatus(bool status)
{
  m_status = status;
  m_radio->SetPosition(GetPlaceOf(status));
  m_img_bg->SetStyleColor(GetColorOf(status));
}

void RadioButton::OnClick()
{
  if (!m_isCanClick)
    return;
  m_status = !m_status;
  m_isCanClick = false;
  Sequence move = Tween().OnComplete([this] {
    m_isCanClick = true;
    SetStatus(m_status);
    clickHandler.Call(m_status);
  });
  constexpr float effectTime = 0.2f;
  move.Join(MoveTo(*m_radio, GetPlaceOf(m_status), effectTime))
      .Join(ColorTo(*m_img_bg, GetColorOf(m_status), effectTime));
  if (!m_isMoveEffect)
    move.Complete();
}

}  // namespace vessa
