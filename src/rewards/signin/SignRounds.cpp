#include "rewards/signin/SignRounds.h"

#include <algorithm>

#include "config/TableRows.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace vessa {

const SignDayConfig* SignRoundConfig::GetSignDayConfig(int dayOrder) const
{
  const auto day = std::ranges::find(dayConfigs, dayOrder, &SignDayConfig::dayOrder);
  return day == dayConfigs.end() ? nullptr : &*day;
}

const SignDayRecord* RoundData::GetSignDayRecord(int dayOrder) const
{
  const auto record = std::ranges::find(dayRecords, dayOrder, &SignDayRecord::dayOrder);
  return record == dayRecords.end() ? nullptr : &*record;
}

const SignDayConfig* RoundData::FindNextDay() const
{
  const auto& days = roundConfig.dayConfigs;
  const auto next = std::ranges::find_if(days, [this](auto& day) { return !DayIsSigned(day.dayOrder); });
  return next == days.end() ? nullptr : &*next;
}

static PropType ReadPropType(const std::string& name)
{
  if (name == "Bucket")
    return PropType::Bucket;
  if (name == "VideoToken")
    return PropType::VideoToken;
  if (name != "Hints")
    Log::Warning(Format("签到奖励道具类型{0}错误,使用hint代替", name));
  return PropType::Hint;
}

std::vector<SignRoundConfig> ReadSignRounds(const std::vector<GameConfig::SignConfigTempData>& rows)
{
  std::vector<SignRoundConfig> rounds;
  for (const GameConfig::SignConfigTempData& row : rows) {
    const bool isNext = rounds.empty() || rounds.back().roundType != row.RoundType ||
                        rounds.back().roundOrder != row.RoundOrder;
    if (isNext)
      rounds.push_back({.roundType = row.RoundType, .roundOrder = row.RoundOrder});
    if (!row.Id.empty())
      rounds.back().dayConfigs.push_back(
          {row.Id, row.DayOrder, {ReadPropType(row.RewardProp), row.PropCount}, row.RewardPics});
  }
  return rounds;
}

const SignRoundConfig* ChooseNextRound(const std::vector<SignRoundConfig>& rounds, int lastNormalOrder,
                                       const std::vector<std::string>& usedSpecialIds)
{
  const auto isUsed = [&](const SignRoundConfig& round) {
    return std::ranges::find(usedSpecialIds, round.GetRoundId()) != usedSpecialIds.end();
  };
  const SignRoundConfig *special = nullptr, *next = nullptr, *last = nullptr;
  for (const SignRoundConfig& round : rounds) {
    const auto isHigher = [&round](const SignRoundConfig* other) {
      return !other ||
             std::pair(round.roundType, round.roundOrder) > std::pair(other->roundType, other->roundOrder);
    };
    if (round.roundType > 1) {
      if (!isUsed(round) && isHigher(special))
        special = &round;
    } else if (round.roundType == 1) {
      if (round.roundOrder > lastNormalOrder && (!next || round.roundOrder < next->roundOrder))
        next = &round;
      if (isHigher(last))
        last = &round;
    }
  }
  return special ? special : next ? next : last;
}

}  // namespace vessa
