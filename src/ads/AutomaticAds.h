#pragma once

#include <cstdint>
#include <string>

#include "framework/Engine.h"

namespace vessa {

namespace StatisticsHelper {
enum class Scenes_ShowAd : std::int32_t;
}

// Ads that the player hasn't asked for.
namespace AutomaticAds {

// Returns false if no ad is ready or the cooldown is still running.
bool ShowInterstitial(const std::string& picName, StatisticsHelper::Scenes_ShowAd scene);

}  // namespace AutomaticAds
}  // namespace vessa
