#include "ads/AdShowing.h"

#include "ads/AdFailInfoSender.h"
#include "ads/InnerVideoDataProxy.h"
#include "ads/Panel_PlayVideoView.h"
#include "analytics/AdEvents.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Log.h"
#include "framework/Ask.h"
#include "framework/events/Common.h"

namespace vessa {

using namespace StatisticsHelper;
using enum Action_ShowAd;

void AdShowing::Play(const Request& request, UICustomAdType type)
{
  AdFailInfoSender::Instance()->PlayScene = request.scene;
  SetAdPicName(request.picName);
  const auto showing = std::make_shared<AdShowing>(request);
  switch (type) {
    case UICustomAdType::VideoAd:
      return showing->WatchVideo();
    case UICustomAdType::adInterstitialAd:
      return showing->WatchInterstitial();
    case UICustomAdType::InnerVideoAd:
      return showing->WatchInnerVideo();
    default:
      return showing->End(false);
  }
}

// Start(), Pay() and End() call the callbacks of the request, each at most once.
void AdShowing::Start()
{
  if (const auto onStart = std::exchange(m_request.onStart, nullptr))
    onStart();
}

void AdShowing::Pay()
{
  if (const auto onWatched = std::exchange(m_request.onWatched, nullptr))
    onWatched();
}

void AdShowing::End(bool success)
{
  if (const auto onEnd = std::exchange(m_request.onEnd, nullptr))
    onEnd(success);
}

void AdShowing::Report(Action_ShowAd action, Object_ShowAd object) const
{
  Send_ShowAd(m_request.picName, action, object, m_request.scene);
}

// Shows a video ad of the phone.
void AdShowing::WatchVideo()
{
  Report(try_to_show, Object_ShowAd::reward);
  AdManager& ads = *AdManager::Instance();
  if (!ads.CanWatchVideoAD())
    return End(false);
  Start();
  Report(show, Object_ShowAd::reward);
  const bool startCD =
      m_request.scene == Scenes_ShowAd::unlock_pic || ServerConfigHelper::Get_reward_ad_cd_trigger();
  if (!ads.WatchVideoAD(startCD, [self = shared_from_this()](Moment moment) { self->OnVideo(moment); }))
    End(false);
}

void AdShowing::OnVideo(Moment moment)
{
  switch (moment) {
    case Moment::Shown:
      return;
    case Moment::Watched:
      Report(show_success, Object_ShowAd::reward);
      Pay();
      return End(true);
    case Moment::Refused:
      Report(show_failed, Object_ShowAd::reward);
      Log::Info("video display failed, try to replace with innerVideo");
      return WatchInnerVideo();
    case Moment::BrokenOff:
    case Moment::GivenUp:
      return End(false);
  }
}

// Shows an interstitial that replaces the video. The player gets his reward as soon as the ad is visible.
void AdShowing::WatchInterstitial()
{
  Report(try_to_show, Object_ShowAd::inter);
  AdManager& ads = *AdManager::Instance();
  if (!ads.CanShowInterstitialAD(true))
    return End(false);
  Start();
  Report(show, Object_ShowAd::inter);
  if (!ads.ShowInterstitialAD(true,
                              [self = shared_from_this()](Moment moment) { self->OnInterstitial(moment); }))
    End(false);
}

void AdShowing::OnInterstitial(Moment moment)
{
  if (moment == Moment::Watched)
    Report(show_success, Object_ShowAd::inter);
  if (moment == Moment::Watched || moment == Moment::Shown)
    Pay();
  End(moment == Moment::Watched || moment == Moment::Shown);
}

// Shows one of our own videos, see InnerVideoDataProxy.
void AdShowing::WatchInnerVideo()
{
  Report(try_to_show, Object_ShowAd::inner_video);
  const std::optional<InnerVideo> film = Ask(&InnerVideoDataProxy::Take);
  if (!film) {
    Log::Error("Try To Watch Inner Vieor Fail");
    return End(false);
  }
  Start();
  Report(show, Object_ShowAd::inner_video);
  using TokenOrVideo::Paid;
  const auto onEnd = [self = shared_from_this(), name = film->name](Paid paid) {
    if (paid == Paid::Video) {
      InnerVideoDataProxy::Get()->PutBack(name);
      self->Report(show_success, Object_ShowAd::inner_video);
      self->Pay();
    }
    self->End(paid == Paid::Video);
  };
  Panel_PlayVideoView::ShowView(
      *film, {.scene = m_request.scene, .picName = m_request.picName, .thing = m_request.thing},
      {AdManager::Instance(), onEnd});
}

}  // namespace vessa
