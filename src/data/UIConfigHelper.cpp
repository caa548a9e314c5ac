#include "data/UIConfigHelper.h"

#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "sdk/SDKManager.h"

namespace vessa {

using namespace GamePrefsKey;
using GamePrefs::GetBool;
using GamePrefs::SetBool;

// Returns the phone's answer to a question such as HasVibrator(), or false if there is no phone to ask.
// Switches for functions that the phone lacks are always off.
static bool CanDo(bool (SDKManager::*question)())
{
  SDKManager* const sdk = SDKManager::Instance();
  return sdk && (sdk->*question)();
}

bool UIConfigHelper::GetAutoSwitchStatus()
{
  return GetBool(IsAutoSwitchColorBlock, true);
}
void UIConfigHelper::SetAutoSwitchStatus(bool isOn)
{
  SetBool(IsAutoSwitchColorBlock, isOn);
}
bool UIConfigHelper::GetShakeSwitch()
{
  return CanDo(&SDKManager::HasVibrator) && GetBool(ShakeSwitchStatus, true);
}
void UIConfigHelper::SetShakeSwitch(bool isOn)
{
  SetBool(ShakeSwitchStatus, isOn);
}
bool UIConfigHelper::GetHideColoredSwitch()
{
  return GetBool(HideColoredStatus, false);
}
void UIConfigHelper::SetHideColoredSwitch(bool isOn)
{
  SetBool(HideColoredStatus, isOn);
}
bool UIConfigHelper::GetFillAnimationSwitch()
{
  return GetBool(FillAnimationStatus, !CanDo(&SDKManager::IsLowDevice));
}
void UIConfigHelper::SetFillAnimationSwitch(bool isOn)
{
  SetBool(FillAnimationStatus, isOn);
}
bool UIConfigHelper::GetPetShowAnimSwitch()
{
  return GetBool(ShowPetAnimSwitchRecordKey, true);
}
void UIConfigHelper::SetPetShowAnimSwitch(bool isOn)
{
  SetBool(ShowPetAnimSwitchRecordKey, isOn);
}
bool UIConfigHelper::GetPetBubbleSwitch()
{
  return GetBool(ShowPetBubbleSwitchRecordKey, true);
}
void UIConfigHelper::SetPetBubbleSwitch(bool isOn)
{
  SetBool(ShowPetBubbleSwitchRecordKey, isOn);
}
bool UIConfigHelper::GetVipRemoveWatermarkSwitch()
{
  return GetBool("IsShowWatermarkByVip", true);
}
void UIConfigHelper::SetVipRemoveWatermarkSwitch(bool isOn)
{
  SetBool("IsShowWatermarkByVip", isOn);
}
bool UIConfigHelper::GetSoundSwitch()
{
  return GetBool(PlaySoundStatus, false);
}
void UIConfigHelper::SetSoundSwitch(bool isOn)
{
  SetBool(PlaySoundStatus, isOn);
}
bool UIConfigHelper::GetBgmSwitch()
{
  return GetBool(PlayBgmStatus, false);
}
void UIConfigHelper::SetBgmSwitch(bool isOn)
{
  SetBool(PlayBgmStatus, isOn);
}
bool UIConfigHelper::GetDarkSwitch()
{
  return GetBool(DarkModeSettingStatus, false);
}
void UIConfigHelper::SetDarkSwitch(bool isOn)
{
  SetBool(DarkModeSettingStatus, isOn);
}
bool UIConfigHelper::GetDarkIsFollowSystemSwitch()
{
  return CanDo(&SDKManager::CanUseSystemDarkMode) && GetBool(DarkIsFollowSystemStatus, true);
}
void UIConfigHelper::SetDarkIsFollowSystemSwitch(bool isOn)
{
  SetBool(DarkIsFollowSystemStatus, isOn);
}
bool UIConfigHelper::GetActivityFilpBGMSwitch()
{
  return GetBool(ActivityFilpBGMStatus, true);
}
void UIConfigHelper::SetActivityFilpBGMSwitch(bool isOn)
{
  SetBool(ActivityFilpBGMStatus, isOn);
}
bool UIConfigHelper::GetMiniMapSwitch()
{
  return false;
}
void UIConfigHelper::SetMiniMapSwitch(bool isOn)
{
  SetBool(IsShowMiniMap, isOn);
}

bool UIConfigHelper::ChargeIsActivtiyInUse()
{
  return !GetBool(isHideEventByConfig, false);
}
bool UIConfigHelper::ChargeIsShowRemoveMarkNotice()
{
  return GetBool(IsHideWatchAdRemoveMark, false);
}
bool UIConfigHelper::ChargeIsShowWatchingAdNotice()
{
  return ChargeIsShowRemoveMarkNotice();
}
bool UIConfigHelper::IsPictureShowAdTabel(const std::string& picName)
{
  return !DataHelper::IsPicHasWatchedUnlockVideo(picName);
}

}  // namespace vessa
