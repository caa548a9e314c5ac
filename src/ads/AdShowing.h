#pragma once

#include <memory>

#include "ads/AdManager.h"
#include "framework/ScreenOpeners.h"

namespace vessa {

namespace StatisticsHelper {
enum class Action_ShowAd : std::int32_t;
enum class Object_ShowAd : std::int32_t;
}  // namespace StatisticsHelper

// Handles one request for a video: shows the ad, sends the reports and calls the callbacks of the request.
class AdShowing : public std::enable_shared_from_this<AdShowing> {
public:
  using Request = ScreenOpeners::VideoRequest;

  static void Play(const Request& request, UICustomAdType type);
  explicit AdShowing(const Request& request) : m_request(request) {}

private:
  using Moment = AdManager::Moment;

  void WatchVideo();
  void OnVideo(Moment moment);
  void WatchInterstitial();
  void OnInterstitial(Moment moment);
  void WatchInnerVideo();

  void Start();
  void Pay();
  void End(bool success);
  void Report(StatisticsHelper::Action_ShowAd action, StatisticsHelper::Object_ShowAd object) const;

  Request m_request;
};

}  // namespace vessa
