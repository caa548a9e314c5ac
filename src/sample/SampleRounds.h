#pragma once

#include "engine/DateTime.h"
#include "framework/Engine.h"

// Which round of what comes again and again a day belongs to.
namespace vessa::SampleRounds {

// Each season has its garden, as in the tables of the package "Season": winter from December on, spring from
// March on. Until the end of 2026 they began with the quarters, and the last of those kept its days.
constexpr int lastOfQuarters = 8;

// Below 1: before the first.
inline int GetSeason(DateTime day)
{
  const int years = day.Year() - 2025, quarter = years * 4 + (day.Month() - 1) / 3 + 1;
  return quarter <= lastOfQuarters ? quarter : years * 4 + day.Month() / 3 + 1;
}

inline DateTime GetSeasonStart(int season)
{
  return DateTime(2025, 1, 1).AddMonths((season - 1) * 3 - (season > lastOfQuarters + 1 ? 1 : 0));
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
