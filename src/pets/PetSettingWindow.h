#pragma once

#include "app/settings/SettingsPage.h"
#include "ui/buttons/SetItemSwitchComp.h"

namespace vessa {

// Settings of the pet: whether it is shown, whether it moves aside while the player scrolls or when it would
// cover a text, and whether it shows speech bubbles.
class PetSettingWindow : public SettingsPage {
public:
  static void ShowView();

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnClickButton(SceneObject& button) override;

private:
  void Refresh(bool animate);

  Ref<SceneObject> m_showPet, m_showAni, m_showBubble;
  Ref<SetItemSwitchComp> m_showPetSwitchComp, m_showAniSwitchComp, m_showBubblePetSwitchComp;

  REFLECT_FIELDS_FROM(PetSettingWindow, SettingsPage, m_showPet, m_showAni, m_showBubble, m_showPetSwitchComp,
                      m_showAniSwitchComp, m_showBubblePetSwitchComp)
};

}  // namespace vessa
