#include "paintview/ToolPayment.h"

#include "analytics/ToolEvents.h"
#include "app/UILogicController.h"
#include "data/DataHelper.h"
#include "data/UserPropDataProxy.h"
#include "framework/ScreenOpeners.h"
#include "paint/PaintController.h"
#include "ui/MessageBox.h"

namespace vessa {

// Outlives every window: what was paid for is given even when nobody paints any more.
static const Tracked* GetOwner()
{
  return UserPropDataProxy::Get();
}

static void WatchVideo(const ToolOffer& offer)
{
  if (!ScreenOpeners::IsVideoReady())
    return MessageBox::ShowNetError(GetOwner());
  ScreenOpeners::PlayVideo(GetOwner(), PaintController::Instance()->GetCurrentPicNameID(), offer.scene,
                           offer.onVideo);
}

static void UseToken(const ToolOffer& offer)
{
  using namespace StatisticsHelper;
  if (DataHelper::GetPropCount(PropType::VideoToken) < 1 || !offer.onToken())
    return;
  DataHelper::AddPropCount(-1, PropType::VideoToken, PropChangedReason::Use);
  Send_UseTool(Object_UseTool::video_token, Status_UseTool::balance);
}

void PayForTool(const ToolOffer& offer)
{
  if (DataHelper::GetPropCount(PropType::VideoToken) < 1)
    return WatchVideo(offer);
  UILogicController::Instance()->TryToShowVideoTokenTip([offer] { UseToken(offer); },
                                                        [offer] { WatchVideo(offer); }, offer.label);
}

}  // namespace vessa
