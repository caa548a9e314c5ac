#pragma once

#include <functional>
#include <string>

#include "app/TokenOrVideo.h"
#include "engine/base/DateTime.h"

namespace vessa {

class ActivityMemoryData;

// One way to earn tokens in an event, such as watching a video. TokenTaskRow shows it and calls getState
// again whenever the state may have changed.
struct TokenTask {
  enum class Look : std::int32_t {
    Claim,  // The tokens are ready to be taken.
    ToDo,   // The button starts the task, for example a video.
    Wait,   // The button does nothing yet, for example because no video is available.
    Done
  };
  // What the row of the task shows.
  struct State {
    Look look = Look::ToDo;
    int gain = 0;              // number of tokens to earn, shown as "+3"; with 0 the row is hidden
    int left = 0, limit = 0;   // shown as "2/3 Available"; hidden if limit is 0
    std::string caption = {};  // label of the button, such as "3/4" or "200s"; empty: the default label
    std::string note = {};     // text next to the gain; replaces the "2/3 Available"
  };
  using Done = std::function<void()>;

  std::string icon;    // name of the task's icon, a sprite
  std::string title;   // text key of the task's title
  std::string button;  // text key of the button's label in the state ToDo
  std::function<State()> getState;
  // Called when the button is touched. It must call "done" at the end, even if nothing was earned.
  std::function<void(const Tracked* owner, Done done)> act;
  // Text key of the message after a touch on the button in the state Done. On the event's last day another
  // message is shown.
  std::string doneTip = "Please come back tomorrow";
  std::function<void()> onTouch = {};  // called when a touch on the button is accepted, for analytics

  // Creates a task that the player pays for with a video token or by watching a video. The state is Wait
  // while neither is available.
  static TokenTask ForVideo(const ActivityMemoryData& event, std::function<State()> getState,
                            TokenOrVideo::Offer offer);
  // Creates a task whose button leads to the pictures.
  static TokenTask ForPainting(std::function<State()> getState);
};

// Returns whether something that ends at this time can still be played tomorrow.
bool HasTomorrow(DateTime end);

// Sells something in an event, for a video token or a video. If the event has ended by the time the player
// has paid, he gets nothing, but no token is taken.
void AskForEvent(const ActivityMemoryData& event, const Tracked* owner, TokenOrVideo::Offer offer);

}  // namespace vessa
