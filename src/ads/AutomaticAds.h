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

// Shows an interstitial ad. Returns false if none is ready or the cooldown is still running.
bool ShowInterstitial(const std::string& picName, StatisticsHelper::Scenes_ShowAd scene);

}  // namespace AutomaticAds
}  // namespace vessa
