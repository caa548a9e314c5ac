#pragma once

#include <optional>
#include <string>
#include <vector>

#include "activities/common/CommonActivityType.h"
#include "engine/base/DateTime.h"

namespace vessa {

// One event as the server's event list describes it.
struct ActivityNetConfig {
  CommonActivityType type{};
  int id = 0;
  DateTime startDt, endDt;  // local time; DateTime() if the server's date is invalid
  std::string trigger;      // JSON with the conditions that a player must meet
  std::string settings;     // JSON with settings of this kind of event; empty if there are none
  std::string asset;        // version of the event's asset package

  bool operator==(const ActivityNetConfig&) const = default;
};

namespace ActivityNetConfig_Server {

using Configs = std::vector<ActivityNetConfig>;

// Returns nothing if the JSON isn't a valid event list.
std::optional<Configs> Parse(const std::string& json);
// Returns the event of this type that runs now, otherwise the one with the highest ID. Null if the list has
// no event of the type.
const ActivityNetConfig* Choose(const Configs& configs, CommonActivityType type, DateTime now);

}  // namespace ActivityNetConfig_Server

}  // namespace vessa
