#include "pets/PetSettingWindow.h"

#include "data/UIConfigHelper.h"
#include "framework/events/Settings.h"
#include "pets/PetMgr.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void PetSettingWindow::ShowView()
{
  UIManager::Instance()->ShowWindow<PetSettingWindow>();
}

void PetSettingWindow::OnBeforeShow(UIWindowContextData*)
{
  Refresh(false);
}

void PetSettingWindow::Refresh(bool animate)
{
  m_showPetSwitchComp->SetStatus(PetMgr::GetSystemState() == PetSystemState::Show, animate);
  m_showAniSwitchComp->SetStatus(UIConfigHelper::GetPetShowAnimSwitch(), animate);
  m_showBubblePetSwitchComp->SetStatus(UIConfigHelper::GetPetBubbleSwitch(), animate);
}

void PetSettingWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_showPet.Get()) {
    PetMgr::SwitchShown();
  } else if (&button == m_showAni.Get()) {
    UIConfigHelper::SetPetShowAnimSwitch(!UIConfigHelper::GetPetShowAnimSwitch());
  } else if (&button == m_showBubble.Get()) {
    UIConfigHelper::SetPetBubbleSwitch(!UIConfigHelper::GetPetBubbleSwitch());
    UIBridge::onPetSettingValueChanged.Raise();
  } else {
    return SettingsPage::OnClickButton(button);
  }
  Refresh(true);
}

}  // namespace vessa
