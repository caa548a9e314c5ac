#include "app/account/Panel_LogoutConfirmTip.h"

#include "ui/windows/UIManager.h"

namespace vessa {

BaseWindow* Panel_LogoutConfirmTip::ShowView(std::function<void()> delHandle)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->AddAction("delHandle", std::move(delHandle));
  return UIManager::Instance()->ShowWindow<Panel_LogoutConfirmTip>(context);
}

void Panel_LogoutConfirmTip::OnBeforeShow(UIWindowContextData* showData)
{
  m_delHandle = showData ? showData->GetAction("delHandle") : nullptr;
}

void Panel_LogoutConfirmTip::OnClickButton(SceneObject& button)
{
  const auto confirmed = &button == m_okBtn.Get() ? std::exchange(m_delHandle, nullptr) : nullptr;
  if (&button == m_okBtn.Get() || &button == m_noBtn.Get() || &button == m_closeBtn.Get())
    Hide();
  if (confirmed)
    confirmed();
}

}  // namespace vessa
