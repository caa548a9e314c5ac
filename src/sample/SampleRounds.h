#pragma once

#include "engine/DateTime.h"
#include "framework/Engine.h"

// Which round of what comes again and again a day belongs to.
namespace vessa::SampleRounds {

// Each quarter has its season, as in the tables of the package "Season". Below 1: before the first.
inline int GetSeason(DateTime day)
{
  return (day.Year() - 2025) * 4 + (day.Month() - 1) / 3 + 1;
}

// Its garden is open from the second week of the quarter on, until the quarter's last minute.
inline DateTime GetGardenStart(DateTime day)
{
  return DateTime(day.Year(), (day.Month() - 1) / 3 * 3 + 1, 1).AddDays(7);
}

inline DateTime GetGardenEnd(DateTime day)
{
  return DateTime(day.Year(), (day.Month() - 1) / 3 * 3 + 1, 1).AddMonths(3).AddSeconds(-60);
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
