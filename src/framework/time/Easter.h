#pragma once

#include "engine/base/DateTime.h"
#include "framework/Engine.h"

namespace vessa {

// Returns Easter Sunday: the first Sunday after the first full moon of spring, by the rules of the church.
inline DateTime GetEaster(int year)
{
  const int century = year / 100, yearOfMoon = year % 19;
  const int shift = century - century / 4 - (8 * century + 13) / 25;
  int fullMoon = (19 * yearOfMoon + shift + 15) % 30;  // days after 21 March
  if (fullMoon == 29 || (fullMoon == 28 && yearOfMoon > 10))
    --fullMoon;
  const DateTime moon = DateTime(year, 3, 21).AddDays(fullMoon);
  return moon.AddDays(7 - moon.DayOfWeek());
}

}  // namespace vessa
