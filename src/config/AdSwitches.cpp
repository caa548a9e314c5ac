#include "config/AdSwitches.h"

#include "data/SwitchValues.h"
#include "net/NetAdStrategyDataProxy.h"

namespace vessa {

using namespace SwitchValues;

static int GetIfSet(int ofStrategy, int otherwise)
{
  return ofStrategy == NetDataHelper::notSet ? otherwise : ofStrategy;
}

std::optional<std::string> ServerConfigHelper::GetInterTriggerAdShow()
{
  return GetConfig("set_trigger_ad_show");
}

int ServerConfigHelper::GetInterstitialAdOpenMyPicNum()
{
  return GetInt("inter_open_enter_num", -1);
}

int ServerConfigHelper::GetInterstitialAdCooldownTime()
{
  return GetIfSet(NetDataHelper::GetAdStrategy_InterAdCoolDown(), GetInt("inter_cd", 60));
}

bool ServerConfigHelper::GetInterstitialAdCooldownUseRealTime()
{
  return IsB("inter_cd_time_type");
}

int ServerConfigHelper::GetInterstitialAdMaxCount()
{
  return GetIfSet(NetDataHelper::GetAdStrategy_InterAdMaxCount(), -1);
}

bool ServerConfigHelper::GetInterstitialAdForceOpen()
{
  return NetDataHelper::GetAdStrategy_InterAdForceOpen();
}

int ServerConfigHelper::GetWarmBootAdMaxCount()
{
  return GetIfSet(NetDataHelper::GetAdStrategy_WarmBootMaxCount(), GetInt("warm_boot_inter_max", 0));
}

int ServerConfigHelper::GetWarmBootAdStartDay()
{
  return GetIfSet(NetDataHelper::GetAdStrategy_WarmBootStartDay(), GetInt("warm_boot_inter_day", -1));
}

int ServerConfigHelper::GetWarmBootAdMaxCountInterval()
{
  return GetIfSet(NetDataHelper::GetAdStrategy_WarmBootMaxCountInterval(),
                  GetInt("warm_boot_inter_time", 1440));
}

bool ServerConfigHelper::Get_AdSoundSwitch()
{
  return IsB("ad_voice_switch");
}

}  // namespace vessa
