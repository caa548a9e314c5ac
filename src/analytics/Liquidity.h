#pragma once

#include <cstdint>
#include <string>

#include "framework/Engine.h"

namespace vessa {

enum class Action_LiquidityPicRecord : std::int32_t { show, start, finish, share, save, like };

// Counts the player's actions, such as started pictures and watched ads, and reports milestones. The work is
// done by LiquidityStatisticsProxy.
namespace StatisticsHelper::Liquidity {

int GetAppLaunchCount();  // Returns how often the game was started, or 0 before the statistics are loaded.
void CheckPictureAction(Action_LiquidityPicRecord action, const std::string& picName);
void ClickUnfinishPicture();
void WatchInner();
void WatchVideoComplete();
void AdTryShow();
void Send_New_DeliveryStatisticser(const std::string& eventName);

}  // namespace StatisticsHelper::Liquidity
}  // namespace vessa
