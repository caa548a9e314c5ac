#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/DateTime.h"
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

  // For developers: they move the clock where it follows the offsets, and return its time. A step over
  // midnight enters the new day at once; a step back lets later days be entered again.
  DateTime AddDateCount(int count);
  DateTime AddHourCount(int count);
  DateTime AddMinCount(int count);
  DateTime SetTime(DateTime time);  // local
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
  DateTime m_checkedTime;  // up to here all days were entered
  std::int64_t m_curUnixTime = 0;
  Routine m_checker;
  std::vector<DateTime> m_dates;
  bool m_isNetTime = false;
  int m_onlineSeconds = 0;
};

}  // namespace vessa
