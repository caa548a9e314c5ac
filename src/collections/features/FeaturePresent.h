#pragma once

#include <string>
#include <vector>

#include "rewards/PlayerRewards.h"

// The rewards for finishing a collection or a story.
namespace vessa::FeaturePresent {

PlayerRewards Get(const std::string& featureId);  // returns the rewards; only valid before they are paid
// Returns the rewards for display, before or after they are paid. Empty for a story whose rewards the server
// doesn't name.
std::vector<RewardItem::RewardData> GetItems(const std::string& featureId);
bool HasPicture(const std::string& featureId);  // whether a picture is among the rewards

}  // namespace vessa::FeaturePresent
