#pragma once

#include "engine/input/PointerEvent.h"
#include "engine/scene/Graphic.h"

namespace engine {

class Button : public Component, public TakesPointerDown, public TakesPointerUp, public TakesPointerClick {
public:
  void OnEnabled() override;
  void OnDisabled() override;

  void SetInteractable(bool interactable);
  bool IsInteractable() const;  // also by the groups above
  void Click();                 // as a touch would
  // It answers no touches and clicks for so long, and looks as before.
  void BlockFor(float seconds);
  bool IsPressed() const { return m_pressed; }

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;

  Event<> onClick;  // not taken along by copies

private:
  Graphic* GetFace() const;
  Color GetTint() const;
  void ShowState();

  bool m_interactable = true;
  bool m_pressed = false;
  double m_blockedUntil = 0;  // in real time
  Maybe<Graphic> m_face;      // tinted while it is pressed or off; the object's own graphic if none is named
  Color m_pressedColor{0.86f, 0.86f, 0.86f, 1};
  Color m_disabledColor{1, 1, 1, 0.5f};
  Sequence m_release;

  REFLECT_FIELDS(Button, m_interactable, m_face, m_pressedColor, m_disabledColor)
};

}  // namespace engine
