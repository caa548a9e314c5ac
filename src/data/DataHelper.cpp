#include "data/DataHelper.h"

#include "config/ConfigDataProxy.h"
#include "config/UIConfigHelper.h"
#include "engine/Clock.h"
#include "sdk/SDKManager.h"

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

bool DataHelper::IsPicHaveFinished(const std::string&)
{
  return false;
}

bool DataHelper::IsDarkMode()
{
  SDKManager* const sdk = SDKManager::Instance();
  return UIConfigHelper::GetDarkIsFollowSystemSwitch() ? sdk && sdk->IsSystemDarkMode()
                                                       : UIConfigHelper::GetDarkSwitch();
}

DateTime DataHelper::GetDate()
{
  return DateTime::FromUnixSeconds(Clock::DeviceTime() + Clock::UtcOffset());
}

}  // namespace vessa
