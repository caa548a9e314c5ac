#pragma once

#include <string>

#include "data/Props.h"
#include "engine/base/DateTime.h"

namespace vessa {

// Status of the reward for painting the picture of the day: not painted yet, reward waiting, or reward
// received.
enum class DailyRewardStatus : std::int32_t { UnFinish, NoGet, Get };

// What has opened the reward window. With paintFinish, the window gives a reward of an earlier day.
enum class DailyRewardTipViewType : std::int32_t { click, finishToMain, paintFinish };

// The reward for today's picture of the day.
struct DailyPicRewardStatusData {
  // The finished picture of the day. Empty until it is finished, and after a restart if the reward was
  // already received.
  std::string picName;
  DateTime time;  // day to which the reward belongs
  DailyRewardStatus status{};
};

// A reward for the picture of the day that can still be received after midnight, because the player had
// opened or finished the picture before.
struct DailyRewardOverDayData {
  std::string picName;
  DateTime time;
  DailyRewardStatus rewardStatus{};
};
REFLECT(DailyRewardOverDayData, picName, time, rewardStatus)

namespace DataHelper {

// Returns null until the server's time is known.
const DailyPicRewardStatusData* GetCurrentDailyPicRewardStatusData();
DailyRewardStatus GetCurrentDailyPicRewardStatus();
// Returns the reward that can still be received after midnight, or null if there is none. While its picture
// isn't finished, its status is UnFinish.
const DailyRewardOverDayData* GetDailyRewardOverDayData();
AddPropInfo GetDailyRewardPropInfo();
// These two functions give the reward of the current day and the oldest one left from earlier days. They
// return false if that reward isn't waiting.
bool GatherDailyPicReward();
bool GatherDailyPicRewardWithPaintOverDay();

}  // namespace DataHelper

}  // namespace vessa
