#pragma once

#include <string>
#include <vector>

#include "rewards/PlayerRewards.h"

namespace vessa {

enum class SignRewardType : std::int32_t { Prop, BonusPic };

// Saved record of the reward that a day of a check-in has paid.
struct SignDayRewardData {
  SignRewardType type{};
  AddPropInfo propData;
  std::vector<std::string> pics;

  static SignDayRewardData Of(const PlayerRewards& rewards);
};
REFLECT(SignDayRewardData, type, propData, pics)

// Returns the reward of a day: the pictures that the player doesn't have yet, or the props if he has all
// pictures.
PlayerRewards ChooseReward(const std::vector<std::string>& pics, const std::vector<AddPropInfo>& props);

}  // namespace vessa
