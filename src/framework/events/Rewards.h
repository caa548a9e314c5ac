#pragma once

#include "framework/events/Hub.h"

namespace vessa {

enum class FlipTagType : std::int32_t { Flip, Task, Reward };
struct RewardAniWindowCloseArgs {};
// Raised when the player switches the music on or off in the window of the card event.
struct AcitivityFlipBgmStatusChangedArgs {
  bool status = false;
};
// Raised when the player has received the prize of the card event.
struct UserClaimedReward_FlipCardArgs {
  int activityId = 0;
};
// Raised when the player selects another tab in the window of the card event.
struct FlipTagItemClickArgs {
  FlipTagType type{};
};
struct DailyHintsGetArgs {
  int before = 0;
  int after = 0;
};
struct PopRewardCloseArgs {
  bool isClickClose = false;
};
struct CallCloseRewardTopMaskWindowCloseArgs {};

// Events of rewards and of activities with a time limit
namespace UIBridge {

HUB_EVENT Event<DailyHintsGetArgs> onDailyHintsGet;
HUB_EVENT Event<PopRewardCloseArgs> onPopRewardClose;
HUB_EVENT Event<CallCloseRewardTopMaskWindowCloseArgs> onCallCloseRewardTopMaskWindowClose;
HUB_EVENT Event<RewardAniWindowCloseArgs> onRewardAniWindowClose;
HUB_EVENT Event<AcitivityFlipBgmStatusChangedArgs> onAcitivityFlipBgmStatusChanged;
HUB_EVENT Event<UserClaimedReward_FlipCardArgs> onUserClaimedReward_FlipCard;
HUB_EVENT Event<FlipTagItemClickArgs> onFlipTagItemClick;
HUB_EVENT Event<> ChristmasSignDataChange;

}  // namespace UIBridge

}  // namespace vessa
