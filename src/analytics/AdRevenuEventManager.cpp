#include "analytics/AdRevenuEventManager.h"

#include <algorithm>

#include "analytics/AdEvents.h"
#include "framework/GameSystem.h"
#include "framework/events/Finish.h"
#include "sdk/SDKManager.h"

namespace vessa {

using namespace StatisticsHelper;

void AdRevenuEventManager::OnInit()
{
  SDKManager::Instance()->onADRevenue.Subscribe(this, &AdRevenuEventManager::OnADRevenue);
  UIBridge::onAfterPaintViewExit.Subscribe(this, &AdRevenuEventManager::CheckSendAndClearEvent);
  GameSystem::onApplicationPauseCallbackEngine.Subscribe(this, &AdRevenuEventManager::OnPause);
  if (GameSystem* const system = GameSystem::Instance())
    system->onApplicationWillQuitCallback.Subscribe(this, &AdRevenuEventManager::CheckSendAndClearEvent);
}

void AdRevenuEventManager::OnADRevenue(const ADRevenueInfo& info)
{
  constexpr int summedType = 3;
  if (info.adType == summedType)
    AddToSums(info);
  else
    Send_Ads_Revdata(info.adFormat, info.adUnitId, info.netWorkName, info.revenue, GetAdPicName(), 0);
  Send_Ad_Impression(info.adFormat, info.netWorkName, info.revenue);
}

void AdRevenuEventManager::AddToSums(const ADRevenueInfo& info)
{
  const auto sum = std::ranges::find_if(adRevenuDatas, [&](const AdRevenuData& data) {
    return data.total.adFormat == info.adFormat && data.total.netWorkName == info.netWorkName;
  });
  if (sum == adRevenuDatas.end()) {
    adRevenuDatas.push_back({info, 1});
  } else {
    sum->total.revenue += info.revenue;
    ++sum->count;
  }
}

void AdRevenuEventManager::OnPause(bool pause)
{
  if (pause)
    CheckSendAndClearEvent();
}

void AdRevenuEventManager::CheckSendAndClearEvent()
{
  for (const auto& [total, count] : std::exchange(adRevenuDatas, {}))
    Send_Ads_Revdata(total.adFormat, total.adUnitId, total.netWorkName, total.revenue, GetAdPicName(), count);
}

}  // namespace vessa
