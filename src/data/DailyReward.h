#pragma once

#include <string>

#include "data/Props.h"
#include "engine/base/DateTime.h"

// The reward for painting the picture of the day.
namespace vessa {

enum class DailyRewardStatus : std::int32_t { UnFinish, NoGet, Get };

// What has opened the window in which it is paid. After paintFinish that is the reward of the day before.
enum class DailyRewardTipViewType : std::int32_t { click, finishToMain, paintFinish };

struct DailyPicRewardStatusData {
  std::string picName;  // once it is painted
  DateTime time;        // of the day that it counts for
  DailyRewardStatus status{};
};

// A picture that was begun on its day and ends on the next one.
struct DailyRewardOverDayData {
  std::string picName;
  DateTime time;
  DailyRewardStatus rewardStatus{};
};

namespace DataHelper {

// Null as long as only the device knows what day it is.
const DailyPicRewardStatusData* GetCurrentDailyPicRewardStatusData();
DailyRewardStatus GetCurrentDailyPicRewardStatus();
const DailyRewardOverDayData* GetDailyRewardOverDayData();  // null: there is none
AddPropInfo GetDailyRewardPropInfo();
// They pay once. False: there is nothing to pay.
bool GatherDailyPicReward();
bool GatherDailyPicRewardWithPaintOverDay();

}  // namespace DataHelper

}  // namespace vessa
