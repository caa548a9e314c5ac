#include "framework/tools/StaticTool.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

std::int64_t StaticTool::DateTimeToTimeStamp(DateTime localTime)
{
  const double asUtc = localTime.ToUnixSeconds();
  // can be an hour wrong near a change of daylight saving time
  const double guess = asUtc - Clock::UtcOffsetAt(asUtc);
  const double time = asUtc - Clock::UtcOffsetAt(guess);
  // If the device's clock skips localTime, "time" can be before the change (west of Greenwich), so a skipped
  // midnight would be on the day before. The guess is then after the change.
  return std::int64_t(std::floor(time + Clock::UtcOffsetAt(time) < asUtc ? guess : time));
}

std::int64_t StaticTool::TimeStrConvertToLocalTimestamp(std::string_view text)
{
  const auto parts = ParseHelper::ParseNumbers(text, ',', -1);
  const auto localTime = ParseHelper::MakeDateTime(parts);
  if (parts.size() != 6)
    Log::Error("Invalid date time format. Expected format: 'year,month,day,hour,minute,second'");
  else if (!localTime)
    Log::Error("Error converting date time: there is no " + std::string(text));
  return localTime ? DateTimeToTimeStamp(*localTime) : 0;
}

TimeSpan StaticTool::SecondTimestampToTimeSpan(std::int64_t seconds)
{
  return {seconds * TimeSpan::ticksPerSecond};
}

float StaticTool::Remap(float inMin, float inMax, float outMin, float outMax, float value)
{
  return inMin == inMax ? outMax : (outMax - outMin) * (value - inMin) / (inMax - inMin) + outMin;
}

void StaticTool::SetParent_Full(SceneObject* object, float top, float bottom, float left, float right)
{
  if (!object)
    return;
  Place place = object->GetPlace();
  place.anchorMin = {0, 0};
  place.anchorMax = {1, 1};
  place.size = {-left - right, -top - bottom};
  place.position = {(left - right) / 2, (bottom - top) / 2, place.position.z};
  object->SetPlace(place);
}

void StaticTool::FillInCanvas(SceneObject* object)
{
  SetParent_Full(object);
}

}  // namespace vessa
