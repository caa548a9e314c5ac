#include "paintview/PaintViewCommonTip.h"

#include <algorithm>

#include "ui/texts/Localization.h"

namespace vessa {

void PaintViewCommonTip::Show(const std::string& textKey, bool isAutoHide)
{
  BaseUIComponent::Show();
  __SetTipText(textKey);
  m_autoHide.Kill();
  if (isAutoHide)
    m_autoHide = Tween().AppendInterval(3).AppendCall([this] { Hide(); });
}

void PaintViewCommonTip::__SetTipText(const std::string& textKey)
{
  if (textKey.empty())
    return;
  SetLocalizationText(m_lb_tip, textKey);
  const float width = std::min(m_lb_tip->GetPreferredSize().x, m_maxWidth);
  GetObject().SetSize({width + 100, m_lb_tip->GetPreferredSize(width).y + 58});
}

void PaintViewCommonTip::Hide(bool isAnimate, std::function<void()> onFinish)
{
  m_autoHide.Kill();
  BaseUIComponent::Hide(isAnimate, std::move(onFinish));
}

}  // namespace vessa
