#pragma once

#include "app/settings/DarkSelectComp.h"
#include "ui/texts/LocalizationAgent.h"

namespace vessa {

struct SettingValueChangedArgs;

// The row of the settings that shows the state of dark mode and folds out its controls.
class DarkSettingBtnComp : public BaseUIComponent {
protected:
  void OnInit() override;
  void OnBeforeShow() override;

private:
  void OnBtnClick() { m_selectComp->Toggle(); }
  void OnSettingValueChanged(const SettingValueChangedArgs& args);
  void RefreshStatus();

  Ref<Button> m_btn;
  Ref<LocalizationAgent> m_status;
  Ref<DarkSelectComp> m_selectComp;

  REFLECT_FIELDS_FROM(DarkSettingBtnComp, BaseUIComponent, m_btn, m_status, m_selectComp)
};

}  // namespace vessa
