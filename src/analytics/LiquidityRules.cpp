#include "analytics/LiquidityRules.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"

namespace vessa {

bool LiguidityConditionKey::Holds(DateTime activation, DateTime now) const
{
  if (conditionKey1 < 0)
    return false;
  if (conditionType == LiguidityConditionType::top)
    return true;
  if (conditionType == LiguidityConditionType::r)
    return activation.AddDays(conditionKey1).Date() == now.Date();
  return conditionKey1 == 0 || (now - activation).TotalHours() <= conditionKey1;
}

static std::optional<LiguidityConditionKey> ParseKey(std::string_view text)
{
  const auto parts = ParseHelper::Split(text, '_');
  const auto members = ZephTools::MembersOf<LiguidityConditionType>();
  const auto type = std::ranges::find(members, parts[0], &Enumerator::name);
  const std::vector<std::int32_t> number = ParseHelper::ParseNumbers(parts.back(), ',');
  if (parts.size() != 2 || type == members.end() || number.size() != 1)
    return std::nullopt;
  return LiguidityConditionKey{LiguidityConditionType(type->value), number[0]};
}

static std::optional<LiguidityCondition> ParseCondition(std::string_view text)
{
  const auto parts = ParseHelper::Split(text, ':');
  if (parts.size() < 2)
    return std::nullopt;
  LiguidityCondition condition{.orgin_condition_str = std::string(parts[0]),
                               .conditionValues = ParseHelper::ParseNumbers(parts[1], ',')};
  for (const std::string_view keyText : ParseHelper::Split(parts[0], ',')) {
    if (keyText.empty())
      continue;
    const auto key = ParseKey(keyText);
    if (!key) {
      Log::Error(Format("A condition of the liquidity rules is ignored: unknown key {0}", keyText));
      return std::nullopt;
    }
    condition.conditionKeys.push_back(*key);
  }
  if (condition.conditionKeys.empty() || condition.conditionValues.empty())
    return std::nullopt;
  return condition;
}

std::vector<LiguidityCondition> ParseLiquidityRule(const std::string& rule)
{
  std::vector<LiguidityCondition> conditions;
  if (rule.empty())
    return conditions;
  for (const std::string_view part : ParseHelper::Split(rule, '|')) {
    if (auto condition = ParseCondition(part))
      conditions.push_back(std::move(*condition));
  }
  if (conditions.empty())
    Log::Error(Format("Liguidity config error:{0}", rule));
  return conditions;
}

std::vector<LiquidityMilestone> FindMilestones(LiguidityType type, const LiguidityCondition& condition,
                                               int count, DateTime activation, DateTime now)
{
  using enum LiguidityConditionType;
  std::vector<LiquidityMilestone> reached;
  const auto holds = [&](const LiguidityConditionKey& key) { return key.Holds(activation, now); };
  if (count < 1 || !std::ranges::all_of(condition.conditionKeys, holds))
    return reached;
  const std::string name = ZephTools::GetEnumName(type) + "_" + condition.orgin_condition_str;
  for (const LiguidityConditionKey& key : condition.conditionKeys) {
    for (const int value : condition.conditionValues) {
      const bool isReached =
          key.conditionType == e ? value >= 1 && count % value == 0 : value >= 0 && count >= value;
      if (isReached)
        reached.push_back(
            {key.conditionType == top ? name : name + "_" + std::to_string(value), key.conditionType != e});
    }
  }
  return reached;
}

}  // namespace vessa
