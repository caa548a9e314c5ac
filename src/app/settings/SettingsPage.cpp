#include "app/settings/SettingsPage.h"

#include "ui/screen/UITweenHelper.h"

namespace vessa {

void SettingsPage::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.4f;
  property.isWholePage = true;
}

void SettingsPage::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Leave();
}

void SettingsPage::OnAndroidBackDown()
{
  if (!IsLock())
    Leave();
}

void SettingsPage::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenRightToCenter(m_panel.Get(), GetBgMask(), std::move(onComplete));
}

void SettingsPage::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenCenterToRight(m_panel.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
