#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "analytics/LiquidityRules.h"
#include "analytics/StepRecord.h"
#include "data/DataProxy.h"

namespace vessa {

struct FinishAllPaintArgs;
enum class Action_LiquidityPicRecord : std::int32_t;

// Saved totals since the installation, one for each LiguidityType, and the rules for milestones.
struct LiquidityStatisticsData {
  int version = 1;
  // the last rules received from the server, by name of LiguidityType
  std::map<std::string, std::string> coditionConfig;
  int finishPictureCount_total = 0;
  int startPictureCount_total = 0;
  int showPictureCount_total = 0;
  double paintSecond_total = 0;
  int appLaunchCount_total = 0;
  int convertPictureCount_total = 0;
  int watchInnerCount_total = 0;
  int watchVideoCount_total = 0;
  int clickPictureCount_Total = 0;
  double paintFinishTime_Total = 0;
  int adTryShowCount_Total = 0;
  int activateAppCount_Total = 0;
};
REFLECT(LiquidityStatisticsData, version, coditionConfig, finishPictureCount_total, startPictureCount_total,
        showPictureCount_total, paintSecond_total, appLaunchCount_total, convertPictureCount_total,
        watchInnerCount_total, watchVideoCount_total, clickPictureCount_Total, paintFinishTime_Total,
        adTryShowCount_Total, activateAppCount_Total)

// Counts the player's actions since the installation, and reports the milestones defined by LiquidityRules.h.
class LiquidityStatisticsProxy : public VitalDataProxy {
public:
  LiquidityStatisticsProxy() : VitalDataProxy("LiquidityStatisticsProxy") {}
  static LiquidityStatisticsProxy* Get();  // Returns null before the data sets are created.

  void Init() override;
  void Load() override;
  void Tick(float seconds) override;
  void WriteToFile() override;

  void WatchInner() { Count(&LiquidityStatisticsData::watchInnerCount_total, LiguidityType::u_ai); }
  void WatchVideoComplete() { Count(&LiquidityStatisticsData::watchVideoCount_total, LiguidityType::u_ar); }
  void AdTryShow() { Count(&LiquidityStatisticsData::adTryShowCount_Total, LiguidityType::u_ats); }
  void ClickUnfinishPicture()
  {
    Count(&LiquidityStatisticsData::clickPictureCount_Total, LiguidityType::u_cl);
  }
  // Counts each kind of action only once for each picture. totalPaintTime is in seconds and only used for
  // "finish".
  void CheckPictureAction(Action_LiquidityPicRecord action, const std::string& picName, float totalPaintTime);
  int GetAppLaunchCount() const { return m_data.appLaunchCount_total; }

private:
  void OnDataInitFinish();
  void OnRefreshNetGlobalConfig();
  void OnPaintInitFinish() { m_isInPainting = true; }
  void OnExitPaint() { m_isInPainting = false; }
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void OnAppReturnFront(int count);
  void UpdataAllConditionData();
  void Count(int LiquidityStatisticsData::*counter, LiguidityType type, int by = 1);
  void CheckTotalCount(LiguidityType type, int count) const;

  LiquidityStatisticsData m_data;
  StepRecord m_pictures;  // actions already counted for each picture, as numbers of Action_LiquidityPicRecord
  std::map<LiguidityType, std::vector<LiguidityCondition>> m_conditions;
  DateTime m_activateDateTime;
  bool m_isInPainting = false;
  bool m_isAppLaunch = false;
  // number of returns to the game in this run that were already counted
  int m_lastHotCount = 0;
};

}  // namespace vessa
