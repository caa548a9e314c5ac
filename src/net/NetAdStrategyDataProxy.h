#pragma once

#include <limits>
#include <string>
#include <vector>

#include "data/ConditionHelper.h"
#include "net/DailyQuestion.h"
#include "net/ServerDataProxy.h"

namespace vessa {

struct TempData_AdStragetyConfig;

// A value that an ad strategy sets, such as the rule "inter_cd".
struct AdControlConfig {
  std::string type;
  std::string rule;
  int value = 0;
};
REFLECT(AdControlConfig, type, rule, value)

// Rules about ads that the server sets for a group of players.
struct AdStrategyConfig {
  int id = 0;
  bool apply = false;  // whether this player was in the group at the last check
  std::vector<ConfigConditionData> userConditions;
  std::vector<AdControlConfig> warmAdControl, interAdControl, rewardAdControl;
  std::string rewardAdUnitId, interAdUnitId, bannerUnitId;
  int openInter = 0;
};
REFLECT(AdStrategyConfig, id, apply, userConditions, warmAdControl, interAdControl, rewardAdControl,
        rewardAdUnitId, interAdUnitId, bannerUnitId, openInter)

// Content of the file that stores the ad strategies, and how the player found the game.
struct AdStrategySaveData : BaseSaveData {
  std::string installCampaign;
  std::string installNetwork;
  std::vector<AdStrategyConfig> configs;
};
REFLECT_FROM(AdStrategySaveData, BaseSaveData, installCampaign, installNetwork, configs)

// Keeps the server's ad strategies. It checks which of them apply to this player at the start, after each
// painting and on each new day. If several set the same value, the last one counts.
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

  void CheckAdStragety() { Check(false); }
  const AdStrategySaveData& GetData() const { return m_data; }
  void SetInstallCampaign(const std::string& campaign);
  void SetInstallNetwork(const std::string& network);
  // Returns the IDs of the strategies that apply, separated by commas, or "0" if there are none.
  std::string GetApplyStrategyList() const;

private:
  // Checks which strategies apply. Raises an event if that has changed, or if "isChanged" is true.
  void Check(bool isChanged);
  void OnGetNetAdStrategyConfig(const TempData_AdStragetyConfig& answer);
  void OnCampaignReceived(const std::string& attribution);
  void ReadAttribution(const std::string& attribution);

  AdStrategySaveData m_data;
  DailyQuestion m_question;
};

// Values from the server's ad strategies that apply to this player. notSet, false or an empty text means that
// no strategy sets the value.
namespace NetDataHelper {

inline constexpr int notSet = std::numeric_limits<int>::min();
int GetAdStrategy_InterAdCoolDown();  // seconds between two interstitials
int GetAdStrategy_InterAdMaxCount();  // maximum number of interstitials per day
bool GetAdStrategy_InterAdForceOpen();
int GetAdStrategy_WarmBootStartDay();
int GetAdStrategy_WarmBootMaxCount();
// length in minutes of the period to which GetAdStrategy_WarmBootMaxCount() applies
int GetAdStrategy_WarmBootMaxCountInterval();
int GetAdStrategy_RewardHint_CheckTime();  // seconds without painting before hints are offered for a video
int GetAdStrategy_RewardHint_ShowCount();
// 1: hints are offered for a video even to players who have never watched a video for a hint
int GetAdStrategy_RewardHint_AfterVideo();
int GetAdStrategy_RewardHint_Limit();

// Ad unit IDs, by which the phone requests ads. Only the last strategy that applies counts, even if it sets
// none.
std::string GetAdStrategy_InterAdUnitId();
std::string GetAdStrategy_RewardAdUnitId();
std::string GetAdStrategy_BannerUnitId();

}  // namespace NetDataHelper
}  // namespace vessa
