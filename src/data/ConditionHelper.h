#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "framework/Opener.h"

namespace vessa {

// A condition about the player that the server sends, such as "has finished three pictures". Its value is a
// number, a text or a list of texts.
struct ConditionData {
  std::string logic;  // "and" or "or": how the condition is combined with the ones before it
  std::string op;
  std::string field;
  int value = 0;  // set for numbers, and for texts that contain a number
  std::string valueStr;
  std::shared_ptr<std::vector<std::string>> valueList;  // null if the value isn't a list
};
REFLECT(ConditionData, logic, op, field, value, valueStr, valueList)

// A group of conditions that are all combined with the same "logic". The player must fulfil all groups.
struct ConfigConditionData {
  std::string logic;
  std::vector<ConditionData> content;
};
REFLECT(ConfigConditionData, logic, content)

// What the conditions are for. This decides how an empty list, a leading "or" and unknown words are treated.
enum class ConditionUse : std::int32_t { Activity, Bulletin, HotChoice, AdStrategy };

namespace ConditionHelper {

// Reads a text such as [{"logic": "and", "op": ">=", "field": "finish_cnt", "value": 3}, ...]. Errors are
// logged. The conditions before the error are used, except for HotChoice, which then has none.
std::vector<ConditionData> ParseCondition(const std::string& text, ConditionUse use);
// Reads a text such as [{"logic": "and", "content": [{"op": "in", "field": "country_code", "value": ["US",
// "CA"]}, ...]}, ...]
std::vector<ConfigConditionData> ParseConfigCondition(const std::string& text);

// Returns whether the player fulfils the conditions, or all groups of conditions. Conditions are evaluated
// from left to right; "and" doesn't bind stronger than "or".
bool CheckConditions(const std::vector<ConditionData>& conditions, ConditionUse use);
bool CheckConditions(const std::vector<ConfigConditionData>& groups);

// Advertising campaign and network through which the player found the game. While they are unknown,
// conditions about them fail.
inline constinit Opener<std::string()> GetInstallCampaign;
inline constinit Opener<std::string()> GetInstallNetwork;

}  // namespace ConditionHelper

}  // namespace vessa
