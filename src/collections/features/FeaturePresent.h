#pragma once

#include <string>
#include <vector>

#include "rewards/PlayerRewards.h"

// What finishing a collection or a story brings.
namespace vessa::FeaturePresent {

PlayerRewards Get(const std::string& featureId);  // before he has it
// What he gets or has got, for a window. A story that names nothing shows nothing.
std::vector<RewardItem::RewardData> GetItems(const std::string& featureId);
bool HasPicture(const std::string& featureId);  // among them

}  // namespace vessa::FeaturePresent
