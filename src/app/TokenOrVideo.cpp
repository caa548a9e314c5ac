#include "app/TokenOrVideo.h"

#include "analytics/ToolEvents.h"
#include "app/UILogicController.h"
#include "data/DataHelper.h"
#include "data/UserPropDataProxy.h"
#include "framework/OwnedCallback.h"
#include "framework/ScreenOpeners.h"
#include "ui/MessageBox.h"

namespace vessa::TokenOrVideo {

// Outlives every window: what was paid for is given even when the one that asked has gone.
static const Tracked* GetSeller()
{
  return UserPropDataProxy::Get();
}

static void End(const Offer& offer, Paid paid)
{
  offer.onEnd(paid != Paid::Nothing && (!offer.give || offer.give(paid)) ? paid : Paid::Nothing);
}

static void WatchVideo(const Offer& offer)
{
  if (!ScreenOpeners::IsVideoReady()) {
    MessageBox::ShowNetError(GetSeller());
    return End(offer, Paid::Nothing);
  }
  ScreenOpeners::PlayVideo(GetSeller(), offer.picName, offer.scene,
                           [offer](bool success) { End(offer, success ? Paid::Video : Paid::Nothing); });
}

static void UseToken(const Offer& offer)
{
  using namespace StatisticsHelper;
  if (DataHelper::GetPropCount(PropType::VideoToken) < 1 || (offer.give && !offer.give(Paid::Token)))
    return offer.onEnd(Paid::Nothing);
  DataHelper::AddPropCount(-1, PropType::VideoToken, PropChangedReason::Use);
  Send_UseTool(Object_UseTool::video_token, Status_UseTool::balance);
  offer.onEnd(Paid::Token);
}

void Ask(const Tracked* owner, Offer offer)
{
  offer.onEnd = OwnedBy(Ref(owner), std::move(offer.onEnd));
  if (!offer.takesTokens || DataHelper::GetPropCount(PropType::VideoToken) < 1)
    return WatchVideo(offer);
  UILogicController::Instance()->TryToShowVideoTokenTip([offer] { UseToken(offer); },
                                                        [offer] { WatchVideo(offer); }, offer.label);
}

}  // namespace vessa::TokenOrVideo
