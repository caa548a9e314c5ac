#pragma once

#include "app/settings/HighLightPicker.h"
#include "app/settings/SettingsPage.h"

namespace vessa {

// A screen in which the player chooses the pattern for the regions of the selected colour. The choice is
// saved when he closes the screen.
class Panel_PaintHighLightSelect : public SettingsPage {
public:
  static void ShowView();

  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;

protected:
  void Leave() override;

private:
  Ref<HighLightPicker> m_picker;
  Ref<HighLightExampleComp> m_highLightExampleComp;

  REFLECT_FIELDS_FROM(Panel_PaintHighLightSelect, SettingsPage, m_picker, m_highLightExampleComp)
};

}  // namespace vessa
