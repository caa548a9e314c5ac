#pragma once

#include <string>

// The player's settings, as the settings window shows them. A change takes effect at once and is written to
// disk by the next GamePrefs::Save(). These functions don't raise onSettingValueChanged.
namespace vessa::UIConfigHelper {

bool GetAutoSwitchStatus();  // whether the next colour is selected automatically when one is finished
void SetAutoSwitchStatus(bool isOn);
bool GetShakeSwitch();  // whether the device vibrates
void SetShakeSwitch(bool isOn);
bool GetHideColoredSwitch();  // whether picture lists hide finished pictures
void SetHideColoredSwitch(bool isOn);
bool GetFillAnimationSwitch();
void SetFillAnimationSwitch(bool isOn);
bool GetPetShowAnimSwitch();
void SetPetShowAnimSwitch(bool isOn);
bool GetPetBubbleSwitch();
void SetPetBubbleSwitch(bool isOn);
bool GetVipRemoveWatermarkSwitch();  // whether finished pictures are shared without the watermark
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
// whether the picture has an ad label: true unless the player has unlocked it with a token or a video
bool IsPictureShowAdTabel(const std::string& picName);

}  // namespace vessa::UIConfigHelper
