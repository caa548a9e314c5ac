#include "ads/AdManager.h"

#include "ads/AdShowChecker.h"
#include "analytics/LaunchEvents.h"
#include "analytics/Liquidity.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "framework/GameSystem.h"
#include "framework/events/Common.h"
#include "framework/tasks/RoutineRunner.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"

namespace vessa {

static constexpr char anyPlace[] = "null";

void AdManager::OnInit()
{
  Subscribe(GameResponse::Common::onDataInitFinish, &AdManager::OnDataInitFinish);
  Subscribe(GameSystem::onApplicationPauseCallback, &AdManager::OnPause);
  SDKManager& phone = *SDKManager::Instance();
  phone.PlayVideoComplete.Set(this, [this] { OnVideoComplete(); });
  phone.mPlayFailed.Set(this, [this] { OnVideoFailed(); });
  phone.onDisplayAdFailed.Set(this, [this] { OnDisplayFailed(); });
  phone.PlayInterstitialComplete.Set(this, [this] { OnInterstitialComplete(); });
  Run(WatchReadiness(this));
}

void AdManager::OnDataInitFinish()
{
  SDKManager::Instance()->StartAdLogic();
  if (GameUtil::IsIOS())
    StatisticsHelper::SendAdLoad();
}

// Checks every 3 seconds which kinds of ads are ready.
Routine AdManager::WatchReadiness(AdManager* self)
{
  for (;;) {
    co_yield Seconds{3};
    for (const auto type :
         {UICustomAdType::VideoAd, UICustomAdType::adInterstitialAd, UICustomAdType::Banner}) {
      self->m_adStateChecker.Check(type);
      co_yield Frames{1};
    }
  }
}

bool AdManager::CanWatchVideoAD()
{
  return m_adStateChecker.IsReady(UICustomAdType::VideoAd);
}

bool AdManager::CanShowInterstitialAD(bool isIgnoreCooldown)
{
  return (isIgnoreCooldown || !cooldown.IsRunning()) &&
         m_adStateChecker.IsReady(UICustomAdType::adInterstitialAd);
}

// Asks the phone to show a full-screen ad. Further requests are refused until the ad has ended or was given
// up.
bool AdManager::Show(FullScreenAD ad, bool (*ask)(SDKManager& phone))
{
  if (m_ad)
    return false;
  ad.startTime = Clock::RealTime();
  m_ad = std::move(ad);
  if (!ask(*SDKManager::Instance())) {
    m_ad.reset();
    return false;
  }
  WaitForPhone();
  return true;
}

bool AdManager::WatchVideoAD(bool startCD, Listener listener)
{
  return Show({UICustomAdType::VideoAd, startCD, std::move(listener)},
              [](SDKManager& phone) { return phone.ShowRewardVideo(anyPlace); });
}

bool AdManager::ShowInterstitialAD(bool startCD, Listener listener)
{
  const bool isAccepted = Show({UICustomAdType::adInterstitialAd, startCD, std::move(listener)},
                               [](SDKManager& phone) { return phone.ShowInterstitialAD(anyPlace, 0, 0); });
  if (isAccepted)
    StatisticsHelper::Liquidity::WatchInner();
  GameResponse::Common::onWatchAdFinish.Raise(
      {.adType = WatchAdFinishArgs::AdType::interstitialAD, .suceess = isAccepted});
  return isAccepted;
}

// Gives up the ad if the phone doesn't show it within 3 seconds, or doesn't report its result within 3
// seconds after the game continues.
void AdManager::WaitForPhone()
{
  constexpr float patience = 3;
  RoutineRunner::DelayDoAction(this, patience, true, [this, wait = ++m_waits] {
    if (m_ad && wait == m_waits)
      GiveUp();
  });
}

void AdManager::GiveUp()
{
  Log::Warning("An ad is given up: the phone hasn't reported on it in time");
  m_givenUp = std::exchange(m_ad, std::nullopt);
  const Listener listener = m_givenUp->listener;
  listener(Moment::GivenUp);
}

void AdManager::OnPause(bool pause)
{
  if (!pause) {
    // The ad ended while the game was still paused. IsBackFromAD() counts from the return to the game.
    if (m_backTime)
      m_backTime = Clock::RealTime();
    if (m_ad)
      WaitForPhone();
    return;
  }
  m_backTime.reset();
  if (!m_ad)
    return;
  ++m_waits;
  const Listener listener = m_ad->listener;
  listener(Moment::Shown);
}

bool AdManager::IsBackFromAD() const
{
  return m_ad || (m_backTime && Clock::RealTime() - *m_backTime < 2);
}

// Removes and returns the ad to which a message of the phone belongs, or returns nothing if there is none. It
// can be an ad that was given up, while another one is already showing.
std::optional<AdManager::FullScreenAD> AdManager::Take(UICustomAdType type)
{
  std::optional<FullScreenAD>& place = m_ad && m_ad->type == type ? m_ad : m_givenUp;
  if (!place || place->type != type)
    return {};
  m_backTime = Clock::RealTime();
  return std::exchange(place, std::nullopt);
}

void AdManager::OnVideoComplete()
{
  if (const auto ad = Take(UICustomAdType::VideoAd))
    EndVideo(*ad, Moment::Watched);
}

void AdManager::OnVideoFailed()
{
  constexpr double longEnough = 25;
  if (const auto ad = Take(UICustomAdType::VideoAd))
    EndVideo(*ad, Clock::RealTime() - ad->startTime > longEnough ? Moment::Watched : Moment::BrokenOff);
}

void AdManager::EndVideo(const FullScreenAD& ad, Moment end)
{
  const bool isWatched = end == Moment::Watched;
  if (isWatched && ad.startCD)
    cooldown.Start();
  ad.listener(end);
  m_adStateChecker.Check(UICustomAdType::VideoAd, true);
  if (isWatched)
    StatisticsHelper::Liquidity::WatchVideoComplete();
  GameResponse::Common::onWatchAdFinish.Raise(
      {.adType = WatchAdFinishArgs::AdType::rewardVideo, .suceess = isWatched});
}

void AdManager::OnDisplayFailed()
{
  if (const auto ad = Take(m_ad ? m_ad->type : UICustomAdType::VideoAd))
    ad->listener(Moment::Refused);
}

void AdManager::OnInterstitialComplete()
{
  const auto ad = Take(UICustomAdType::adInterstitialAd);
  if (!ad)
    return;
  if (ad->startCD)
    cooldown.Start();
  AdShowChecker::Instance()->RecordInterstitialADShow();
  ad->listener(Moment::Watched);
}

}  // namespace vessa
