#pragma once

#include <string>

#include "engine/widgets/Button.h"
#include "framework/Engine.h"

namespace vessa {

// The game's button: it shrinks under the finger and clicks audibly. It can rest for a moment after a click,
// and hear of long presses.
class ScaleButton : public Button, public TakesPointerHover {
public:
  void Show() { SetShown(true); }
  void Hide() { SetShown(false); }
  bool isTouch() const { return m_isTouch; }
  void SetClickInterval(float seconds);  // how long it rests after each click
  void SetLongPressEnable(bool enable) { m_longPressEnable = enable; }

  // The button manager calls it while the finger is still down. The press then ends without a click.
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

  std::string m_audioStr = "btn_0813";  // empty: silent
  Maybe<SceneObject> m_tran_scale;      // itself if none is named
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
