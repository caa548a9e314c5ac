#include "app/settings/DarkSettingBtnComp.h"

#include "data/UIConfigHelper.h"
#include "framework/events/Settings.h"

namespace vessa {

void DarkSettingBtnComp::OnInit()
{
  m_selectComp->Init();
  Subscribe(m_btn->onClick, &DarkSettingBtnComp::OnBtnClick);
  Subscribe(UIBridge::onSettingValueChanged, &DarkSettingBtnComp::OnSettingValueChanged);
  RefreshStatus();
}

void DarkSettingBtnComp::OnBeforeShow()
{
  m_selectComp->Hide();
  BaseUIComponent::OnBeforeShow();
}

void DarkSettingBtnComp::OnSettingValueChanged(const SettingValueChangedArgs& args)
{
  using Type = SettingValueChangedArgs::SettingType;
  if (args.settingType == Type::darkMode || args.settingType == Type::darkFollowSys)
    RefreshStatus();
}

void DarkSettingBtnComp::RefreshStatus()
{
  if (UIConfigHelper::GetDarkIsFollowSystemSwitch())
    m_status->SetText("Automatic");
  else
    m_status->SetText(UIConfigHelper::GetDarkSwitch() ? "Enabled" : "Disabled");
}

}  // namespace vessa
