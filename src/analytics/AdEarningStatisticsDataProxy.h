#pragma once

#include <string>
#include <vector>

#include "data/DataProxy.h"

namespace vessa {

struct ADRevenueInfo;
struct EnterTomorrowArgs;
struct RefreshNetGlobalConfigArgs;

struct AdEarningSaveData : BaseSaveData {
  AdEarningSaveData() : BaseSaveData(2) {}

  std::vector<std::string> sendedEventList;  // today's
  double todayEarning = 0;
  double onceEarning = 0;  // since it was last reported
};
REFLECT_FROM(AdEarningSaveData, BaseSaveData, sendedEventList, todayEarning, onceEarning)

// Reports, once a day each, that a player's ads have earned certain amounts, and what they earn in all.
class AdEarningStatisticsDataProxy : public VitalDataProxy {
public:
  AdEarningStatisticsDataProxy() : VitalDataProxy("AdEarningStatisticsDataProxy", 2) {}

  void Init() override;
  void Load() override;
  void WriteToFile() override;

private:
  struct AdEventConfig {
    std::string eventName;
    double number = 0;
  };
  static std::vector<AdEventConfig> ParseConfig(const std::string& text);

  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs& args);
  void OnEnterTomorrow(const EnterTomorrowArgs& args);
  void OnADRevenue(const ADRevenueInfo& info);
  void BeginDay();

  std::vector<AdEventConfig> m_eventConfigList;
  double total_adrev = 0.01;
  AdEarningSaveData m_saveData;
};

}  // namespace vessa
