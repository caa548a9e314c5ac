#pragma once

#include "engine/scene/SceneObject.h"
#include "sdk/CallbackSlot.h"
#include "ui/buttons/ScaleButton.h"

namespace vessa {

// Reports for each press on the screen whether it lies inside the object's rectangle.
class UIPointDownChecker : public Component {
public:
  CallbackSlot<bool> onPointDownHandle;

  void OnFrame() override;

  REFLECT_FIELDS(UIPointDownChecker)
};

// Receives clicks, and can also pass them on to the next object behind its own.
class ClickChecker : public Component, public TakesPointerClick {
public:
  void SetClickEvent(Ref<const Tracked> owner, std::function<void()> callback)
  {
    m_onClick.Set(std::move(owner), std::move(callback));
  }
  void SetCanPassThrough(bool canPassThrough) { m_canPassThrough = canPassThrough; }

  void OnPointerClick(PointerEvent& event) override;

private:
  CallbackSlot<> m_onClick;
  bool m_canPassThrough = false;

  REFLECT_FIELDS(ClickChecker, m_canPassThrough)
};

// Button that also reports a swipe upwards.
class RecommendEnterBtn : public ScaleButton, public TakesDrag {
public:
  CallbackSlot<> onTriggerDragHandler;

  void OnBeginDrag(PointerEvent&) override {}
  void OnDrag(PointerEvent&) override {}
  void OnEndDrag(PointerEvent& event) override;

  REFLECT_FIELDS_FROM(RecommendEnterBtn, ScaleButton)
};

// Switch with a knob that slides between two places.
class RadioButton : public Component {
public:
  void SetStatus(bool status);  // changes the state at once, without calling clickHandler
  CallbackSlot<bool> clickHandler;

  void OnCreated() override;

private:
  void OnClick();
  Vec2 GetPlaceOf(bool status) const { return status ? m_pos_open : m_pos_close; }
  const StyleColor& GetColorOf(bool status) const { return status ? m_color_open : m_color_close; }

  Ref<Graphic> m_img_bg;
  Ref<Button> m_btn;
  Ref<SceneObject> m_radio;
  Vec2 m_pos_open, m_pos_close;
  StyleColor m_color_open, m_color_close;
  bool m_isMoveEffect = true;
  bool m_status = false;
  bool m_isCanClick = true;

  REFLECT_FIELDS(RadioButton, m_img_bg, m_btn, m_radio, m_pos_open, m_pos_close, m_color_open, m_color_close,
                 m_isMoveEffect)
};

}  // namespace vessa
