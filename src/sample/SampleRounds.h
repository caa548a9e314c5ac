#pragma once

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

// Which round of what comes again and again a day belongs to.
namespace vessa::SampleRounds {

// Each season has its garden, as in the tables of the package "Season": winter from December on, spring from
// March on. The first nine begin a month later, since until the end of 2026 seasons were quarters. On 1 March
// 2027 the tenth begins: then this exception can go, here, in GetSeason and in the tables.
inline DateTime GetSeasonStart(int season)
{
  return DateTime(2025, 1, 1).AddMonths((season - 1) * 3 - (season > 9 ? 1 : 0));
}

// Below 1: before the first.
inline int GetSeason(DateTime day)
{
  const int season = (day.Year() - 2025) * 4 + day.Month() / 3 + 1;
  return day < GetSeasonStart(season) ? season - 1 : season;
}

// The garden is open from the season's second week on, until its last minute.
inline DateTime GetGardenStart(DateTime day)
{
  return GetSeasonStart(GetSeason(day)).AddDays(7);
}

inline DateTime GetGardenEnd(DateTime day)
{
  return GetSeasonStart(GetSeason(day) + 1).AddSeconds(-60);
}

// Events and bulletins come in rounds of a fortnight; whatever day it is, one is under way.

constexpr int days = 14;

inline DateTime GetStart(int round)
{
  return DateTime(2024, 1, 1).AddDays(double(round * days));
}

inline int GetRound(DateTime day)
{
  return int((day - GetStart(0)).TotalDays()) / days;
}

// Two events take turns. These are their numbers in each round.
constexpr int dig = 1, egg = 2;

inline int GetEvent(int round)
{
  return round % 2 == 0 ? dig : egg;
}

// Of an event or a bulletin: its round stands in its number.
inline int GetId(int round, int number)
{
  return round * 10 + number;
}

inline int GetRoundOf(int id)
{
  return id / 10;
}

}  // namespace vessa::SampleRounds
