#pragma once

#include <cstdint>
#include <string>

#include "framework/Engine.h"

namespace vessa {

enum class Action_LiquidityPicRecord : std::int32_t { show, start, finish, share, save, like };

// Counts how much the player does with the game.
namespace StatisticsHelper::Liquidity {

int GetAppLaunchCount();  // 0 while nothing counts
void CheckPictureAction(Action_LiquidityPicRecord action, const std::string& picName);
void ClickUnfinishPicture();
void WatchInner();
void WatchVideoComplete();
void AdTryShow();
void Send_New_DeliveryStatisticser(const std::string& eventName);

}  // namespace StatisticsHelper::Liquidity
}  // namespace vessa
