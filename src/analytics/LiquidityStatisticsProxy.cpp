#include "analytics/LiquidityStatisticsProxy.h"

#include "analytics/Liquidity.h"
#include "analytics/SentOnce.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/PathDefine.h"
#include "data/SerializeUtil.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/Common.h"
#include "framework/events/Paint.h"
#include "framework/tools/ZephTools.h"
#include "sdk/SDKManager.h"

namespace vessa {

using Data = LiquidityStatisticsData;

static constexpr char recordKey[] = "LiquidityStatusticsRecordKey";

LiquidityStatisticsProxy* LiquidityStatisticsProxy::Get()
{
  return DataSets<LocalData>::Get<LiquidityStatisticsProxy>(LocalData::LiquidityStatistics);
}

void LiquidityStatisticsProxy::Init()
{
  if (!GlobalData::TryGetRegisterDateTime(m_activateDateTime))
    m_activateDateTime = DataHelper::GetTime();
  using namespace GameResponse;
  Common::onDataInitFinish.Subscribe(this, &LiquidityStatisticsProxy::OnDataInitFinish);
  Common::onRefreshNetGlobalConfig.Subscribe(this, &LiquidityStatisticsProxy::OnRefreshNetGlobalConfig);
  Paint::onPaintInitFinish.Subscribe(this, &LiquidityStatisticsProxy::OnPaintInitFinish);
  Paint::onExitPaint.Subscribe(this, &LiquidityStatisticsProxy::OnExitPaint);
  Paint::onFinishAllPaint.Subscribe(this, &LiquidityStatisticsProxy::OnFinishAllPaint);
  SDKManager::OnAppReturnFront.Subscribe(this, &LiquidityStatisticsProxy::OnAppReturnFront);
}

struct StoredPictures {
  StepRecord::Stored picRecordDic;
};
REFLECT(StoredPictures, picRecordDic)

void LiquidityStatisticsProxy::Load()
{
  const bool hasData =
      Files::Load(PathDefine::GetLiquidityStatisticsDataPath(), [this](const std::string& bytes) {
        const Decoded text = Base64::Decode(bytes);
        JsonValue json;
        if (!text || !FromJson(text.bytes, json) || !json.IsObject())
          return false;
        StoredPictures pictures;
        json.ReadInto(pictures);
        json.ReadInto(m_data);
        m_pictures.Set(pictures.picRecordDic);
        return true;
      });
  if (!hasData)
    SetDataVersion(1);
  UpdataAllConditionData();
  SetDone();
}

void LiquidityStatisticsProxy::WriteToFile()
{
  if (!IsDone() || !IsDirty())
    return;
  ClearDirty();
  Files::Save(
      PathDefine::GetLiquidityStatisticsDataPath(),
      [pictures = m_pictures.GetWriter(), data = m_data] {
        return Base64::Encode("{\"picRecordDic\":" + pictures() + "," + ToJson(data).substr(1));
      },
      Files::Previous::Keep);
}

static std::string GetDefaultRule(LiguidityType type)
{
  using enum LiguidityType;
  switch (type) {
    case u_c:
      return "e_0:3,10|r_1:3,4,5";
    case u_b:
      return "e_0:100";
    case u_t:
      return "r_1:3600";
    case u_l:
      return "e_168:5,10";
    case u_cr:
      return "t_24:1|r_1:1";
    default:
      return {};
  }
}

void LiquidityStatisticsProxy::UpdataAllConditionData()
{
  m_conditions.clear();
  ZephTools::ForeachEnum<LiguidityType>([this](LiguidityType type) {
    const auto stored = m_data.coditionConfig.find(ZephTools::GetEnumName(type));
    const bool isStored = stored != m_data.coditionConfig.end() && !stored->second.empty();
    m_conditions[type] = ParseLiquidityRule(isStored ? stored->second : GetDefaultRule(type));
  });
}

void LiquidityStatisticsProxy::OnRefreshNetGlobalConfig()
{
  ZephTools::ForeachEnum<LiguidityType>([this](LiguidityType type) {
    const std::string name = ZephTools::GetEnumName(type);
    const std::string rule = ServerConfigHelper::GetConfig(name).value_or("");
    if (rule.empty())
      return;
    if (std::exchange(m_data.coditionConfig[name], rule) != rule)
      MarkDirty();
  });
  UpdataAllConditionData();
}

void LiquidityStatisticsProxy::CheckTotalCount(LiguidityType type, int count) const
{
  const auto conditions = m_conditions.find(type);
  if (conditions == m_conditions.end())
    return;
  const DateTime now = DataHelper::GetTime();
  for (const LiguidityCondition& condition : conditions->second) {
    for (const auto& [name, isOnce] : FindMilestones(type, condition, count, m_activateDateTime, now)) {
      const bool isDue = !isOnce || RecordSentOnce(recordKey, name);
      if (isDue)
        StatisticsHelper::Liquidity::Send_New_DeliveryStatisticser(name);
    }
  }
}

void LiquidityStatisticsProxy::Count(int Data::*counter, LiguidityType type, int by)
{
  m_data.*counter += by;
  MarkDirty();
  CheckTotalCount(type, m_data.*counter);
}

void LiquidityStatisticsProxy::Tick(float seconds)
{
  if (!m_isInPainting || !IsDone() || !GlobalData::isInApp())
    return;
  const auto getMinutes = [this] { return std::int64_t(m_data.paintSecond_total) / 60; };
  const std::int64_t before = getMinutes();
  m_data.paintSecond_total += seconds;
  MarkDirty();
  if (getMinutes() != before)
    CheckTotalCount(LiguidityType::u_t, int(m_data.paintSecond_total));
}

void LiquidityStatisticsProxy::OnFinishAllPaint(const FinishAllPaintArgs& args)
{
  m_isInPainting = false;
  const MyPictureInfo* const picture = DataHelper::GetMyPic(args.picNameID);
  CheckPictureAction(Action_LiquidityPicRecord::finish, args.picNameID,
                     picture ? std::max(0.0f, picture->totalPaintTime) : 0);
}

void LiquidityStatisticsProxy::CheckPictureAction(Action_LiquidityPicRecord action,
                                                  const std::string& picName, float totalPaintTime)
{
  if (picName.empty() || !IsDone())
    return;
  const bool isNew = m_pictures.Add(picName, int(action));
  if (!isNew)
    return;
  switch (action) {
    case Action_LiquidityPicRecord::show:
      return Count(&Data::showPictureCount_total, LiguidityType::u_b);
    case Action_LiquidityPicRecord::start:
      return Count(&Data::startPictureCount_total, LiguidityType::u_s);
    case Action_LiquidityPicRecord::finish:
      m_data.paintFinishTime_Total += totalPaintTime;
      Count(&Data::finishPictureCount_total, LiguidityType::u_c);
      return CheckTotalCount(LiguidityType::u_ft, int(m_data.paintFinishTime_Total));
    default:
      return Count(&Data::convertPictureCount_total, LiguidityType::u_cr);
  }
}

void LiquidityStatisticsProxy::OnDataInitFinish()
{
  m_isAppLaunch = true;
  Count(&Data::appLaunchCount_total, LiguidityType::u_l);
  Count(&Data::activateAppCount_Total, LiguidityType::u_ac);
}

void LiquidityStatisticsProxy::OnAppReturnFront(int count)
{
  if (m_isAppLaunch && count > m_lastHotCount)
    Count(&Data::activateAppCount_Total, LiguidityType::u_ac, count - std::exchange(m_lastHotCount, count));
}

}  // namespace vessa
