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

// A day that repeats each year: a fixed date, or a number of days after Easter Sunday, for holidays that move
// with Easter.
struct YearlyDay {
  // fixed date as month * 100 + day (1224 is 24 December), or days after Easter Sunday
  int number = 0;
  bool isFromEaster = false;

  DateTime In(int year) const;
  DateTime FindLast(DateTime today) const;  // latest date of this day that isn't after today
  auto operator<=>(const YearlyDay&) const = default;
};

// Converts a relative day into a text such as "20261201": "last 12-01" is the latest 1 December, "last
// 12-01+4" four days later, and "today-3" three days ago. Any other text is returned unchanged. Use "today"
// only in tests, because entries of real lists would stay new for ever.
std::string ResolveDay(const std::string& text, DateTime today);

// Decides when the sample server's pictures appear in the lists, and which picture belongs to which day.
class SampleCalendar {
public:
  // Distributes the pictures of each season over its days, and orders the daily pictures for the rest of the
  // year. Throws if a season has too few free days for its daily pictures, or if a picture's season is
  // unknown.
  void Spread(std::vector<SamplePicture>& pictures);

  // Returns the number of days after which the lists repeat. Seasonal pictures repeat each year instead.
  int GetCycle() const { return m_cycle; }
  // Returns the last day up to today on which the lists showed the picture as new.
  DateTime GetDate(const SamplePicture& picture, DateTime today) const;
  // Returns false if the picture belongs to a season that isn't running on this day.
  static bool SuitsDay(const SamplePicture& picture, DateTime day);
  // Returns the index of the day's picture: the seasonal picture for this day if there is one, otherwise the
  // next one that suits any day.
  std::optional<int> FindOfDay(DateTime day) const;

private:
  int m_cycle = 1;
  std::vector<int> m_dailyOnes;  // indexes of the pictures for any day, in the order of their turns
  std::map<YearlyDay, int> m_seasonalOnes;
};

}  // namespace vessa
