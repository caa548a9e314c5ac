#include "app/TokenOrVideo.h"

#include <memory>

#include "analytics/ToolEvents.h"
#include "app/pay/Panel_RemoveWaterMarkTip.h"
#include "app/pay/Panel_UseVideoTokenTip.h"
#include "app/pay/Panel_UseVideoTokenTip_First.h"
#include "app/pay/Panel_UseVideoTokenTip_New.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "data/UserPropDataProxy.h"
#include "engine/base/PerRun.h"
#include "engine/files/Files.h"
#include "framework/OwnedCallback.h"
#include "sdk/GameVersion.h"

namespace vessa::TokenOrVideo {

using Sale = std::shared_ptr<const Offer>;

static PerRun<Sale> openSale;  // the offer that the player hasn't answered yet; null if there is none

static void End(const Sale& sale, Paid paid)
{
  *openSale = nullptr;
  sale->onEnd(paid);
}

static int CountTokens()
{
  return DataHelper::GetPropCount(PropType::VideoToken);
}

// Gives the player what was offered and, if he pays with a token, takes the token. Both changes are saved
// together. Returns false if offer.give() has failed; then no token is taken.
static bool Give(const Offer& offer, Paid paid)
{
  const Files::Together together;
  if (offer.give && !offer.give(paid))
    return false;
  if (paid != Paid::Token)
    return true;
  using namespace StatisticsHelper;
  DataHelper::AddPropCount(-1, PropType::VideoToken, offer.tokenReason, {.savesAtOnce = true});
  Send_UseTool(Object_UseTool::video_token, Status_UseTool::balance);
  return true;
}

static void WatchVideo(const Sale& sale, StatisticsHelper::Scenes_ShowAd scene, bool isChosen)
{
  const auto paid = std::make_shared<Paid>(Paid::Nothing);
  ScreenOpeners::PlayVideo({.picName = sale->picName,
                            .thing = sale->thing,
                            .scene = scene,
                            .isChosen = isChosen,
                            .onStart = sale->onVideoStart,
                            .onWatched =
                                [=] {
                                  if (Give(*sale, Paid::Video))
                                    *paid = Paid::Video;
                                },
                            .onEnd = [=](bool) { End(sale, *paid); }});
}

// Whether the player already knows video tokens: he has seen their introduction, he started with a version
// that had no tokens yet (1.0 to 4.3), or the version with which he started is unknown.
static bool KnowsTokens()
{
  using GameVersion::Numbers;
  const auto first = GameVersion::ParseVersion(std::string(GlobalData::InstallGameVersion));
  return GamePrefs::GetBool(GamePrefsKey::HasShownFirstUseVideoTokenTip) || !first ||
         (*first >= Numbers{1, 0, 0} && *first < Numbers{4, 4, 0});
}

// Shows a dialog with the offer. "answer" is called even if the window that made the offer has been closed.
template <class Dialog>
static void Ask(const Sale& sale, std::function<void(Paid)> answer)
{
  Dialog::ShowView(*sale, {UserPropDataProxy::Get(), std::move(answer)});
}

static void AskForToken(const Sale& sale)
{
  const bool knowsTokens = KnowsTokens();
  GamePrefs::SetBool(GamePrefsKey::HasShownFirstUseVideoTokenTip, true);
  if (!ServerConfigHelper::Has_Video_Token_Test()) {
    const int count = CountTokens();
    const bool isUsed = Give(*sale, Paid::Token);
    if (isUsed)
      Panel_UseVideoTokenTip::ShowView(count, count - 1);
    return End(sale, isUsed ? Paid::Token : Paid::Nothing);
  }
  const auto answer = [sale](Paid choice) {
    const bool usesToken = choice == Paid::Token && CountTokens() > 0;
    if (choice == Paid::Nothing || usesToken)
      End(sale, usesToken && Give(*sale, Paid::Token) ? Paid::Token : Paid::Nothing);
    else
      WatchVideo(sale, sale->scene, true);
  };
  if (knowsTokens)
    Ask<Panel_UseVideoTokenTip_New>(sale, answer);
  else
    Ask<Panel_UseVideoTokenTip_First>(sale, answer);
}

static void AskForVideo(const Sale& sale)
{
  const auto watch = [sale] { WatchVideo(sale, sale->sceneWithoutToken.value_or(sale->scene), false); };
  if (!sale->sceneWithoutToken || GamePrefs::GetBool(GamePrefsKey::IsHideRemoveWaterMarkTip))
    return watch();
  GamePrefs::SetBool(GamePrefsKey::IsHideRemoveWaterMarkTip, true);
  Ask<Panel_RemoveWaterMarkTip>(sale, [=](Paid choice) {
    if (choice == Paid::Nothing)
      End(sale, Paid::Nothing);
    else
      watch();
  });
}

void Ask(const Tracked* owner, Offer offer)
{
  offer.onVideoStart = OwnedBy(owner, std::move(offer.onVideoStart));
  offer.onEnd = OwnedBy(owner, std::move(offer.onEnd));
  if (*openSale)
    return offer.onEnd(Paid::Nothing);
  const Sale sale = *openSale = std::make_shared<const Offer>(std::move(offer));
  if (sale->takesTokens && CountTokens() > 0)
    AskForToken(sale);
  else
    AskForVideo(sale);
}

}  // namespace vessa::TokenOrVideo
