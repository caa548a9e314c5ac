#pragma once

#include "ui/buttons/ScaleButton.h"

namespace vessa {

// A button on a finished picture that looks like the watermark of saved and shared images. A touch offers to
// remove the watermark.
class WaterMarkPanel : public Component {
public:
  void Show(bool isAnimated);
  void Hide(bool isAnimated);
  // Shows the watermark unless the player has removed it from this picture.
  void ShowFor(const std::string& picName);
  bool IsMoving() const { return m_scaling.IsActive(); }
  const Button& GetButton() const { return *m_btn; }

private:
  Ref<ScaleButton> m_btn;
  Sequence m_scaling;

  REFLECT_FIELDS(WaterMarkPanel, m_btn)
};

}  // namespace vessa
