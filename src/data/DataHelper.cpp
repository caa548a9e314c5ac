#include "data/DataHelper.h"

#include "config/ConfigDataProxy.h"
#include "engine/Clock.h"

namespace vessa {

bool DataHelper::IsBuiltinPicData(const std::string& picName)
{
  const ConfigDataProxy* const pictures = ConfigDataProxy::Get();
  return pictures && pictures->IsBuiltinPicture(picName);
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
