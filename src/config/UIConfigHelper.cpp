#include "config/UIConfigHelper.h"

#include "engine/Preferences.h"
#include "framework/Engine.h"
#include "sdk/SDKManager.h"

namespace vessa {

static bool Get(const char* key, bool isOnByDefault)
{
  return Preferences::Get(key, isOnByDefault) != 0;
}

static void Set(const char* key, bool isOn)
{
  Preferences::Set(key, isOn);
}

// What the phone can't do is off, whatever the player has chosen.
static bool CanDo(bool (SDKManager::*question)())
{
  SDKManager* const sdk = SDKManager::Instance();
  return sdk && (sdk->*question)();
}

bool UIConfigHelper::GetAutoSwitchStatus()
{
  return Get("Switched", true);
}
void UIConfigHelper::SetAutoSwitchStatus(bool isOn)
{
  Set("Switched", isOn);
}
bool UIConfigHelper::GetShakeSwitch()
{
  return CanDo(&SDKManager::HasVibrator) && Get("ShakeSwitchStatus", true);
}
void UIConfigHelper::SetShakeSwitch(bool isOn)
{
  Set("ShakeSwitchStatus", isOn);
}
bool UIConfigHelper::GetHideColoredSwitch()
{
  return Get("Filled", false);
}
void UIConfigHelper::SetHideColoredSwitch(bool isOn)
{
  Set("Filled", isOn);
}
bool UIConfigHelper::GetFillAnimationSwitch()
{
  return Get("FillAnimationStatus", !CanDo(&SDKManager::IsLowDevice));
}
void UIConfigHelper::SetFillAnimationSwitch(bool isOn)
{
  Set("FillAnimationStatus", isOn);
}
bool UIConfigHelper::GetPetShowAnimSwitch()
{
  return Get("ShowPetAnimSwitchKey", true);
}
void UIConfigHelper::SetPetShowAnimSwitch(bool isOn)
{
  Set("ShowPetAnimSwitchKey", isOn);
}
bool UIConfigHelper::GetPetBubbleSwitch()
{
  return Get("ShowPetBubbleSwitchKey", true);
}
void UIConfigHelper::SetPetBubbleSwitch(bool isOn)
{
  Set("ShowPetBubbleSwitchKey", isOn);
}
bool UIConfigHelper::GetVipRemoveWatermarkSwitch()
{
  return Get("IsShowWatermarkByVip", true);
}
void UIConfigHelper::SetVipRemoveWatermarkSwitch(bool isOn)
{
  Set("IsShowWatermarkByVip", isOn);
}
bool UIConfigHelper::GetSoundSwitch()
{
  return Get("PlaySoundStatus", false);
}
void UIConfigHelper::SetSoundSwitch(bool isOn)
{
  Set("PlaySoundStatus", isOn);
}
bool UIConfigHelper::GetBgmSwitch()
{
  return Get("PlayGgmStatus", false);
}
void UIConfigHelper::SetBgmSwitch(bool isOn)
{
  Set("PlayGgmStatus", isOn);
}
bool UIConfigHelper::GetDarkSwitch()
{
  return Get("DarkModeSettingStatus", false);
}
void UIConfigHelper::SetDarkSwitch(bool isOn)
{
  Set("DarkModeSettingStatus", isOn);
}
bool UIConfigHelper::GetDarkIsFollowSystemSwitch()
{
  return CanDo(&SDKManager::CanUseSystemDarkMode) && Get("DarkIsFollowSystemStatus", true);
}
void UIConfigHelper::SetDarkIsFollowSystemSwitch(bool isOn)
{
  Set("DarkIsFollowSystemStatus", isOn);
}
bool UIConfigHelper::GetActivityFilpBGMSwitch()
{
  return Get("ActivityFilpBGMStatus", true);
}
void UIConfigHelper::SetActivityFilpBGMSwitch(bool isOn)
{
  Set("ActivityFilpBGMStatus", isOn);
}
bool UIConfigHelper::GetMiniMapSwitch()
{
  return false;
}
void UIConfigHelper::SetMiniMapSwitch(bool isOn)
{
  Set("IsShowMiniMap", isOn);
}

bool UIConfigHelper::ChargeIsActivtiyInUse()
{
  return !Get("isHideEventByConfig", false);
}
bool UIConfigHelper::ChargeIsShowRemoveMarkNotice()
{
  return Get("IsHideWatchAdRemoveMark", false);
}
bool UIConfigHelper::ChargeIsShowWatchingAdNotice()
{
  return ChargeIsShowRemoveMarkNotice();
}
bool UIConfigHelper::IsPictureShowAdTabel(const std::string&)
{
  return true;
}

}  // namespace vessa
