#pragma once

#include <functional>
#include <string>

#include "analytics/AdEvents.h"
#include "framework/Engine.h"

namespace vessa {

// What a tool does for a token or a video. Both may come when the picture has been left.
struct ToolOffer {
  std::string label;
  StatisticsHelper::Scenes_ShowAd scene{};
  std::function<bool()> onToken;  // false: nothing came of it, and the token stays
  std::function<void(bool success)> onVideo;
};

// Takes a token from players who have one and like to give it; others watch a video.
void PayForTool(const ToolOffer& offer);

}  // namespace vessa
