#pragma once

#include <string>

#include "engine/widgets/Button.h"
#include "framework/Engine.h"

namespace vessa {

// Standard button of the game: it gets smaller while pressed and plays a click sound. It can also be blocked
// for a moment after each click, and report long presses.
class ScaleButton : public Button, public TakesPointerHover {
public:
  void Show() { SetShown(true); }
  void Hide() { SetShown(false); }
  bool isTouch() const { return m_isTouch; }
  void SetClickInterval(float seconds);  // blocks the button for this time after each click
  void SetLongPressEnable(bool enable) { m_longPressEnable = enable; }

  // Called by ButtonManager after a long press, while the button is still pressed. No click follows when the
  // button is released.
  void OnTriggerLongPress();
  Event<> onTriggerLongPressHandler;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent&) override {}
  void OnPointerExit(PointerEvent& event) override;

private:
  void SetShown(bool shown);
  void ScaleTo(float share);

  std::string m_audioStr = "btn_0813";  // name of the click sound; empty: none
  Maybe<SceneObject> m_tran_scale;      // object that gets smaller; default: the button's own
  float m_clickScale = 0.9f;
  float m_clickInterval = 0.2f;
  bool m_clickIntervalEnable = false;
  float m_clickTweenTime = 0.2f;
  bool m_tweenerEnable = true;
  bool m_longPressEnable = false;
  float m_triggerLongPressingTime = 0.4f;

  bool m_isTouch = false;
  bool m_isTriggeredLongPress = false;
  Vec3 m_originScale;
  Sequence m_tweener;

  REFLECT_FIELDS_FROM(ScaleButton, Button, m_audioStr, m_tran_scale, m_clickScale, m_clickInterval,
                      m_clickIntervalEnable, m_clickTweenTime, m_tweenerEnable, m_longPressEnable,
                      m_triggerLongPressingTime)
};

}  // namespace vessa
