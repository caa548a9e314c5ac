#include "app/settings/GameSettingBtn.h"
#include "app/settings/Panel_DarkSettingView.h"
#include "app/settings/Panel_GameSetting.h"
#include "app/settings/Panel_PaintHighLightSelect.h"
#include "app/settings/PlayerSwitches.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterSettings()
{
  Templates::Register<GameSettingBtn>();
  Templates::Register<PaintSettingItem>();
  Templates::Register<DarkControls>();
  Templates::Register<DarkSelectComp>();
  Templates::Register<DarkSettingBtnComp>();
  Templates::Register<HighLightPicker>();
  Templates::Register<HighLightSelectItem>();
  Templates::Register<HighLightSelectComp>();
  Templates::Register<HighLightSetItem>();
  UIManager::RegisterWindow<Panel_DarkSettingView>();
  UIManager::RegisterWindow<Panel_GameSetting>();
  UIManager::RegisterWindow<Panel_PaintHighLightSelect>();
  AddPlayerSwitches();
}

}  // namespace vessa
