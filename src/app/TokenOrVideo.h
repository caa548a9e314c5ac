#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "data/Props.h"
#include "engine/base/Ref.h"

namespace vessa::StatisticsHelper {
enum class Scenes_ShowAd : std::int32_t;
}

// The one way to sell something for a video token or a video, with all questions and failures.
namespace vessa::TokenOrVideo {

enum class Paid : std::int32_t { Nothing, Token, Video };

struct Offer {
  std::string label;  // the purpose, as the reports of the token's dialog name it: "Hint"
  StatisticsHelper::Scenes_ShowAd scene{};  // the same for the video's reports
  std::string picName;                      // on whose account the video plays, as its reports name it
  bool takesTokens = true;                  // false: only a video counts
  // Stores what was paid for; false: nothing came of it, and a token stays. It is called even when the window
  // that asked has gone, so it speaks only with data.
  std::function<bool(Paid)> give;
  std::function<void(Paid)> onEnd;  // once, whatever happens, as long as the owner lives

  // What the dialogs show: a sprite and a question. Without them it is the picture, or a token.
  std::string thing = {};
  std::string question = {};

  // For pictures
  PropChangedReason tokenReason = PropChangedReason::Use;
  std::function<void()> onVideoStart = {};  // just before one shows; with its owner, too

  // For watermarks: the first video of a player without tokens is explained, and reports name it otherwise.
  std::optional<StatisticsHelper::Scenes_ShowAd> sceneWithoutToken = {};
};

// One offer at a time: until it is answered, the next one gets Nothing at once.
void Ask(const Tracked* owner, Offer offer);

}  // namespace vessa::TokenOrVideo
