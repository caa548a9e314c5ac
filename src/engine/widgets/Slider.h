#pragma once

#include "engine/input/PointerEvent.h"
#include "engine/scene/Graphic.h"

namespace engine {

// Sets a number by dragging a knob from left to right, or by a tap on its line. A vertical drag scrolls the
// list around the slider. A disabled slider is grey and leaves touches to its parents. The template is
// ui/Slider.
class Slider : public Component,
               public TakesPointerDown,
               public TakesPointerUp,
               public TakesPointerClick,
               public TakesDrag {
public:
  float GetValue() const { return m_value; }
  // Limits the value to the slider's range, and rounds it if only whole numbers are allowed.
  void SetValue(float value);

  Event<float> onChanged;
  Event<> onPressed;

  void OnCreated() override;
  void OnEnabled() override { ShowColors(); }
  void OnDisabled() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

private:
  float Allowed(float value) const;
  void TakeFrom(const PointerEvent& event);
  void ShowValue();
  void ShowColors();

  Ref<SceneObject> m_way;  // line on which the middle of the knob moves, from the lowest to the highest value
  Ref<SceneObject> m_knob;       // child of m_way, the line on which the knob moves
  Ref<Graphic> m_filled, m_rim;  // m_filled: child of m_way that reaches up to the knob
  Ref<SceneObject> m_halo;       // shown while the slider is pressed
  float m_min = 0, m_max = 1, m_value = 0;
  bool m_whole = false;
  bool m_passesDrag = false;

  REFLECT_FIELDS(Slider, m_way, m_knob, m_filled, m_rim, m_halo, m_min, m_max, m_value, m_whole)
};

}  // namespace engine
