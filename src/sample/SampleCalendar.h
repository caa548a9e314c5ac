#pragma once

#include <compare>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

namespace vessa {

struct SamplePicture;

// A day that each year has: a date, or so many days after Easter Sunday, for feasts that move with it.
struct YearlyDay {
  int number = 0;  // 1224 is 24 December
  bool isFromEaster = false;

  DateTime In(int year) const;
  DateTime FindLast(DateTime today) const;  // the latest one up to today
  auto operator<=>(const YearlyDay&) const = default;
};

// "last 12-01" is the latest 1 December, "last 12-01+4" the fourth day after it. Tests also write "today-3":
// in real lists nothing may stay new for ever. All become texts such as "20261201"; others stay as they are.
std::string ResolveDay(const std::string& text, DateTime today);

// When the sample server's pictures appear in the lists, and which one is that of a day.
class SampleCalendar {
public:
  // Gives those of a season their days in it. Throws where it has fewer, or nobody knows it.
  void Spread(std::vector<SamplePicture>& pictures);

  int GetCycle() const { return m_cycle; }  // days after which the same pictures appear again
  // The last day up to today on which it appeared.
  DateTime GetDate(const SamplePicture& picture, DateTime today) const;
  // False: it has a season, and that is over or still to come.
  static bool SuitsDay(const SamplePicture& picture, DateTime day);
  // The place of the picture of that day: one of the season, or else one that suits any day, in turn.
  std::optional<int> FindOfDay(DateTime day) const;

private:
  int m_cycle = 1;
  std::vector<int> m_dailyOnes;  // in their turn
  std::map<YearlyDay, int> m_seasonalOnes;
};

}  // namespace vessa
