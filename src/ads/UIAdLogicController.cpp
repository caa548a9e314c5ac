#include "ads/UIAdLogicController.h"

#include "ads/AdManager.h"
#include "ads/AdShowing.h"
#include "ads/InnerVideoDataProxy.h"
#include "ads/Panel_NoAdTipView.h"
#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "analytics/AdEvents.h"
#include "framework/events/Common.h"
#include "framework/tools/GameUtil.h"
#include "ui/windows/MessageBox.h"

namespace vessa {

using Request = ScreenOpeners::VideoRequest;
using TokenOrVideo::Paid;

UICustomAdType UIAdLogicController::GetReadyAdType()
{
  AdManager& ads = *AdManager::Instance();
  const InnerVideoDataProxy* const films = InnerVideoDataProxy::Get();
  if (ads.CanWatchVideoAD())
    return UICustomAdType::VideoAd;
  if (ads.CanShowInterstitialAD(true))
    return UICustomAdType::adInterstitialAd;
  return films && films->HasWaitVideo() ? UICustomAdType::InnerVideoAd : UICustomAdType::none;
}

// Returns the callback for a dialog about the request. It calls "next", or ends the request if the player
// cancels. AdManager is its owner, so it also works after the window that made the request was closed.
template <class Next>
static OwedAnswer<Paid> GoOnWith(const Request& request, Next next)
{
  return {AdManager::Instance(), [=](Paid choice) {
            if (choice == Paid::Nothing)
              request.onEnd(false);
            else
              next(request);
          }};
}

static void PlayWhatIsThere(const Request& request)
{
  AdShowing::Play(request, UIAdLogicController::GetReadyAdType());
}

static void OfferWhatIsThere(const Request& request)
{
  if (AdManager::Instance()->CanWatchVideoAD())
    AdShowing::Play(request, UICustomAdType::VideoAd);
  else
    Panel_NoAdTipView::ShowView(GoOnWith(request, &PlayWhatIsThere));
}

void UIAdLogicController::PlayVideo(const Request& request)
{
  AdManager& ads = *AdManager::Instance();
  if (ads.IsShowingAD())
    return request.onEnd(false);
  if (request.isChosen && ads.CanWatchVideoAD())
    return AdShowing::Play(request, UICustomAdType::VideoAd);
  if (!GameUtil::IsNetworkAvailable()) {
    MessageBox::ShowNetError(&ads);
    return request.onEnd(false);
  }
  using Explanation = Panel_WatchAdUnlockPicTip_New;
  const bool isPicture = request.scene == StatisticsHelper::Scenes_ShowAd::unlock_pic;
  if (!isPicture || request.isChosen || Explanation::GetHasShowThisTipView())
    return OfferWhatIsThere(request);
  // the explanation is offered only once, even if there is no video now
  Explanation::SetHasShowThisTipView();
  if (!ads.CanWatchVideoAD())
    return OfferWhatIsThere(request);
  Explanation::ShowView({.picName = request.picName}, GoOnWith(request, &OfferWhatIsThere));
}

}  // namespace vessa
