#pragma once

#include "engine/input/PointerEvent.h"
#include "engine/scene/Graphic.h"

namespace engine {

// A value that one pushes from left to right. A touch on its line sets it too; a drag across is left to the
// list around it. While it is disabled it is grey, and touches go to what lies behind. The template is
// ui/Slider.
class Slider : public Component,
               public TakesPointerDown,
               public TakesPointerUp,
               public TakesPointerClick,
               public TakesDrag {
public:
  float GetValue() const { return m_value; }
  // Brings it between both ends, and to a whole number where only these are wanted.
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

  Ref<SceneObject> m_way;   // of the knob's middle, from the least to the greatest value
  Ref<SceneObject> m_knob;  // lies in it, as does what is filled
  Ref<Graphic> m_filled, m_rim;
  Ref<SceneObject> m_halo;  // shown while it is pressed
  float m_min = 0, m_max = 1, m_value = 0;
  bool m_whole = false;
  bool m_passesDrag = false;

  REFLECT_FIELDS(Slider, m_way, m_knob, m_filled, m_rim, m_halo, m_min, m_max, m_value, m_whole)
};

}  // namespace engine
