#include "ui/windows/DialogWindow.h"

#include "ui/screen/UITweenHelper.h"

namespace vessa {

void DialogWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

void DialogWindow::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::CanvasAlphaOpen(&GetObject(), std::move(onComplete));
}

void DialogWindow::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::CanvasAlphaClose(&GetObject(), std::move(onComplete));
}

}  // namespace vessa
