#include "app/settings/PlayerSwitches.h"

#include "app/settings/SettingSwitches.h"
#include "data/DataHelper.h"
#include "data/UIConfigHelper.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Settings.h"
#include "sdk/SDKManager.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/skins/UISkinManager.h"

namespace vessa {

using SettingType = SettingValueChangedArgs::SettingType;

static std::function<void(bool)> Tell(SettingType type)
{
  return [type](bool isOn) { UIBridge::onSettingValueChanged.Raise({type, isOn}); };
}

static void AddOfPainting()
{
  SettingSwitches::Add({.name = "AutoSwitch",
                        .group = "painting",
                        .before = "item_HighLight",
                        .icon = "icon/palette-duotone",
                        .text = "Go on to the next color",
                        .report = "auto_switch",
                        .get = &UIConfigHelper::GetAutoSwitchStatus,
                        .set = &UIConfigHelper::SetAutoSwitchStatus,
                        .onChanged = Tell(SettingType::switchColor)});
  SettingSwitches::Add({.name = "FillAnimation",
                        .group = "painting",
                        .icon = "icon/drop-half-bottom-duotone",
                        .text = "Colors flow into the picture",
                        .report = "fill_animation",
                        .get = &UIConfigHelper::GetFillAnimationSwitch,
                        .set = &UIConfigHelper::SetFillAnimationSwitch,
                        .onChanged = Tell(SettingType::fillAnimation)});
  SettingSwitches::Add({.name = "Shake",
                        .group = "painting",
                        .icon = "icon/vibrate-duotone",
                        .text = "Vibration",
                        .report = "vibration",
                        .get = &UIConfigHelper::GetShakeSwitch,
                        .set = &UIConfigHelper::SetShakeSwitch,
                        .isThere = [] { return SDKManager::Instance()->HasVibrator(); },
                        .onChanged = Tell(SettingType::shake)});
}

static void AddOfPictures()
{
  // Despite its name, this switch shows finished pictures in the lists while it is on.
  SettingSwitches::Add({.name = "HideColored",
                        .group = "pictures",
                        .before = "btn_BlockedPicture",
                        .icon = "icon/check-circle-duotone",
                        .text = "Show finished pictures",
                        .report = "show_colored",
                        .get = [] { return !UIConfigHelper::GetHideColoredSwitch(); },
                        .set = [](bool shows) { UIConfigHelper::SetHideColoredSwitch(!shows); },
                        .onChanged = Tell(SettingType::hideColored)});
  SettingSwitches::Add(
      {.name = "RemoveWatermark",
       .group = "pictures",
       .before = "btn_BlockedPicture",
       .icon = "icon/signature-duotone",
       .text = "Share without watermark",
       .report = "remove_waterMark",
       .get = &UIConfigHelper::GetVipRemoveWatermarkSwitch,
       .set = &UIConfigHelper::SetVipRemoveWatermarkSwitch,
       .isThere =
           [] { return ScreenOpeners::SavePicture.IsFilled() || ScreenOpeners::SharePicture.IsFilled(); },
       .onChanged = Tell(SettingType::removeWatermark)});
}

static void SetDark(bool isOn)
{
  UIConfigHelper::SetDarkSwitch(isOn);
  UISkinManager::Instance()->TryChangeSkin(DataHelper::IsDarkMode());
}

static void AddOfLook()
{
  SettingSwitches::Add({.name = "Sound",
                        .group = "look",
                        .before = "btn_Dark",
                        .icon = "icon/speaker-high-duotone",
                        .text = "Sounds",
                        .report = "sound",
                        .get = &UIConfigHelper::GetSoundSwitch,
                        .set = &UIConfigHelper::SetSoundSwitch,
                        .onChanged = Tell(SettingType::soundSwitch)});
  SettingSwitches::Add({.name = "Bgm",
                        .group = "look",
                        .before = "btn_Dark",
                        .icon = "icon/music-notes-duotone",
                        .text = "Music",
                        .report = "music",
                        .get = &UIConfigHelper::GetBgmSwitch,
                        .set = [](bool isOn) { GameSoundHelp::Instance()->SwitchBgm(isOn); },
                        .onChanged = Tell(SettingType::musicSwitch)});
  // If the phone has a dark mode, btn_Dark is shown instead of this switch.
  SettingSwitches::Add({.name = "Dark",
                        .group = "look",
                        .before = "btn_Dark",
                        .icon = "icon/moon-stars-duotone",
                        .text = "Dark mode",
                        .report = "dark_mode",
                        .get = &DataHelper::IsDarkMode,
                        .set = &SetDark,
                        .isThere = [] { return !SDKManager::Instance()->CanUseSystemDarkMode(); },
                        .takesTouch =
                            [] {
                              return !SDKManager::Instance()->CanUseSystemDarkMode() &&
                                     DataHelper::CheckAndSetClickGolalCD(0.2f);
                            },
                        .onChanged = Tell(SettingType::darkMode)});
}

void AddPlayerSwitches()
{
  AddOfPainting();
  AddOfPictures();
  AddOfLook();
}

}  // namespace vessa
