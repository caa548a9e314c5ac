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

// Sells something for a video token or for watching a video. All dialogs and errors are handled here, so that
// every feature sells in the same way.
namespace vessa::TokenOrVideo {

enum class Paid : std::int32_t { Nothing, Token, Video };

// Describes what is sold, for Ask().
struct Offer {
  std::string label;                        // name of what is sold, for reports, such as "Hint"
  StatisticsHelper::Scenes_ShowAd scene{};  // purpose for reports about the video
  std::string picName;                      // picture for reports about the video
  bool takesTokens = true;                  // false if only a video is accepted
  // Gives the player what was paid for. Returns false if that failed; then no token is taken. It can be
  // called after the window that made the offer was closed, so it must only change data.
  std::function<bool(Paid)> give;
  std::function<void(Paid)> onEnd;  // called once with the payment, unless the owner is null or destroyed

  // Sprite of what is sold, for the dialogs. If empty, they show the picture "picName", or a token if
  // "picName" is empty, too.
  std::string thing = {};
  std::string question = {};  // text key of the question; empty: "Open this picture?" or "Use a token?"

  // Reason for spending the token, for reports.
  PropChangedReason tokenReason = PropChangedReason::Use;
  // called just before a video starts, unless the owner is null or destroyed
  std::function<void()> onVideoStart = {};

  // Only for removing watermarks: the purpose for reports if the player has no tokens. The first video of
  // this kind is explained in a dialog.
  std::optional<StatisticsHelper::Scenes_ShowAd> sceneWithoutToken = {};
};

// Makes an offer to the player. Only one offer can be open: until it is answered, further ones end with
// Paid::Nothing at once.
void Ask(const Tracked* owner, Offer offer);

}  // namespace vessa::TokenOrVideo
