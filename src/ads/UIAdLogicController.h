#pragma once

#include "framework/ScreenOpeners.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// Handles requests for a video: decides which ad is played, or tells the player why there is none.
namespace UIAdLogicController {

// Returns the first kind that is ready: a video ad of the phone, an interstitial instead, or one of our own
// videos. Returns "none" if there is no ad.
UICustomAdType GetReadyAdType();
void PlayVideo(const ScreenOpeners::VideoRequest& request);

}  // namespace UIAdLogicController
}  // namespace vessa
