#include "app/settings/SettingsPage.h"

#include "engine/MarginCover.h"
#include "ui/UITweenHelper.h"

namespace vessa {

void SettingsPage::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.4f;
}

// Beside a page that covers the whole screen nothing is left to darken.
void SettingsPage::OnAddBgMask(SceneObject& bgMask)
{
  bgMask.Get<MarginCover>()->SetEnabled(false);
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
