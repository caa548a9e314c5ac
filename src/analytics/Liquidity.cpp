#include "analytics/Liquidity.h"

#include "analytics/LiquidityStatisticsProxy.h"
#include "analytics/StatisticsHelper.h"
#include "analytics/StatisticsProxy.h"
#include "framework/Ask.h"

namespace vessa::StatisticsHelper::Liquidity {

int GetAppLaunchCount()
{
  return Ask(&LiquidityStatisticsProxy::GetAppLaunchCount);
}

void CheckPictureAction(Action_LiquidityPicRecord action, const std::string& picName)
{
  if (auto* const data = LiquidityStatisticsProxy::Get())
    data->CheckPictureAction(action, picName, 0);
}

void ClickUnfinishPicture()
{
  if (auto* const data = LiquidityStatisticsProxy::Get())
    data->ClickUnfinishPicture();
}

void WatchInner()
{
  if (auto* const data = LiquidityStatisticsProxy::Get())
    data->WatchInner();
  if (auto* const data = StatisticsProxy::Get())
    data->WatchInner();
}

void WatchVideoComplete()
{
  if (auto* const data = LiquidityStatisticsProxy::Get())
    data->WatchVideoComplete();
  if (auto* const data = StatisticsProxy::Get())
    data->WatchVideoComplete();
}

void AdTryShow()
{
  if (auto* const data = LiquidityStatisticsProxy::Get())
    data->AdTryShow();
}

void Send_New_DeliveryStatisticser(const std::string& eventName)
{
  Send(eventName, {});
}

}  // namespace vessa::StatisticsHelper::Liquidity
