/*
 * Moves the game's clock and the player's count of active days. The setting "time" gives the time
 * at the start and is applied as an offset in a start-up step; later changes go through
 * TimeManager. Both ways read the time with ReadTime() and take the word "now" as a return to the
 * true time.
 */
#include <stdexcept>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Format.h"
#include "engine/files/Settings.h"
#include "framework/StartUp.h"
#include "framework/events/Data.h"
#include "framework/time/TimeCenter.h"
#include "framework/time/TimeManager.h"
#include "framework/time/TimeOffsets.h"
#include "framework/tools/StaticTool.h"

namespace vessa {

static constexpr char present[] = "now";

// Accepts a time with or without seconds. The word "now" isn't a time here, so callers must handle
// it first.
static DateTime ReadTime(const std::string& text)
{
  DateTime time;
  if (!DateTime::Parse(text, "yyyy-MM-dd HH:mm", time) && !DateTime::Parse(text, "yyyy-MM-dd HH:mm:ss", time))
    throw std::runtime_error("'" + text + "' is not a time; use one like 2025-02-10 09:00, or 'now'");
  return time;
}

// Sets the clock from the setting "time". Runs before anything reads the clock, so that the player's first
// day is right, too.
static void BeginAtWantedTime()
{
  const std::string wanted = Settings::Get("time");
  // The offset is the wanted time minus the true time: if these are 1000600 and 1000000, it is
  // 600. An empty setting leaves the offset alone.
  if (wanted == present)
    TimeOffsets::Set(0);
  else if (!wanted.empty())
    TimeOffsets::Set(double(StaticTool::DateTimeToTimeStamp(ReadTime(wanted))) -
                     TimeCenter::Instance()->GetTrueUnixTime());
}

static void SetTime(const std::string& wanted)
{
  if (wanted == present)
    TimeManager::Instance()->SetTrueTime();
  else
    TimeManager::Instance()->SetTime(ReadTime(wanted));
}

// Returns a button that moves the clock by a fixed amount.
static DebugOption Mover(int order, const char* name, const char* label, DateTime (TimeManager::*add)(int),
                         int count)
{
  // The method is passed as a pointer, so that one function serves days, hours and minutes. It is
  // captured by value with the count, because the button is pressed long after Mover() has
  // returned.
  const auto press = [add, count] {
    (TimeManager::Instance()->*add)(count);
    DebugOptions::ShowMessage("当前偏移天数: " + std::to_string(GlobalData::activeDateCount));
  };
  return {DebugCategory::Prop, order, name, label, DebugOption::Button{press}};
}

static void AddActiveDays(int count)
{
  GlobalData::activeDayCount = GlobalData::activeDayCount + count;
}

void AddClockOptions()
{
  // This only checks the setting and drops the result. BeginAtWantedTime() reads it again when its
  // step runs.
  if (const std::string wanted = Settings::Get("time"); !wanted.empty() && wanted != present)
    ReadTime(wanted);  // throws if the time is invalid, which stops the program
  TimeOffsets::Follow();
  StartUp::Fill(StartUpStep::MovedClock, &BeginAtWantedTime);

  using enum DebugCategory;
  using Button = DebugOption::Button;
  const auto addDays = &TimeManager::AddDateCount;
  const auto addHours = &TimeManager::AddHourCount;
  const auto addMinutes = &TimeManager::AddMinCount;
  // A negative count moves the clock back. AddThreeDays moves it by 5 days, as its label says.
  DebugOptions::Add({
      Mover(24, "AddDay", "增加一天", addDays, 1),
      Mover(25, "ReduceDay", "减少一天", addDays, -1),
      Mover(28, "AddThreeDays", "增加五天", addDays, 5),
      Mover(30, "AddTime_Hour", "增加一小时", addHours, 1),
      Mover(31, "ReduceTime_Hour", "减少一小时", addHours, -1),
      Mover(32, "AddTime_Min", "增加一分钟", addMinutes, 1),
      Mover(33, "ReduceTime_Min", "减少一分钟", addMinutes, -1),
      {Date, 40, "TimePanelInfo", "<-------------时间信息面板-------------->",
       DebugOption::Text{[] {
                           return Format("当前玩家活跃天数: {0}\n当前玩家留存天数: {1}",
                                         int(GlobalData::activeDayCount), int(GlobalData::retentionDayCount));
                         },
                         {}}},
      {Date, 41, "AddOneActiveDay", "活跃天数加1天", Button{[] {
         // The count must change before the event is raised, so that listeners check with the new
         // number.
         AddActiveDays(1);
         GameResponse::Data::onRequestCheckUnlockState.Raise();
       }}},
      {Date, 42, "AddTenActiveDay", "活跃天数加10天", Button{[] { AddActiveDays(10); }}},
      {Date, 43, "Time", "游戏时间",
       DebugOption::Text{[] { return DataHelper::GetTime().ToString("yyyy-MM-dd HH:mm:ss"); }, &SetTime}},
  });
}

}  // namespace vessa
