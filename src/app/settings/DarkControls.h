#pragma once

#include "app/settings/PaintSettingItem.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Button.h"

namespace vessa {

// Whether the skin follows the phone, and otherwise whether it is the light or the dark one.
class DarkControls : public Component {
public:
  void OnCreated() override;
  void Refresh();  // shows what is set, at once

  std::function<void(bool follow)> onFollowChanged;

private:
  void OnLightClick() { OnDarkSwitchClick(false); }
  void OnDarkClick() { OnDarkSwitchClick(true); }
  bool IsWindowLocked() const;
  void OnDarkSwitchClick(bool status);
  void OnDarkFollowSysSwitchClick(bool status);
  void SetDarkSwitchUI(bool isDark);  // marks the skin that shows

  Ref<PaintSettingItem> m_item_DarkFollowSysSwitch;
  Ref<Button> m_normalBtn, m_darkBtn;
  Ref<SceneObject> m_normalSelectObj, m_darkSelectObj;

  REFLECT_FIELDS(DarkControls, m_item_DarkFollowSysSwitch, m_normalBtn, m_darkBtn, m_normalSelectObj,
                 m_darkSelectObj)
};

}  // namespace vessa
