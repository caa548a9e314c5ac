#include "activities/common/TokenTask.h"

#include "activities/common/ActivityMemoryData.h"
#include "activities/common/ActivityWindow.h"
#include "data/DataHelper.h"
#include "framework/ScreenOpeners.h"

namespace vessa {

static bool CanPay(const TokenOrVideo::Offer& offer)
{
  return ScreenOpeners::IsVideoReady() ||
         (offer.takesTokens && DataHelper::GetPropCount(PropType::VideoToken) > 0);
}

bool HasTomorrow(DateTime end)
{
  return DataHelper::GetDate().AddDays(1) < end;
}

// The reference to "event" stays valid, because events exist until the program ends.
void AskForEvent(const ActivityMemoryData& event, const Tracked* owner, TokenOrVideo::Offer offer)
{
  offer.give = [&event, give = std::move(offer.give)](TokenOrVideo::Paid paid) {
    return event.IsRunning() && give(paid);
  };
  TokenOrVideo::Ask(owner, std::move(offer));
}

TokenTask TokenTask::ForVideo(const ActivityMemoryData& event, std::function<State()> getState,
                              TokenOrVideo::Offer offer)
{
  return {.icon = "main/video",
          .title = "Watch a video",
          .button = "Watch AD",
          .getState =
              [getState = std::move(getState), offer] {
                State state = getState();
                if (state.look == Look::ToDo && !CanPay(offer))
                  state.look = Look::Wait;
                return state;
              },
          .act =
              [&event, offer = std::move(offer)](const Tracked* owner, const Done& done) {
                TokenOrVideo::Offer asked = offer;
                asked.onEnd = [onEnd = offer.onEnd, done](TokenOrVideo::Paid paid) {
                  if (onEnd)
                    onEnd(paid);
                  done();
                };
                AskForEvent(event, owner, std::move(asked));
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
