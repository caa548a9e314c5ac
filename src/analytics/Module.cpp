#include "analytics/AdEarningStatisticsDataProxy.h"
#include "analytics/AdRevenuEventManager.h"
#include "analytics/AppsflyerCenter.h"
#include "analytics/CampaignManager.h"
#include "analytics/DeliveryStatisticser_New.h"
#include "analytics/ExceptionHunter.h"
#include "analytics/LiquidityStatisticsProxy.h"
#include "analytics/MachineLearnCenter.h"
#include "analytics/MistplayStatistics.h"
#include "analytics/PaintListener.h"
#include "analytics/StatisticsDataProxy.h"
#include "analytics/StatisticsProxy.h"
#include "engine/files/Settings.h"
#include "engine/scene/Templates.h"
#include "framework/StartUp.h"
#include "net/NetConfigDataLoader.h"
#include "sdk/GameUtilSDK.h"

namespace vessa {

// Starts the services that find out how the player has found the game and whether the player keeps playing.
// AppsflyerCenter and MachineLearnCenter run only if a setting enables them.
static void StartCampaigns()
{
  CampaignManager::Instance();
  if (Settings::IsOn("conversion-data"))
    AppsflyerCenter::Init();
  if (!Settings::Get("retention-host").empty())
    MachineLearnCenter::Instance();
  if (GameUtil::IsIOS())
    MistplayStatistics::Instance();
}

void RegisterAnalytics()
{
  StartUp::Fill<GameException::ExceptionHunter>(StartUpStep::ExceptionHunter);
  StartUp::Fill(StartUpStep::CampaignManager, &StartCampaigns);
  StartUp::Fill<DeliveryStatisticser_New>(StartUpStep::DeliveryStatisticser_New);
  StartUp::Fill<AdRevenuEventManager>(StartUpStep::AdRevenuEventManager);
  DataSets<LocalData>::Fill<AdEarningStatisticsDataProxy>(LocalData::AdEarningStatistics);
  DataSets<LocalData>::Fill<StatisticsDataProxy>(LocalData::StatisticsData);
  DataSets<LocalData>::Fill<StatisticsProxy>(LocalData::Statistics);
  DataSets<LocalData>::Fill<LiquidityStatisticsProxy>(LocalData::LiquidityStatistics);
  Templates::Register<PaintListener>();
  NetConfigDataLoader::GetAttribution.Fill(&AppsflyerCenter::GetDictionary);
}

}  // namespace vessa
