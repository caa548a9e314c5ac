#include "analytics/DeliveryStatisticser_New.h"
#include "analytics/LiquidityStatisticsProxy.h"
#include "analytics/PaintListener.h"
#include "analytics/StatisticsDataProxy.h"
#include "analytics/StatisticsProxy.h"
#include "engine/Templates.h"
#include "framework/StartUp.h"

namespace vessa {

void RegisterAnalytics()
{
  StartUp::Fill<DeliveryStatisticser_New>(StartUpStep::DeliveryStatisticser_New);
  DataSets<LocalData>::Fill<StatisticsDataProxy>(LocalData::StatisticsData);
  DataSets<LocalData>::Fill<StatisticsProxy>(LocalData::Statistics);
  DataSets<LocalData>::Fill<LiquidityStatisticsProxy>(LocalData::LiquidityStatistics);
  Templates::Register<PaintListener>();
}

}  // namespace vessa
