#pragma once

#include "framework/ScreenOpeners.h"

// Videos that the player watches for something, straight from the phone.
namespace vessa::RewardVideos {

bool IsReady();
// The answer comes once: whether it was watched to its end. A video that takes the place of another has
// ended that one.
void Play(const Tracked* owner, const std::string& picName, StatisticsHelper::Scenes_ShowAd scene,
          ScreenOpeners::Answer onFinish);

}  // namespace vessa::RewardVideos
