#pragma once

#include <optional>
#include <string>

#include "framework/Engine.h"

// Settings for ads that appear without the player's request. The ad strategy for this player takes priority
// over the server's general switches.
namespace vessa::ServerConfigHelper {

std::optional<std::string> GetInterTriggerAdShow();
// A player without a finished picture sees ads once he has started this many pictures. -1: this rule is off.
int GetInterstitialAdOpenMyPicNum();
int GetInterstitialAdCooldownTime();  // seconds
bool GetInterstitialAdCooldownUseRealTime();
// maximum number of interstitial ads a day; -1: no limit
int GetInterstitialAdMaxCount();
bool GetInterstitialAdForceOpen();

int GetWarmBootAdMaxCount();
// First day on which ads appear when the player returns to the game. 1 is the day of the first start, -1
// means never.
int GetWarmBootAdStartDay();
// length in minutes of the period to which GetWarmBootAdMaxCount() applies
int GetWarmBootAdMaxCountInterval();

bool Get_AdSoundSwitch();

}  // namespace vessa::ServerConfigHelper
