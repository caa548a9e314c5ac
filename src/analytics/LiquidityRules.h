#pragma once

#include <optional>
#include <string>
#include <vector>

#include "analytics/Values.h"
#include "engine/base/DateTime.h"

// Rules that decide when a counted action is reported as a milestone. A rule looks like "e_0:3,10|r_1:3,4,5".
// Its conditions are separated by "|"; each has keys before the colon (when it applies) and counts after the
// colon.
namespace vessa {

// Counted actions. The server sends rules under these names, and milestones are named after them.
STATISTICS_VALUES(LiguidityType,
                  u_c,    // number of finished pictures
                  u_s,    // number of started pictures
                  u_b,    // number of pictures shown in a list
                  u_t,    // seconds spent painting
                  u_l,    // number of starts of the game
                  u_cr,   // number of shares, saves and likes, each counted once for a picture
                  u_ai,   // number of interstitial ads
                  u_ar,   // number of rewarded videos
                  u_cl,   // number of touches on unfinished or recommended pictures
                  u_ft,   // seconds spent painting the finished pictures
                  u_ats,  // number of attempts to show an ad
                  u_ac)   // number of starts and returns to the game

STATISTICS_VALUES(LiguidityConditionType,
                  t,    // t_24: within 24 hours after the first start; 0 means always
                  r,    // r_1: on the first day after the day of the first start
                  e,    // e_24: like t_24, but the milestone is reported again at each multiple of the count
                  top)  // top_0: always

// A key of a condition, such as "r_1".
struct LiguidityConditionKey {
  LiguidityConditionType conditionType{};
  int conditionKey1 = 0;

  bool Holds(DateTime activation, DateTime now) const;
};
// A condition of a rule, such as "e_0:3,10". Its counts are milestones while all its keys hold.
struct LiguidityCondition {
  std::string orgin_condition_str;  // text of the keys, as the server has sent it
  std::vector<LiguidityConditionKey> conditionKeys;
  std::vector<int> conditionValues;
};

// Reads a rule. Invalid conditions are skipped. Logs an error if no valid condition is left.
std::vector<LiguidityCondition> ParseLiquidityRule(const std::string& rule);

// A milestone to report. With isOnce, it is reported only once per installation.
struct LiquidityMilestone {
  std::string name;
  bool isOnce = true;
};
// Returns the milestones to report at this count. Those with isOnce may have been reported before.
std::vector<LiquidityMilestone> FindMilestones(LiguidityType type, const LiguidityCondition& condition,
                                               int count, DateTime activation, DateTime now);

}  // namespace vessa
