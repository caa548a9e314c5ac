#include "analytics/StatisticsProxy.h"

#include "analytics/DeliveryStatisticser_New.h"
#include "analytics/PictureEvents.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/SerializeUtil.h"
#include "framework/events/Data.h"
#include "framework/events/Paint.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

StatisticsProxy* StatisticsProxy::Get()
{
  return DataSets<LocalData>::Get<StatisticsProxy>(LocalData::Statistics);
}

void StatisticsProxy::Init()
{
  using namespace GameResponse;
  Paint::onPaintInitFinish.Subscribe(this, &StatisticsProxy::OnPaintInitFinish);
  Paint::onExitPaint.Subscribe(this, &StatisticsProxy::OnExitPaint);
  Paint::onFinishAllPaint.Subscribe(this, &StatisticsProxy::OnFinishAllPaint);
  Paint::onPaintHint.Subscribe(this, &StatisticsProxy::OnPaintHint);
  Data::onCollectedEventPics.Subscribe(this, &StatisticsProxy::OnCollectedEventPics);
}

template <class Number>
static void StartNewDay(Number& count, std::string& day)
{
  const DateTime today = DataHelper::GetDate();
  if (ParseHelper::ParseStringToDateTime(day, DateTime(1980, 1, 1)).Date() == today)
    return;
  count = 0;
  day = ParseHelper::ParseDateTimeToString(today);
}

void StatisticsProxy::Load()
{
  const bool hasData = Files::Load(PathDefine::GetStatisticsDataPath(), [this](const std::string& bytes) {
    const auto data = SerializeUtil::ToObjectFromEncode<StatisticsData>(bytes);
    m_data = data.value_or(StatisticsData());
    return data.has_value();
  });
  if (!hasData)
    SetDataVersion(1);
  StartNewDay(m_data.paintTime_day, m_data.paintTime_day_startDate);
  StartNewDay(m_data.enterPaintCount_day, m_data.enterPaintCount_day_startDate);
  StartNewDay(m_data.finishPaintCount_day, m_data.finishPaintCount_day_startDate);
  StartNewDay(m_data.useHintCount_day, m_data.useHintCount_day_startDate);
  m_data.useHintCount_once = 0;
  SetDone();
}

void StatisticsProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  Files::Save(
      PathDefine::GetStatisticsDataPath(), [data = m_data] { return SerializeUtil::ToBytesAndEncode(data); },
      Files::Previous::Keep);
}

void StatisticsProxy::Count(int StatisticsData::*counter)
{
  ++(m_data.*counter);
  MarkDirty();
}

void StatisticsProxy::Tick(float seconds)
{
  if (!m_isInPainting || !IsDone() || !GlobalData::isInApp())
    return;
  m_data.paintTime_day += seconds;
  m_data.paintSecond_total += seconds;
  MarkDirty();
}

void StatisticsProxy::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  m_isInPainting = true;
  m_data.useHintCount_once = 0;
  Count(&StatisticsData::enterPaintCount_day);
  if (DataHelper::GetPictureEnterCount(args.picNameID) == 0)
    Count(&StatisticsData::enterPaintCount_total);
}

void StatisticsProxy::OnExitPaint()
{
  m_isInPainting = false;
  m_data.useHintCount_once = 0;
}

void StatisticsProxy::OnFinishAllPaint(const FinishAllPaintArgs& args)
{
  m_isInPainting = false;
  Count(&StatisticsData::finishPaintCount_total);
  Count(&StatisticsData::finishPaintCount_day);
  DeliveryStatisticser_New::Instance()->CheckFinishPicture(m_data.finishPaintCount_total);
  StatisticsHelper::SendFinishOfCollections(args.picNameID);
}

void StatisticsProxy::OnPaintHint(const PaintHintArgs& args)
{
  if (args.result != PaintHintArgs::HintResult::HintSuccess_Free)
    return;
  Count(&StatisticsData::useHintCount_total);
  Count(&StatisticsData::useHintCount_once);
  Count(&StatisticsData::useHintCount_day);
}

}  // namespace vessa
