#pragma once

#include <string>

#include "data/Props.h"
#include "engine/base/DateTime.h"

namespace vessa {

// Status of the reward for painting the picture of the day: not painted yet, reward waiting, or reward
// received.
enum class DailyRewardStatus : std::int32_t { UnFinish, NoGet, Get };

// What has opened the reward window. With paintFinish, the window gives the reward of the previous day.
enum class DailyRewardTipViewType : std::int32_t { click, finishToMain, paintFinish };

// The reward for today's picture of the day.
struct DailyPicRewardStatusData {
  std::string picName;  // the finished picture of the day; empty until it is finished
  DateTime time;        // day to which the reward belongs
  DailyRewardStatus status{};
};

// A picture of the day that was started on its day and finished after midnight
struct DailyRewardOverDayData {
  std::string picName;
  DateTime time;
  DailyRewardStatus rewardStatus{};
};

namespace DataHelper {

// Returns null until the server's time is known.
const DailyPicRewardStatusData* GetCurrentDailyPicRewardStatusData();
DailyRewardStatus GetCurrentDailyPicRewardStatus();
const DailyRewardOverDayData* GetDailyRewardOverDayData();  // null if there is no such picture
AddPropInfo GetDailyRewardPropInfo();
// Give the reward once. Return false if no reward is waiting.
bool GatherDailyPicReward();
bool GatherDailyPicRewardWithPaintOverDay();

}  // namespace DataHelper

}  // namespace vessa
