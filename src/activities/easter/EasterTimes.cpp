/*
 * Formats remaining times of the Easter event, either as an exact clock or as localized text
 * rounded to days or hours.
 */
#include "activities/easter/EasterTimes.h"

#include <algorithm>
#include <cmath>

#include "config/Texts.h"
#include "engine/base/Format.h"

namespace vessa {

std::string GetEasterClock(TimeSpan rest)
{
  // Time that has run out counts as zero. 108300 seconds give 30 hours, 1805 % 60 = 5 minutes and
  // 0 seconds.
  const int seconds = std::max(int(rest.TotalSeconds()), 0);
  return Format("{0}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string GetEasterRest(TimeSpan rest)
{
  if (rest.TotalHours() >= 24)
    return Format(DataHelper::GetLocalizationText("{0}Days"), int(std::ceil(rest.TotalDays())));
  // Also covers a time that has already run out.
  if (rest.TotalHours() <= 1)
    return DataHelper::GetLocalizationText("1Hour");
  return Format(DataHelper::GetLocalizationText("{0}Hours"), int(std::ceil(rest.TotalHours())));
}

}  // namespace vessa
