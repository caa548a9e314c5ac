#pragma once

#include "engine/input/PointerEvent.h"
#include "engine/scene/Graphic.h"

namespace engine {

// Makes its object clickable and shows by colours whether it is pressed or disabled.
class Button : public Component, public TakesPointerDown, public TakesPointerUp, public TakesPointerClick {
public:
  void OnEnabled() override;
  void OnDisabled() override;

  void SetInteractable(bool interactable);
  bool IsInteractable() const;  // false if the button itself, BlockFor() or a Group above forbids clicks
  void Click();                 // does the same as a tap by the player
  // Ignores taps and clicks for this time. The button's look doesn't change.
  void BlockFor(float seconds);
  bool IsPressed() const { return m_pressed; }

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;

  Event<> onClick;  // copies of the button don't copy the listeners

private:
  Graphic* GetFace() const;
  Color GetTint() const;
  void ShowState();

  bool m_interactable = true;
  bool m_pressed = false;
  double m_blockedUntil = 0;  // real time in seconds
  Maybe<Graphic> m_face;  // tinted while the button is pressed or disabled; null: the object's own graphic
  Color m_pressedColor{0.86f, 0.86f, 0.86f, 1};
  Color m_disabledColor{1, 1, 1, 0.5f};
  Sequence m_release;

  REFLECT_FIELDS(Button, m_interactable, m_face, m_pressedColor, m_disabledColor)
};

}  // namespace engine
