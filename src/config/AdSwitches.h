#pragma once

#include <optional>
#include <string>

#include "framework/Engine.h"

// When ads may come by themselves. What the strategy for this player says goes before the switches.
namespace vessa::ServerConfigHelper {

std::optional<std::string> GetInterTriggerAdShow();
int GetInterstitialAdOpenMyPicNum();  // with so many works, though none is finished; -1: never
int GetInterstitialAdCooldownTime();  // seconds
bool GetInterstitialAdCooldownUseRealTime();
int GetInterstitialAdMaxCount();  // a day; -1: no limit
bool GetInterstitialAdForceOpen();

int GetWarmBootAdMaxCount();
int GetWarmBootAdStartDay();          // -1: never
int GetWarmBootAdMaxCountInterval();  // in so many minutes

bool Get_AdSoundSwitch();

}  // namespace vessa::ServerConfigHelper
