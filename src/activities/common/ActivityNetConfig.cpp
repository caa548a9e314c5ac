#include "activities/common/ActivityNetConfig.h"

#include <algorithm>
#include <iterator>

#include "engine/base/Json.h"
#include "framework/tools/ParseHelper.h"
#include "framework/tools/ZephTools.h"

namespace vessa {

static ActivityNetConfig Read(const JsonValue& entry)
{
  ActivityNetConfig config;
  config.type = ZephTools::ParseEnum<CommonActivityType>(entry["type"].GetText());
  config.id = int(entry["id"].GetInteger());
  config.startDt = ParseHelper::ParseStringToLongDateTime(entry["start"].GetText(), {});
  config.endDt = ParseHelper::ParseStringToLongDateTime(entry["end"].GetText(), {});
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
