#pragma once

#include <string>
#include <vector>

#include "rewards/PlayerRewards.h"

namespace vessa {

enum class SignRewardType : std::int32_t { Prop, BonusPic };

// What a day of a sign-in has given. The records are stored.
struct SignDayRewardData {
  SignRewardType type{};
  AddPropInfo propData;
  std::vector<std::string> pics;

  static SignDayRewardData Of(const PlayerRewards& rewards);
};
REFLECT(SignDayRewardData, type, propData, pics)

// A day brings those of its pictures that the player can win; without any, its props.
PlayerRewards ChooseReward(const std::vector<std::string>& pics, const std::vector<AddPropInfo>& props);

}  // namespace vessa
