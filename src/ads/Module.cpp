#include "ads/AdFailInfoSender.h"
#include "ads/AdManager.h"
#include "ads/UIAdLogicController.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"

namespace vessa {

void RegisterAds()
{
  StartUp::Fill<AdFailInfoSender>(StartUpStep::AdFailInfoSender);
  StartUp::Fill<AdManager>(StartUpStep::AdManager);
  ScreenOpeners::IsVideoReady.Fill([] { return AdManager::Instance()->CanWatchVideoAD(); });
  ScreenOpeners::PlayVideo.Fill(&UIAdLogicController::PlayVideo);
  ScreenOpeners::StartInterstitialCooldown.Fill([] { AdManager::Instance()->cooldown.Start(); });
}

}  // namespace vessa
