#pragma once

#include "framework/ScreenOpeners.h"

namespace vessa {

enum class UICustomAdType : std::int32_t;

// The way from a player's wish for a video to what plays, or to a word why nothing does.
namespace UIAdLogicController {

// The first kind that there is: a video of the phone, an interstitial in its place, a film of our own.
UICustomAdType GetReadyAdType();
void PlayVideo(const ScreenOpeners::VideoRequest& request);

}  // namespace UIAdLogicController
}  // namespace vessa
