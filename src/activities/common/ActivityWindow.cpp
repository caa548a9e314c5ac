#include "activities/common/ActivityWindow.h"

#include "ui/UIManager.h"
#include "ui/UITweenHelper.h"

namespace vessa {

Event<bool> ActivityWindow::onCoversScreen;

void ActivityWindow::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
}

void ActivityWindow::OnBeforeShow(UIWindowContextData*)
{
  m_popUpPause.emplace();
}

void ActivityWindow::OnAfterHide(UIWindowContextData*)
{
  m_popUpPause.reset();
}

void ActivityWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
}

void ActivityWindow::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenRightToCenter(m_content.Get(), GetBgMask(), std::move(onComplete));
}

void ActivityWindow::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::ScreenCenterToRight(m_content.Get(), GetBgMask(), std::move(onComplete));
}

void GoPainting()
{
  UIManager* const manager = UIManager::InstanceNotAutoCreate();
  if (!manager)
    return;
  for (BaseWindow* const window : manager->GetAllShownWindows()) {
    if (dynamic_cast<ActivityWindow*>(window))
      window->Hide();
  }
}

}  // namespace vessa
