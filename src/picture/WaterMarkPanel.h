#pragma once

#include "ui/buttons/ScaleButton.h"

namespace vessa {

// The game's name on a finished picture, where it will leave the game with it. A touch asks to remove it.
class WaterMarkPanel : public Component {
public:
  void Show(bool isAnimated);
  void Hide(bool isAnimated);
  // Shows it where it belongs to the picture, and can be removed.
  void ShowFor(const std::string& picName);
  bool IsMoving() const { return m_scaling.IsActive(); }
  const Button& GetButton() const { return *m_btn; }

private:
  Ref<ScaleButton> m_btn;
  Sequence m_scaling;

  REFLECT_FIELDS(WaterMarkPanel, m_btn)
};

}  // namespace vessa
