#pragma once

#include <string>

#include "data/DataProxy.h"

namespace vessa {

struct FinishAllPaintArgs;
struct PaintHintArgs;
struct PaintInitFinishArgs;

// Counts of the player's actions. Each daily count is followed by its day, in the form "2025-2-9".
struct StatisticsData {
  int version = 1;
  double paintTime_day = 0;  // seconds
  std::string paintTime_day_startDate;
  double paintSecond_total = 0;
  int watchVideoCount_total = 0;
  int watchInnerCount_total = 0;
  // number of different pictures that the player has opened for painting
  int enterPaintCount_total = 0;
  int enterPaintCount_day = 0;
  std::string enterPaintCount_day_startDate;
  int finishPaintCount_total = 0;
  int finishPaintCount_day = 0;
  std::string finishPaintCount_day_startDate;
  int useHintCount_total = 0;  // hints used, without those received for a video
  int useHintCount_once = 0;   // hints used since the picture was opened, without those received for a video
  int useHintCount_day = 0;
  std::string useHintCount_day_startDate;
  int fbEventGetCount_total = 0;
};
REFLECT(StatisticsData, version, paintTime_day, paintTime_day_startDate, paintSecond_total,
        watchVideoCount_total, watchInnerCount_total, enterPaintCount_total, enterPaintCount_day,
        enterPaintCount_day_startDate, finishPaintCount_total, finishPaintCount_day,
        finishPaintCount_day_startDate, useHintCount_total, useHintCount_once, useHintCount_day,
        useHintCount_day_startDate, fbEventGetCount_total)

// Counts how much the player paints, per day and in total. Daily counts are reset only when the game starts,
// not at midnight.
class StatisticsProxy : public VitalDataProxy {
public:
  StatisticsProxy() : VitalDataProxy("StatisticsProxy") {}
  static StatisticsProxy* Get();  // Returns null before the data sets are created.

  void Init() override;
  void Load() override;
  void Tick(float seconds) override;
  void WriteToFile() override;

  void WatchVideoComplete() { Count(&StatisticsData::watchVideoCount_total); }
  void WatchInner() { Count(&StatisticsData::watchInnerCount_total); }
  int GetUseHintTotalCount() const { return m_data.useHintCount_total; }
  const StatisticsData& GetData() const { return m_data; }

private:
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnExitPaint();
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void OnPaintHint(const PaintHintArgs& args);
  void OnCollectedEventPics() { Count(&StatisticsData::fbEventGetCount_total); }
  void Count(int StatisticsData::*counter);

  StatisticsData m_data;
  bool m_isInPainting = false;
};

}  // namespace vessa
