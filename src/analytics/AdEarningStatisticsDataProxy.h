#pragma once

#include <string>
#include <vector>

#include "data/DataProxy.h"

namespace vessa {

struct ADRevenueInfo;

// Saved earnings of the ads that the player has seen, and which amounts were reported today.
struct AdEarningSaveData : BaseSaveData {
  AdEarningSaveData() : BaseSaveData(2) {}

  std::vector<std::string> sendedEventList;  // names of the events that were already sent today
  double todayEarning = 0;
  double onceEarning = 0;  // US dollars earned since the total was last reported
};
REFLECT_FROM(AdEarningSaveData, BaseSaveData, sendedEventList, todayEarning, onceEarning)

// Reports when the ads shown to the player have earned certain amounts on one day, each amount once a day.
// Also reports the earnings each time another total_adrev dollars have been earned.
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

  void OnRefreshNetGlobalConfig();
  void OnADRevenue(const ADRevenueInfo& info);
  void BeginDay();

  std::vector<AdEventConfig> m_eventConfigList;
  double total_adrev = 0.01;
  AdEarningSaveData m_saveData;
};

}  // namespace vessa
