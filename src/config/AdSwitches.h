#pragma once

#include <optional>
#include <string>

#include "framework/Engine.h"

// Settings for ads that appear without the player's request. The ad strategy for this player takes priority
// over the server's general switches.
namespace vessa::ServerConfigHelper {

std::optional<std::string> GetInterTriggerAdShow();
// Players who haven't finished any picture see ads after starting this many pictures. -1: never.
int GetInterstitialAdOpenMyPicNum();
int GetInterstitialAdCooldownTime();  // seconds
bool GetInterstitialAdCooldownUseRealTime();
int GetInterstitialAdMaxCount();  // a day; -1: no limit
bool GetInterstitialAdForceOpen();

int GetWarmBootAdMaxCount();
// first day on which these ads appear, counted from the first start of the game; -1: never
int GetWarmBootAdStartDay();
int GetWarmBootAdMaxCountInterval();  // length of the period for GetWarmBootAdMaxCount(), in minutes

bool Get_AdSoundSwitch();

}  // namespace vessa::ServerConfigHelper
