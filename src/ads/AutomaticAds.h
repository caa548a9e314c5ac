#pragma once

#include <cstdint>
#include <string>

#include "framework/Engine.h"

namespace vessa {

namespace StatisticsHelper {
enum class Scenes_ShowAd : std::int32_t;
}

// Ads that nobody has asked for.
namespace AutomaticAds {

// False: there is none, or the last ad is not long enough ago.
bool ShowInterstitial(const std::string& picName, StatisticsHelper::Scenes_ShowAd scene);

}  // namespace AutomaticAds
}  // namespace vessa
