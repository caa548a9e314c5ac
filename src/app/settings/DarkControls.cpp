#include "app/settings/DarkControls.h"

#include "data/DataHelper.h"
#include "data/UIConfigHelper.h"
#include "framework/events/Settings.h"
#include "sdk/SDKManager.h"
#include "ui/skins/UISkinManager.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

using SettingType = SettingValueChangedArgs::SettingType;

void DarkControls::OnCreated()
{
  m_item_DarkFollowSysSwitch->btnHandler = [this](bool status) { OnDarkFollowSysSwitchClick(status); };
  m_item_DarkFollowSysSwitch->clickCheck = [this] { return !IsWindowLocked(); };
  Subscribe(m_normalBtn->onClick, &DarkControls::OnLightClick);
  Subscribe(m_darkBtn->onClick, &DarkControls::OnDarkClick);
}

void DarkControls::Refresh()
{
  m_item_DarkFollowSysSwitch->SetStatus(UIConfigHelper::GetDarkIsFollowSystemSwitch(), false);
  SetDarkSwitchUI(DataHelper::IsDarkMode());
}

void DarkControls::SetDarkSwitchUI(bool isDark)
{
  m_normalSelectObj->SetActive(!isDark);
  m_darkSelectObj->SetActive(isDark);
}

bool DarkControls::IsWindowLocked() const
{
  const BaseWindow* const window = GetObject().GetAbove<BaseWindow>();
  return window && window->IsLock();
}

void DarkControls::OnDarkSwitchClick(bool status)
{
  if (status == UIConfigHelper::GetDarkSwitch() || IsWindowLocked())
    return;
  UIConfigHelper::SetDarkSwitch(status);
  const bool isDark = DataHelper::IsDarkMode();
  UISkinManager::Instance()->TryChangeSkin(isDark);
  UIBridge::onSettingValueChanged.Raise({SettingType::darkMode, status});
  SetDarkSwitchUI(isDark);
}

// First sets the player's own choice to the phone's present mode, so that the game looks the same whether it
// follows the phone or not.
void DarkControls::OnDarkFollowSysSwitchClick(bool status)
{
  OnDarkSwitchClick(SDKManager::Instance()->IsSystemDarkMode());
  UIConfigHelper::SetDarkIsFollowSystemSwitch(status);
  UIBridge::onSettingValueChanged.Raise({SettingType::darkFollowSys, status});
  if (onFollowChanged)
    onFollowChanged(status);
}

}  // namespace vessa
