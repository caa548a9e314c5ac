#include "activities/common/TokenTask.h"

#include "activities/common/ActivityWindow.h"

namespace vessa {

TokenTask TokenTask::ForVideo(std::function<State()> getState, TokenOrVideo::Offer offer)
{
  return {.icon = "main/video",
          .title = "Watch a video",
          .button = "Watch AD",
          .getState = std::move(getState),
          .act = [offer = std::move(offer)](const Tracked* owner, const Done& done) {
            TokenOrVideo::Offer asked = offer;
            asked.onEnd = [onEnd = offer.onEnd, done](TokenOrVideo::Paid paid) {
              if (onEnd)
                onEnd(paid);
              done();
            };
            TokenOrVideo::Ask(owner, std::move(asked));
          }};
}

TokenTask TokenTask::ForPainting(std::function<State()> getState)
{
  return {.icon = "event/task-picture",
          .title = "Finish a picture",
          .button = "Color now",
          .getState = std::move(getState),
          .act = [](const Tracked*, const Done& done) {
            GoPainting();
            done();
          }};
}

}  // namespace vessa
