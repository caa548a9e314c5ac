#pragma once

#include <string>
#include <vector>

#include "data/Props.h"

namespace vessa {

enum class SignRewardType : std::int32_t { Prop, BonusPic };

// What a day of a sign-in gives. The records are stored.
struct SignDayRewardData {
  SignRewardType type{};
  AddPropInfo propData;
  std::vector<std::string> pics;
};
REFLECT(SignDayRewardData, type, propData, pics)

// Those of the pictures that the player can win; without any the props.
SignDayRewardData ChooseReward(const std::vector<std::string>& pics, const AddPropInfo& props);
// Stores it. The claim belongs into the same Files::Together.
void PayReward(const SignDayRewardData& reward, PropChangedReason reason);

}  // namespace vessa
