#include "data/ConditionHelper.h"

#include <algorithm>
#include <iterator>
#include <variant>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/GameUtilSDK.h"

namespace vessa {

namespace {

using Conditions = std::vector<ConditionData>;

enum class Join { And, Or, Fail };

// How conditions are evaluated for each ConditionUse
struct Habits {
  bool passesWithoutRules = false;
  // Whether the "and" or "or" of the first condition is used. The result before it counts as true, so "or"
  // lets the first condition succeed in any case.
  bool joinsFirst = false;
  Join unknownLogic;                   // used instead of a word that is neither "and" nor "or"
  const char* unknownField = nullptr;  // field that replaces an unknown one; null: the condition fails
  bool hasOnlyNumbers = false;
  bool needsValue = false;  // true: conditions with a missing or negative value are skipped
  // true: "in" and "notin" convert the condition's text to lower case, but neither a list of texts nor the
  // player's value
  bool lowersTexts = false;
  // true: an error in the text discards all conditions, not only those after the error
  bool needsAll = false;
};
constexpr Habits ofActivity{.unknownLogic = Join::Fail, .hasOnlyNumbers = true};
constexpr Habits ofBulletin{.passesWithoutRules = true,
                            .unknownLogic = Join::Or,
                            .unknownField = "active_day",
                            .hasOnlyNumbers = true,
                            .needsValue = true};
constexpr Habits ofHotChoice{
    .passesWithoutRules = true, .joinsFirst = true, .unknownLogic = Join::And, .needsAll = true};
constexpr Habits ofAdStrategy{.passesWithoutRules = true,
                              .unknownLogic = Join::Fail,
                              .unknownField = "always_zero",
                              .lowersTexts = true};

const Habits& GetHabits(ConditionUse use)
{
  switch (use) {
    case ConditionUse::Activity:
      return ofActivity;
    case ConditionUse::Bulletin:
      return ofBulletin;
    case ConditionUse::HotChoice:
      return ofHotChoice;
    case ConditionUse::AdStrategy:
      return ofAdStrategy;
  }
  return ofActivity;
}

constexpr unsigned Bit(ConditionUse use)
{
  return 1u << unsigned(use);
}
constexpr unsigned simple = Bit(ConditionUse::Activity) | Bit(ConditionUse::Bulletin);
constexpr unsigned hot = Bit(ConditionUse::HotChoice);
constexpr unsigned ads = Bit(ConditionUse::AdStrategy);

// std::monostate: the value isn't known yet
using PlayerValue = std::variant<std::monostate, int, std::string>;
PlayerValue IfKnown(std::string text)
{
  return text.empty() ? PlayerValue() : PlayerValue(std::move(text));
}

// A value about the player to which conditions of the server can refer by its name.
struct ConditionField {
  std::string_view name;
  unsigned uses;  // bits of the ConditionUse values that can use this field
  PlayerValue (*get)();
};
const ConditionField fields[] = {
    // Includes pictures that were deleted or restarted since, so that deleting a picture can't end an event.
    {"finish_cnt", simple | hot, [] { return PlayerValue(DataHelper::GetRecordFinishedPicCount()); }},
    {"active_day", simple | hot, [] { return PlayerValue(int(GlobalData::activeDayCount)); }},
    {"u_colored_count", hot | ads, [] { return PlayerValue(DataHelper::GetAllFinishPicCount()); }},
    {"u_color_count", hot | ads, [] { return PlayerValue(DataHelper::GetAllMyPicCount()); }},
    {"lifeday", hot | ads, [] { return PlayerValue(int(GlobalData::retentionDayCount)); }},
    {"country_code", hot | ads, [] { return PlayerValue(std::string(GlobalData::CountryCode)); }},
    {"u_install_campaign", hot | ads, [] { return IfKnown(ConditionHelper::GetInstallCampaign()); }},
    {"u_install_network", hot | ads, [] { return IfKnown(ConditionHelper::GetInstallNetwork()); }},
    {"u_device_level", ads, [] { return PlayerValue(GameUtil::GetDeviceLevel()); }},
    {"always_zero", 0, [] { return PlayerValue(0); }},
};

const ConditionField* FindField(const std::string& name, ConditionUse use)
{
  const auto found = std::ranges::find_if(
      fields, [&](const ConditionField& field) { return field.name == name && (field.uses & Bit(use)); });
  if (found != std::end(fields))
    return found;
  const char* const instead = GetHabits(use).unknownField;
  return instead ? std::ranges::find(fields, std::string_view(instead), &ConditionField::name) : nullptr;
}

std::string ToLower(std::string text)
{
  for (char& c : text)
    c = c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c;
  return text;
}

bool CompareNumber(int player, const std::string& op, int value)
{
  if (op == ">")
    return player > value;
  if (op == ">=")
    return player >= value;
  if (op == "=")
    return player == value;
  if (op == "<")
    return player < value;
  return op == "<=" && player <= value;
}

bool CompareText(const std::string& player, const ConditionData& rule, bool lowers)
{
  if (rule.op == "=" && !rule.valueList)
    return ToLower(player) == ToLower(rule.valueStr);
  const auto isIn = [&](const std::string& text) { return player.find(text) != player.npos; };
  const bool found = rule.valueList ? std::ranges::any_of(*rule.valueList, isIn)
                                    : isIn(lowers ? ToLower(rule.valueStr) : rule.valueStr);
  return rule.op == "in" ? found : rule.op == "notin" && !found;
}

bool Holds(const ConditionData& rule, ConditionUse use)
{
  const ConditionField* const field = FindField(rule.field, use);
  if (!field)
    return false;
  const Habits& habits = GetHabits(use);
  const PlayerValue player = field->get();
  const auto* const number = std::get_if<int>(&player);
  if (habits.hasOnlyNumbers || (!rule.valueList && rule.valueStr.empty()))
    return number && CompareNumber(*number, rule.op, rule.value);
  const auto* const text = std::get_if<std::string>(&player);
  return (number || text) && CompareText(number ? std::to_string(*number) : *text, rule, habits.lowersTexts);
}

Join GetJoin(const std::string& logic, ConditionUse use)
{
  return logic == "and" ? Join::And : logic == "or" ? Join::Or : GetHabits(use).unknownLogic;
}

// Evaluates conditions from left to right. groupLogic replaces the "logic" of the single conditions; null:
// each uses its own.
bool Check(const Conditions& rules, ConditionUse use, const std::string* groupLogic = nullptr)
{
  const Habits& habits = GetHabits(use);
  bool result = rules.empty() ? habits.passesWithoutRules : true;
  for (const ConditionData& rule : rules) {
    const bool isStart = &rule == &rules.front() && !habits.joinsFirst;
    const Join join = isStart ? Join::And : GetJoin(groupLogic ? *groupLogic : rule.logic, use);
    const bool holds = Holds(rule, use);
    result = join == Join::And ? result && holds : join == Join::Or && (result || holds);
  }
  return result;
}

std::string GetText(const JsonValue& value)
{
  return value.IsNull() ? "" : value.ToText();
}

// Returns false if a required member is missing or invalid.
bool ReadRule(const JsonValue& element, ConditionData& rule, ConditionUse use)
{
  rule.logic = GetText(element["logic"]);
  rule.op = GetText(element["op"]);
  rule.field = GetText(element["field"]);
  const JsonValue& value = element["value"];
  const bool needsValue = GetHabits(use).needsValue;
  rule.value = ParseHelper::TryParseInt(GetText(value), needsValue ? -1 : 0);
  rule.valueStr = value.GetText();
  if (value.IsList()) {
    rule.valueList = std::make_shared<std::vector<std::string>>();
    std::ranges::transform(value.GetElements(), std::back_inserter(*rule.valueList), &GetText);
  }
  return !rule.op.empty() && !rule.field.empty() && !(needsValue && rule.value < 0);
}

void LogFailure(const std::string& reason)
{
  Log::Info("Parse Trigger content failed, msg = " + reason);
}

// Calls "read" for each object in a list; null elements are skipped. Returns false if "list" isn't a list, or
// as soon as "read" returns false or an element has another type.
template <class Read>
bool ReadObjects(const JsonValue& list, Read read)
{
  if (!list.IsList())
    return LogFailure("no list"), false;
  for (const JsonValue& element : list.GetElements()) {
    if (!element.IsNull() && !element.IsObject())
      return LogFailure("no object"), false;
    if (element.IsObject() && !read(element))
      return false;
  }
  return true;
}

template <class Read>
bool ReadText(const std::string& text, Read read)
{
  std::string reason;
  JsonValue json;
  if (!text.empty() && !FromJson(text, json, &reason))
    return LogFailure(reason), false;
  return json.IsNull() || ReadObjects(json, read);
}

}  // namespace

std::vector<ConditionData> ConditionHelper::ParseCondition(const std::string& text, ConditionUse use)
{
  Conditions rules;
  const bool isRead = ReadText(text, [&rules, use](const JsonValue& element) {
    ConditionData rule;
    if (ReadRule(element, rule, use) && !rule.logic.empty())
      rules.push_back(std::move(rule));
    return true;
  });
  return isRead || !GetHabits(use).needsAll ? rules : Conditions();
}

std::vector<ConfigConditionData> ConditionHelper::ParseConfigCondition(const std::string& text)
{
  std::vector<ConfigConditionData> groups;
  ReadText(text, [&groups](const JsonValue& element) {
    ConfigConditionData group{.logic = GetText(element["logic"])};
    const JsonValue& content = element["content"];
    if (group.logic.empty() || content.IsNull())
      return true;
    const bool isRead = ReadObjects(content, [&group](const JsonValue& condition) {
      ConditionData rule;
      if (ReadRule(condition, rule, ConditionUse::AdStrategy))
        group.content.push_back(std::move(rule));
      return true;
    });
    if (isRead)
      groups.push_back(std::move(group));
    return isRead;
  });
  return groups;
}

bool ConditionHelper::CheckConditions(const std::vector<ConditionData>& conditions, ConditionUse use)
{
  return Check(conditions, use);
}

bool ConditionHelper::CheckConditions(const std::vector<ConfigConditionData>& groups)
{
  return std::ranges::all_of(groups, [](const ConfigConditionData& group) {
    return Check(group.content, ConditionUse::AdStrategy, &group.logic);
  });
}

}  // namespace vessa
