#include "activities/common/ActivityNetConfig.h"

#include <algorithm>
#include <array>
#include <iterator>

#include "engine/Json.h"
#include "engine/Log.h"
#include "framework/ParseHelper.h"
#include "framework/ZephTools.h"

namespace vessa {

DateTime ActivityNetConfig_Server::ParseStringToLongDateTime(const std::string& text)
{
  const auto parts = ParseHelper::Split(text, '-');
  std::array<int, 6> numbers{};
  if (parts.size() != numbers.size())
    return {};
  std::ranges::transform(parts, numbers.begin(),
                         [](std::string_view part) { return ParseHelper::TryParseInt(part, 0); });
  const DateTime date(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]);
  if (date == DateTime::Min())
    Log::Error("ParseStringToLongDateTime => 无法解析, str = " + text);
  return date;
}

static ActivityNetConfig Read(const JsonValue& entry)
{
  using ActivityNetConfig_Server::ParseStringToLongDateTime;
  ActivityNetConfig config;
  config.type = ZephTools::ParseEnum<CommonActivityType>(entry["type"].GetText());
  config.id = int(entry["id"].GetInteger());
  config.startDt = ParseStringToLongDateTime(entry["start"].GetText());
  config.endDt = ParseStringToLongDateTime(entry["end"].GetText());
  config.trigger = entry["trigger"].GetText();
  config.settings = entry["config_json"][0]["content"].GetText();
  config.asset = entry["asset"].GetText();
  return config;
}

std::optional<ActivityNetConfig_Server::Configs> ActivityNetConfig_Server::Parse(const std::string& json)
{
  JsonValue document;
  if (!FromJson(json, document) || !document.IsObject())
    return {};
  Configs configs;
  if (document["length"].GetInteger() <= 0)
    return configs;
  if (!document["list"].IsList())
    return {};
  std::ranges::transform(document["list"].GetElements(), std::back_inserter(configs), &Read);
  return configs;
}

const ActivityNetConfig* ActivityNetConfig_Server::Choose(const Configs& configs, CommonActivityType type,
                                                          DateTime now)
{
  const auto runs = [now](const ActivityNetConfig& config) {
    return config.startDt <= now && now <= config.endDt;
  };
  const ActivityNetConfig* chosen = nullptr;
  for (const ActivityNetConfig& config : configs) {
    if (config.type == type && (!chosen || (!runs(*chosen) && (runs(config) || config.id > chosen->id))))
      chosen = &config;
  }
  return chosen;
}

}  // namespace vessa
