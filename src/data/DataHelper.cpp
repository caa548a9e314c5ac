#include "data/DataHelper.h"

#include "engine/Clock.h"

namespace vessa {

bool DataHelper::IsBuiltinPicData(const std::string&)
{
  return false;
}

bool DataHelper::IsPictureHasFinished(const std::string&)
{
  return false;
}

DateTime DataHelper::GetDate()
{
  return DateTime::FromUnixSeconds(Clock::DeviceTime() + Clock::UtcOffset());
}

}  // namespace vessa
