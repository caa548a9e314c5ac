#pragma once

#include "framework/ScreenOpeners.h"

// The way from a player's wish for a video to one that plays, or to a word why there is none.
namespace vessa::UIAdLogicController {

void PlayVideo(const ScreenOpeners::VideoRequest& request);

}  // namespace vessa::UIAdLogicController
