#include "analytics/Liquidity.h"

// Nobody counts or sends these events yet.
namespace vessa::StatisticsHelper::Liquidity {

int GetAppLaunchCount()
{
  return 0;
}
void CheckPictureAction(Action_LiquidityPicRecord, const std::string&) {}
void ClickUnfinishPicture() {}
void WatchInner() {}
void WatchVideoComplete() {}
void AdTryShow() {}
void Send_New_DeliveryStatisticser(const std::string&) {}

}  // namespace vessa::StatisticsHelper::Liquidity
