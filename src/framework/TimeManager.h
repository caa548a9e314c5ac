#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/DateTime.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// The game clock. It moves once a second, and announces each new day.
class TimeManager : public SceneSingleton<TimeManager> {
public:
  DateTime GetTime() const { return m_curTime; }  // local
  DateTime GetDate() const { return m_curTime.Date(); }
  std::int64_t GetTimeSecond() const { return m_curUnixTime; }
  static std::int64_t GetCurrentTimeTick();  // the same; 0 when there is no clock
  bool IsNetTime() const { return m_isNetTime; }
  int OnlineSeconds() const { return m_onlineSeconds; }

  // Takes the server's time, in Unix seconds.
  void UpdateTime(std::uint64_t utcTime);
  // Reads the time anew, instead of within the next second.
  void DetermineTime();

  void StartTimeChecker();
  void StopTimeChecker() { m_checker.Stop(); }

  // The days that this run has entered; that of the start is not among them.
  void RecordDate(DateTime date) { m_dates.push_back(date.Date()); }
  bool IsExistDate(DateTime date) const;

  // For developers: the offsets are only stored and announced, the clock doesn't follow them.
  DateTime AddDateCount(int count) { return AddOffset("active_date_count", count); }
  DateTime AddHourCount(int count) { return AddOffset("active_hour_count", count); }
  DateTime AddMinCount(int count) { return AddOffset("active_min_count", count); }

protected:
  void OnInit() override;

private:
  Routine CheckEachSecond();
  void EnterNewDay();
  DateTime AddOffset(const std::string& key, int count);
  void OnPause(bool paused);

  DateTime m_curTime;
  std::int64_t m_curUnixTime = 0;
  Routine m_checker;
  std::vector<DateTime> m_dates;
  bool m_isNetTime = false;
  int m_onlineSeconds = 0;
};

}  // namespace vessa
