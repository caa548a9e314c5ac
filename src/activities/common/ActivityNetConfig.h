#pragma once

#include <optional>
#include <string>
#include <vector>

#include "activities/common/CommonActivityType.h"
#include "engine/base/DateTime.h"

namespace vessa {

// An activity as the server names it.
struct ActivityNetConfig {
  CommonActivityType type{};
  int id = 0;
  DateTime startDt, endDt;  // local; the smallest date where the server's can't be read
  std::string trigger;      // the conditions for the player, as JSON
  std::string settings;     // the kind's own, as JSON; empty: none
  std::string asset;        // the version of its package

  bool operator==(const ActivityNetConfig&) const = default;
};

namespace ActivityNetConfig_Server {

using Configs = std::vector<ActivityNetConfig>;

// Nothing: this is no such document.
std::optional<Configs> Parse(const std::string& json);
// The one that counts: what runs now, else what is newer. Null: none is of this kind.
const ActivityNetConfig* Choose(const Configs& configs, CommonActivityType type, DateTime now);

}  // namespace ActivityNetConfig_Server

}  // namespace vessa
