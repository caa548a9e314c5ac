#pragma once

#include <functional>
#include <string>

#include "app/TokenOrVideo.h"
#include "engine/base/DateTime.h"

namespace vessa {

class ActivityMemoryData;

// A way to earn what an event needs. What it says is asked anew whenever something may have changed.
struct TokenTask {
  enum class Look : std::int32_t {
    Claim,  // the player only has to take it
    ToDo,   // its button leads to where he can earn it
    Wait,   // no video is there yet
    Done
  };
  struct State {
    Look look = Look::ToDo;
    int gain = 0;              // "+3"; what brings nothing isn't offered
    int left = 0, limit = 0;   // "2/3"; without a limit nothing
    std::string caption = {};  // of its button, where the usual one doesn't fit: "3/4", "200s"
    std::string note = {};     // beside the gain, instead of what is left
  };
  using Done = std::function<void()>;

  std::string icon;    // a sprite
  std::string title;   // a text's key
  std::string button;  // the same: what it says while there is something to do
  std::function<State()> getState;
  // Its button. "done" may come later, also when nothing was earned.
  std::function<void(const Tracked* owner, Done done)> act;
  // After a touch when it is done, the same. On the last day the row says that instead.
  std::string doneTip = "Please come back tomorrow";
  std::function<void()> onTouch = {};  // at each touch of its button, for reports

  // The player pays with a video token or a video. It waits while he has neither.
  static TokenTask ForVideo(const ActivityMemoryData& event, std::function<State()> getState,
                            TokenOrVideo::Offer offer);
  // Leads to the pictures.
  static TokenTask ForPainting(std::function<State()> getState);
};

// Whether what ends then can still be played tomorrow.
bool HasTomorrow(DateTime end);

// Everything that events sell goes this way. For one that is over by the time of the answer nothing is taken.
void AskForEvent(const ActivityMemoryData& event, const Tracked* owner, TokenOrVideo::Offer offer);

}  // namespace vessa
