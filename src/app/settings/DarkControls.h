#pragma once

#include "app/settings/PaintSettingItem.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Button.h"

namespace vessa {

// Controls for dark mode: whether the game follows the phone, and otherwise the choice between light and
// dark.
class DarkControls : public Component {
public:
  void OnCreated() override;
  void Refresh();  // shows the present settings without an animation

  std::function<void(bool follow)> onFollowChanged;

private:
  void OnLightClick() { OnDarkSwitchClick(false); }
  void OnDarkClick() { OnDarkSwitchClick(true); }
  bool IsWindowLocked() const;
  void OnDarkSwitchClick(bool status);
  void OnDarkFollowSysSwitchClick(bool status);
  void SetDarkSwitchUI(bool isDark);  // marks the mode that is in use

  Ref<PaintSettingItem> m_item_DarkFollowSysSwitch;
  Ref<Button> m_normalBtn, m_darkBtn;
  Ref<SceneObject> m_normalSelectObj, m_darkSelectObj;

  REFLECT_FIELDS(DarkControls, m_item_DarkFollowSysSwitch, m_normalBtn, m_darkBtn, m_normalSelectObj,
                 m_darkSelectObj)
};

}  // namespace vessa
