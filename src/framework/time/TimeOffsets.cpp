/*
 * Keeps the developers' clock offsets in preferences and adds them up to seconds. Changes are
 * saved at once, but stored offsets count only in a run that has raised the flag.
 */
#include "framework/time/TimeOffsets.h"

#include <cmath>

#include "engine/base/DateTime.h"
#include "engine/base/PerRun.h"
#include "engine/files/Preferences.h"

namespace vessa {

static PerRun<bool> isFollowed;

void TimeOffsets::Follow()
{
  *isFollowed = true;
}

double TimeOffsets::GetSeconds()
{
  if (!isFollowed.Exists())
    return 0;
  return ((Preferences::Get(days) * 24 + Preferences::Get(hours)) * 60 + Preferences::Get(minutes)) * 60 +
         Preferences::Get(seconds);
}

void TimeOffsets::Add(const std::string& part, int count)
{
  // Nothing is carried into the next unit: adding 30 hours to 0 stores 30, and GetSeconds() still
  // weights it as 108000 seconds.
  Preferences::Set(part, Preferences::Get(part) + count);
  Preferences::Save();
}

void TimeOffsets::Set(double all)
{
  const TimeSpan span =
      // Rounded up, so that moving to midnight never ends one second earlier, on the day before.
      TimeSpan::FromSeconds(std::ceil(all));
  Preferences::Set(days, span.Days());
  Preferences::Set(hours, span.Hours());
  Preferences::Set(minutes, span.Minutes());
  Preferences::Set(seconds, span.Seconds());
  Preferences::Save();
}

}  // namespace vessa
