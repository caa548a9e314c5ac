#include "activities/dice/SeasonRollRecords.h"

#include <algorithm>

#include "activities/common/LimitCount.h"
#include "engine/base/Random.h"

namespace vessa {

std::optional<AddPropInfo> SeasonRollRewardConfig::GetProp() const
{
  static constexpr PropType types[] = {PropType::Hint, PropType::VideoToken, PropType::Bucket, PropType::Npk};
  const std::size_t place = std::size_t(type) - 1;
  if (place >= std::size(types) || count < 1)
    return {};
  return AddPropInfo{types[place], LimitCount(count)};
}

// Compares the number of throws first, so that used dice don't come back from another device.
bool SeasonRollSaveData::IsAheadOf(const SeasonRollSaveData& other) const
{
  const int thrown = rollDiceInfo.diceCount, otherThrown = other.rollDiceInfo.diceCount;
  return thrown != otherThrown ? thrown > otherThrown : token > other.token;
}

void SeasonRollSaveData::FixData()
{
  for (int* const count :
       {&token, &rollDiceInfo.diceCount, &rollDiceInfo.specialCount, &rollDiceInfo.startCount,
        &rollTaskInfo.picDayCount, &rollTaskInfo.watchAdDayCount})
    *count = LimitCount(*count);
}

void SeasonRollSaveData::InitSpecialRoundInfos(const std::vector<SpecialRoundConfig>& configs)
{
  specialRoundInfos.clear();
  for (const SpecialRoundConfig& config : configs)
    specialRoundInfos.push_back(
        {config.max > config.mix ? Random::Range(config.mix, config.max) : config.mix, config.target});
}

bool SeasonRollSaveData::CanSpecialRoundConfig() const
{
  return std::ranges::any_of(specialRoundInfos, [this](const SpecialRoundInfo& round) {
    return round.count < rollDiceInfo.diceCount && round.target > rollDiceInfo.specialCount;
  });
}

}  // namespace vessa
