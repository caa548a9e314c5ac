#pragma once

#include "activities/dig/DigGame.h"

namespace vessa::dig {

// Treasure hunt below blocks of sand. It ends with the last board.
inline constexpr DigRules treasureRules{.reason = PropChangedReason::Activity_Dig,
                                        .flight = ShowRewardItem::RewardItemType::Hammer,
                                        .freeTokens = 3,
                                        .leastForPicture = 1};
using DigActivityMemoryData = DigOf<DigSaveData, treasureRules>;

// Digging in the beds of the garden. It continues endlessly.
inline constexpr DigRules gardenRules{.reason = PropChangedReason::Activity_SeasonDig,
                                      .flight = ShowRewardItem::RewardItemType::SeasonDig,
                                      .isEndless = true,
                                      .reportsTouches = true,
                                      .hasFlightSounds = true};
using ActivityMemoryData_SeasonDig = DigOf<SaveData_SeasonDig, gardenRules>;

}  // namespace vessa::dig
