#pragma once

#include <limits>
#include <string>
#include <vector>

#include "config/ConditionHelper.h"
#include "net/DailyQuestion.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct DataInitFinishArgs;
struct EnterTomorrowArgs;
struct ExitPaintArgs;
struct SyncPicFinishArgs;
struct TempData_AdStragetyConfig;

struct AdControlConfig {
  std::string type;
  std::string rule;
  int value = 0;
};
REFLECT(AdControlConfig, type, rule, value)

// The server's rules about ads for some of the players.
struct AdStrategyConfig {
  int id = 0;
  bool apply = false;  // to this player, when he was last looked at
  std::vector<ConfigConditionData> userConditions;
  std::vector<AdControlConfig> warmAdControl, interAdControl, rewardAdControl;
  std::string rewardAdUnitId, interAdUnitId, bannerUnitId;
  int openInter = 0;
};
REFLECT(AdStrategyConfig, id, apply, userConditions, warmAdControl, interAdControl, rewardAdControl,
        rewardAdUnitId, interAdUnitId, bannerUnitId, openInter)

struct AdStrategySaveData : BaseSaveData {
  std::string installCampaign;
  std::string installNetwork;
  std::vector<AdStrategyConfig> configs;
};
REFLECT_FROM(AdStrategySaveData, BaseSaveData, installCampaign, installNetwork, configs)

// Knows which strategies apply to the player, and finds out anew when he has painted or a day begins. Where
// several say something, the last one counts.
class NetAdStrategyDataProxy : public ServerDataProxy {
public:
  NetAdStrategyDataProxy() : ServerDataProxy("NetAdStrategyDataProxy") {}
  static NetAdStrategyDataProxy* Get()
  {
    return DataSets<ServerData>::Get<NetAdStrategyDataProxy>(ServerData::AdStrategy);
  }

  void Init() override;
  void Load() override;
  void WriteToFile() override;

  void CheckAdStragety(bool isChanged = false);
  const AdStrategySaveData& GetData() const { return m_data; }
  void SetInstallCampaign(const std::string& campaign);
  void SetInstallNetwork(const std::string& network);
  std::string GetApplyStrategyList() const;  // their ids; "0": none

private:
  void OnDataInitFinish(const DataInitFinishArgs&) { CheckAdStragety(); }
  void OnExitPaint(const ExitPaintArgs&) { CheckAdStragety(); }
  void OnSyncPicFinish(const SyncPicFinishArgs&) { CheckAdStragety(); }
  void OnAfterEnterTomorrow(const EnterTomorrowArgs&) { CheckAdStragety(); }
  void OnGetNetAdStrategyConfig(const TempData_AdStragetyConfig& answer);
  void OnCampaignReceived(const std::string& attribution);
  void ReadAttribution(const std::string& attribution);

  AdStrategySaveData m_data;
  DailyQuestion m_question;
};

// What the applied strategies say. notSet, false or an empty text: nothing.
namespace NetDataHelper {

inline constexpr int notSet = std::numeric_limits<int>::min();
int GetAdStrategy_InterAdCoolDown();  // seconds
int GetAdStrategy_InterAdMaxCount();  // a day
bool GetAdStrategy_InterAdForceOpen();
int GetAdStrategy_WarmBootStartDay();
int GetAdStrategy_WarmBootMaxCount();
int GetAdStrategy_WarmBootMaxCountInterval();  // minutes
int GetAdStrategy_RewardHint_CheckTime();      // seconds of painting
int GetAdStrategy_RewardHint_ShowCount();
int GetAdStrategy_RewardHint_AfterVideo();  // 1: yes
int GetAdStrategy_RewardHint_Limit();

// Where the phone gets its ads from, as the last applied strategy says.
std::string GetAdStrategy_InterAdUnitId();
std::string GetAdStrategy_RewardAdUnitId();
std::string GetAdStrategy_BannerUnitId();

}  // namespace NetDataHelper
}  // namespace vessa
