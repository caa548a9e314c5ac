#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/DateTime.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// The game clock. Its time is updated once a second, and it raises the events of a new day at midnight.
class TimeManager : public SceneSingleton<TimeManager> {
public:
  DateTime GetTime() const { return m_curTime; }  // local time
  DateTime GetDate() const { return m_curTime.Date(); }
  std::int64_t GetTimeSecond() const { return m_curUnixTime; }
  // Returns the game time in Unix seconds, or 0 if the clock no longer exists.
  static std::int64_t GetCurrentTimeTick();
  bool IsNetTime() const { return m_isNetTime; }
  int OnlineSeconds() const { return m_onlineSeconds; }

  // Sets the clock to the server's time, in Unix seconds. 0 is ignored.
  void UpdateTime(std::uint64_t utcTime);
  // Updates the time now instead of within the next second.
  void DetermineTime();

  void StartTimeChecker();
  void StopTimeChecker() { m_checker.Stop(); }

  // Remembers that a new day has begun, so that the day is announced only once, even if the clock is set
  // back. The day on which the program started isn't remembered.
  void RecordDate(DateTime date) { m_dates.push_back(date.Date()); }
  bool IsExistDate(DateTime date) const;

  // These functions move the clock for developers and return the new time. They need TimeOffsets::Follow().
  // Moving past midnight announces the new day at once; after moving back, later days can be announced again.
  DateTime AddDateCount(int count);
  DateTime AddHourCount(int count);
  DateTime AddMinCount(int count);
  DateTime SetTime(DateTime time);  // takes a local time
  DateTime SetTrueTime();

protected:
  void OnInit() override;

private:
  Routine CheckEachSecond();
  void CheckDay();
  void EnterNewDay();
  DateTime TellMoved();
  void OnPause(bool paused);

  DateTime m_curTime;
  DateTime m_checkedTime;  // time up to which all new days were announced
  std::int64_t m_curUnixTime = 0;
  Routine m_checker;
  std::vector<DateTime> m_dates;
  bool m_isNetTime = false;
  int m_onlineSeconds = 0;
};

}  // namespace vessa
