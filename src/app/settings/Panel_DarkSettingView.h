#pragma once

#include <vector>

#include "app/settings/DarkControls.h"
#include "app/settings/SettingsPage.h"

namespace vessa {

// The controls for dark mode as a separate screen.
class Panel_DarkSettingView : public SettingsPage {
public:
  static void ShowView();

  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;

private:
  void ShowChoice(bool follow);

  Ref<DarkControls> m_controls;
  std::vector<Ref<SceneObject>> m_showOrHideObjs;  // visible while the game doesn't follow the phone's mode
  std::vector<Ref<SceneObject>> m_adjustTans;      // objects that become wider on wide screens

  REFLECT_FIELDS_FROM(Panel_DarkSettingView, SettingsPage, m_controls, m_showOrHideObjs, m_adjustTans)
};

}  // namespace vessa
