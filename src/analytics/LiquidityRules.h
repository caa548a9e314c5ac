#pragma once

#include <optional>
#include <string>
#include <vector>

#include "analytics/Values.h"
#include "engine/base/DateTime.h"

// When a count of what the player does is a milestone. Such a rule reads "e_0:3,10|r_1:3,4,5": before each
// colon stand keys that tell when it holds, behind it the counts.
namespace vessa {

// What is counted. Rules come from the server under these names, and milestones are named after them.
STATISTICS_VALUES(LiguidityType,
                  u_c,    // finished pictures
                  u_s,    // begun pictures
                  u_b,    // pictures shown in a list
                  u_t,    // seconds of painting
                  u_l,    // launches
                  u_cr,   // pictures shared, saved or liked
                  u_ai,   // ads between two screens
                  u_ar,   // rewarded videos
                  u_cl,   // touches of unfinished pictures
                  u_ft,   // seconds of painting of finished pictures
                  u_ats,  // attempts to show an ad
                  u_ac)   // launches and returns to the game

STATISTICS_VALUES(LiguidityConditionType,
                  t,    // within so many hours of the first day
                  r,    // on the day so many days after it
                  e,    // as t; at each multiple of the count
                  top)  // always

struct LiguidityConditionKey {
  LiguidityConditionType conditionType{};
  int conditionKey1 = 0;

  bool Holds(DateTime activation, DateTime now) const;
};
struct LiguidityCondition {
  std::string orgin_condition_str;  // the keys as written
  std::vector<LiguidityConditionKey> conditionKeys;
  std::vector<int> conditionValues;
};

// Without the conditions that can't be read; a rule without any is logged.
std::vector<LiguidityCondition> ParseLiquidityRule(const std::string& rule);

struct LiquidityMilestone {
  std::string name;
  bool isOnce = true;
};
// Those that this count has reached, sent before or not.
std::vector<LiquidityMilestone> FindMilestones(LiguidityType type, const LiguidityCondition& condition,
                                               int count, DateTime activation, DateTime now);

}  // namespace vessa
