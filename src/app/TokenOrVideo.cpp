#include "app/TokenOrVideo.h"

#include <memory>

#include "analytics/ToolEvents.h"
#include "data/DataHelper.h"
#include "engine/Application.h"
#include "engine/Files.h"
#include "framework/OwnedCallback.h"
#include "framework/ScreenOpeners.h"

namespace vessa::TokenOrVideo {

using Sale = std::shared_ptr<const Offer>;

static PerRun<Sale> openSale;  // whose answer is still to come

static void End(const Sale& sale, Paid paid)
{
  *openSale = nullptr;
  sale->onEnd(paid);
}

// What is given reaches the disk together with its price.
static bool Give(const Offer& offer, Paid paid)
{
  const Files::Together together;
  if (offer.give && !offer.give(paid))
    return false;
  if (paid != Paid::Token)
    return true;
  using namespace StatisticsHelper;
  DataHelper::AddPropCount(-1, PropType::VideoToken, offer.tokenReason, false, true);
  Send_UseTool(Object_UseTool::video_token, Status_UseTool::balance);
  return true;
}

static bool HasToken()
{
  return DataHelper::GetPropCount(PropType::VideoToken) > 0;
}

static void UseToken(const Sale& sale)
{
  End(sale, HasToken() && Give(*sale, Paid::Token) ? Paid::Token : Paid::Nothing);
}

static void WatchVideo(const Sale& sale)
{
  const auto paid = std::make_shared<Paid>(Paid::Nothing);
  ScreenOpeners::PlayVideo({.picName = sale->picName,
                            .scene = sale->sceneWithoutToken.value_or(sale->scene),
                            .onStart = sale->onVideoStart,
                            .onWatched =
                                [=] {
                                  if (Give(*sale, Paid::Video))
                                    *paid = Paid::Video;
                                },
                            .onEnd = [=](bool) { End(sale, *paid); }});
}

void Ask(const Tracked* owner, Offer offer)
{
  offer.onVideoStart = OwnedBy(owner, std::move(offer.onVideoStart));
  offer.onEnd = OwnedBy(owner, std::move(offer.onEnd));
  if (*openSale)
    return offer.onEnd(Paid::Nothing);
  const Sale sale = *openSale = std::make_shared<const Offer>(std::move(offer));
  if (sale->takesTokens && HasToken())
    UseToken(sale);
  else
    WatchVideo(sale);
}

}  // namespace vessa::TokenOrVideo
