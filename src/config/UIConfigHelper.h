#pragma once

#include <string>

// The player's switches, as the settings window shows them. Each is stored at once; who changes one tells the
// others.
namespace vessa::UIConfigHelper {

bool GetAutoSwitchStatus();  // the palette moves on after a finished colour
void SetAutoSwitchStatus(bool isOn);
bool GetShakeSwitch();  // vibration
void SetShakeSwitch(bool isOn);
bool GetHideColoredSwitch();  // no finished pictures in the lists
void SetHideColoredSwitch(bool isOn);
bool GetFillAnimationSwitch();
void SetFillAnimationSwitch(bool isOn);
bool GetPetShowAnimSwitch();
void SetPetShowAnimSwitch(bool isOn);
bool GetPetBubbleSwitch();
void SetPetBubbleSwitch(bool isOn);
bool GetVipRemoveWatermarkSwitch();  // finished pictures go without the watermark
void SetVipRemoveWatermarkSwitch(bool isOn);
bool GetSoundSwitch();
void SetSoundSwitch(bool isOn);
bool GetBgmSwitch();
void SetBgmSwitch(bool isOn);
bool GetDarkSwitch();
void SetDarkSwitch(bool isOn);
bool GetDarkIsFollowSystemSwitch();
void SetDarkIsFollowSystemSwitch(bool isOn);
bool GetActivityFilpBGMSwitch();
void SetActivityFilpBGMSwitch(bool isOn);
bool GetMiniMapSwitch();
void SetMiniMapSwitch(bool isOn);

bool ChargeIsActivtiyInUse();
bool ChargeIsShowRemoveMarkNotice();
bool ChargeIsShowWatchingAdNotice();
bool IsPictureShowAdTabel(const std::string& picName);  // no video has unlocked it

}  // namespace vessa::UIConfigHelper
