#include "app/settings/GameSettingBtn.h"

#include "app/settings/Panel_GameSetting.h"

namespace vessa {

void GameSettingBtn::OnClick()
{
  Panel_GameSetting::ShowView();
}

}  // namespace vessa
