#pragma once

#include <string>

#include "data/DataProxy.h"

namespace vessa {

struct CollectedEventPicsArgs;
struct ExitPaintArgs;
struct FinishAllPaintArgs;
struct PaintHintArgs;
struct PaintInitFinishArgs;

// Each count of a day stands before its day, as "2025-2-9".
struct StatisticsData {
  int version = 1;
  double paintTime_day = 0;  // seconds
  std::string paintTime_day_startDate;
  double paintSecond_total = 0;
  int watchVideoCount_total = 0;
  int watchInnerCount_total = 0;
  int enterPaintCount_total = 0;  // different pictures
  int enterPaintCount_day = 0;
  std::string enterPaintCount_day_startDate;
  int finishPaintCount_total = 0;
  int finishPaintCount_day = 0;
  std::string finishPaintCount_day_startDate;
  int useHintCount_total = 0;  // without those that a video has paid
  int useHintCount_once = 0;   // in the open picture
  int useHintCount_day = 0;
  std::string useHintCount_day_startDate;
  int fbEventGetCount_total = 0;
};
REFLECT(StatisticsData, version, paintTime_day, paintTime_day_startDate, paintSecond_total,
        watchVideoCount_total, watchInnerCount_total, enterPaintCount_total, enterPaintCount_day,
        enterPaintCount_day_startDate, finishPaintCount_total, finishPaintCount_day,
        finishPaintCount_day_startDate, useHintCount_total, useHintCount_once, useHintCount_day,
        useHintCount_day_startDate, fbEventGetCount_total)

// Counts what the player paints, today and in all. The counts of a day begin anew only at a start.
class StatisticsProxy : public VitalDataProxy {
public:
  StatisticsProxy() : VitalDataProxy("StatisticsProxy") {}
  static StatisticsProxy* Get();  // null before its data set was made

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
  void OnExitPaint(const ExitPaintArgs& args);
  void OnFinishAllPaint(const FinishAllPaintArgs& args);
  void OnPaintHint(const PaintHintArgs& args);
  void OnCollectedEventPics(const CollectedEventPicsArgs&) { Count(&StatisticsData::fbEventGetCount_total); }
  void Count(int StatisticsData::*counter);

  StatisticsData m_data;
  bool m_isInPainting = false;
};

}  // namespace vessa
