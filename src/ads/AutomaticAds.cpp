#include "ads/AutomaticAds.h"

#include "ads/AdManager.h"
#include "analytics/AdEvents.h"

namespace vessa {

using namespace StatisticsHelper;

bool AutomaticAds::ShowInterstitial(const std::string& picName, Scenes_ShowAd scene)
{
  const auto report = [=](Action_ShowAd action) {
    Send_ShowAd(picName, action, Object_ShowAd::inter, scene);
  };
  report(Action_ShowAd::try_to_show);
  AdManager& ads = *AdManager::Instance();
  if (!ads.CanShowInterstitialAD())
    return false;
  report(Action_ShowAd::show);
  SetAdPicName(picName);
  ads.ShowInterstitialAD(true, [report](AdManager::Moment moment) {
    if (moment == AdManager::Moment::Watched)
      report(Action_ShowAd::show_success);
  });
  return true;
}

}  // namespace vessa
