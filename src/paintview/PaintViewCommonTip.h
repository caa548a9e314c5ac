#pragma once

#include <string>

#include "engine/widgets/Text.h"
#include "ui/screen/BaseUIComponent.h"

namespace vessa {

// A speech bubble above the palette. Its size adapts to the text.
class PaintViewCommonTip : public BaseUIComponent {
public:
  using BaseUIComponent::Show;
  void Show(const std::string& textKey, bool isAutoHide);
  void Hide(bool isAnimate = false, std::function<void()> onFinish = {}) override;

private:
  void __SetTipText(const std::string& textKey);

  Ref<Text> m_lb_tip;
  float m_maxWidth = 760;  // maximum width of the text, in canvas units
  Sequence m_autoHide;

  REFLECT_FIELDS_FROM(PaintViewCommonTip, BaseUIComponent, m_lb_tip, m_maxWidth)
};

}  // namespace vessa
