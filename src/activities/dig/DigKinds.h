#pragma once

#include "activities/dig/DigGame.h"

namespace vessa::dig {

// Blocks of sand, for two weeks.
inline constexpr DigRules treasureRules{.reason = PropChangedReason::Activity_Dig,
                                        .flight = ShowRewardItem::RewardItemType::Hammer,
                                        .freeTokens = 3,
                                        .leastForPicture = 1};
using DigActivityMemoryData = DigOf<DigSaveData, treasureRules>;

// Beds of the season's garden. They never end.
inline constexpr DigRules gardenRules{.reason = PropChangedReason::Activity_SeasonDig,
                                      .flight = ShowRewardItem::RewardItemType::SeasonDig,
                                      .isEndless = true,
                                      .reportsTouches = true};
using ActivityMemoryData_SeasonDig = DigOf<SaveData_SeasonDig, gardenRules>;

}  // namespace vessa::dig
