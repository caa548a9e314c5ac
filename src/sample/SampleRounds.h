#pragma once

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

// Calculates to which season or round a day belongs. Events and bulletins repeat in rounds.
namespace vessa::SampleRounds {

// Returns the first day of a season. Winter starts in December and spring in March, as in the tables of the
// package "Season". The first nine seasons start a month later, because until the end of 2026 seasons were
// quarters of the year. The tenth starts on 1 March 2027. After that, this exception can be removed here, in
// GetSeason() and in the tables.
inline DateTime GetSeasonStart(int season)
{
  return DateTime(2025, 1, 1).AddMonths((season - 1) * 3 - (season > 9 ? 1 : 0));
}

// Returns the number of the season to which a day belongs; below 1 for days before the first season.
inline int GetSeason(DateTime day)
{
  const int season = (day.Year() - 2025) * 4 + day.Month() / 3 + 1;
  return day < GetSeasonStart(season) ? season - 1 : season;
}

// The garden opens a week after its season starts, and closes in the season's last minute.
inline DateTime GetGardenStart(DateTime day)
{
  return GetSeasonStart(GetSeason(day)).AddDays(7);
}

inline DateTime GetGardenEnd(DateTime day)
{
  return GetSeasonStart(GetSeason(day) + 1).AddSeconds(-60);
}

// Length of a round in days. Events and bulletins repeat in rounds, which follow each other without a break.
constexpr int days = 14;

inline DateTime GetStart(int round)
{
  return DateTime(2024, 1, 1).AddDays(double(round * days));
}

inline int GetRound(DateTime day)
{
  return int((day - GetStart(0)).TotalDays()) / days;
}

// These numbers identify the events within a round. The first two alternate from round to round, the cards
// are part of each. The cards' number isn't 6, which belongs to older sets that players may still have.
constexpr int dig = 1, egg = 2, cards = 7;

inline int GetEvent(int round)
{
  return round % 2 == 0 ? dig : egg;
}

// Returns the ID of the event or bulletin that has this number within a two-week round. GetRoundOf() returns
// the round for an ID.
inline int GetId(int round, int number)
{
  return round * 10 + number;
}

inline int GetRoundOf(int id)
{
  return id / 10;
}

}  // namespace vessa::SampleRounds
