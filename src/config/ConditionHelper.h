#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Opener.h"

namespace vessa {

// A rule of the server about the player, such as "has finished three pictures". Its value is a number, a text
// or a list of texts.
struct ConditionData {
  std::string logic;  // how it is joined to the rules before it: "and" or "or"
  std::string op;
  std::string field;
  int value = 0;  // also of a text that holds a number
  std::string valueStr;
  std::shared_ptr<std::vector<std::string>> valueList;  // null: it is no list
};
REFLECT(ConditionData, logic, op, field, value, valueStr, valueList)

// Rules that are joined in one way. The player must pass all groups.
struct ConfigConditionData {
  std::string logic;
  std::vector<ConditionData> content;
};
REFLECT(ConfigConditionData, logic, content)

// Whose rules they are. They differ in what an empty list, a first "or" and unknown words mean.
enum class ConditionUse : std::int32_t { Activity, Bulletin, HotChoice, AdStrategy };

namespace ConditionHelper {

// [{"logic": "and", "op": ">=", "field": "finish_cnt", "value": 3}, ...]. What can't be read is logged; the
// rules before it are kept, but for those of the hot choice.
std::vector<ConditionData> ParseCondition(const std::string& text, ConditionUse use);
// [{"logic": "and", "content": [{"op": "in", "field": "country_code", "value": ["US", "CA"]}, ...]}, ...]
std::vector<ConfigConditionData> ParseConfigCondition(const std::string& text);

// From left to right, without precedence.
bool CheckConditions(const std::vector<ConditionData>& conditions, ConditionUse use);
bool CheckConditions(const std::vector<ConfigConditionData>& groups);

// What brought the player. Until it is known, a rule about it fails.
inline constinit Opener<std::string()> GetInstallCampaign;
inline constinit Opener<std::string()> GetInstallNetwork;

}  // namespace ConditionHelper

}  // namespace vessa
