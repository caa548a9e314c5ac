#include "ads/AdBannerUICtrl.h"
#include "ads/AdFailInfoSender.h"
#include "ads/AdManager.h"
#include "ads/AdShowChecker.h"
#include "ads/AutomaticAds.h"
#include "ads/InnerVideoDataProxy.h"
#include "ads/Panel_NoAdTipView.h"
#include "ads/Panel_PlayVideoView.h"
#include "ads/Panel_WatchAdUnlockPicTip_New.h"
#include "ads/UIAdLogicController.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"

namespace vessa {

void RegisterAds()
{
  StartUp::Fill<AdFailInfoSender>(StartUpStep::AdFailInfoSender);
  StartUp::Fill<AdManager>(StartUpStep::AdManager);
  StartUp::Fill<AdShowChecker>(StartUpStep::AdShowChecker);
  StartUp::Fill<AdBannerUICtrl>(StartUpStep::AdBannerUICtrl);
  DataSets<LocalData>::Fill<InnerVideoDataProxy>(LocalData::InnerVideo);
  UIManager::RegisterWindow<Panel_NoAdTipView>();
  UIManager::RegisterWindow<Panel_PlayVideoView>();
  UIManager::RegisterWindow<Panel_WatchAdUnlockPicTip_New>();
  ScreenOpeners::IsVideoReady.Fill([] { return AdManager::Instance()->CanWatchVideoAD(); });
  ScreenOpeners::PlayVideo.Fill(&UIAdLogicController::PlayVideo);
  ScreenOpeners::IsInterstitialDue.Fill(
      [](IVTrigger trigger) { return AdShowChecker::Instance()->AllowShowInterstitialAD(trigger); });
  ScreenOpeners::ShowInterstitial.Fill([](const std::string& picName, StatisticsHelper::Scenes_ShowAd scene) {
    AutomaticAds::ShowInterstitial(picName, scene);
  });
  ScreenOpeners::ShowBanner.Fill(
      [](bool isShow, bool force) { AdBannerUICtrl::Instance()->ShowOrHideAdBanner(isShow, force); });
  ScreenOpeners::SetPaintViewBannerCondition.Fill([](bool canShow) {
    if (AdBannerUICtrl* const banner = AdBannerUICtrl::Instance())
      banner->SetPaintViewCondition(canShow);
  });
  ScreenOpeners::StartInterstitialCooldown.Fill([] { AdManager::Instance()->cooldown.Start(); });
}

}  // namespace vessa
