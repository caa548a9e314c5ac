#include "analytics/DeliveryStatisticser_New.h"

#include "analytics/Liquidity.h"
#include "analytics/SentOnce.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

static const std::string DeliveryKeyOfFinishPicture = "u_finish_count_new";

void DeliveryStatisticser_New::OnInit()
{
  Subscribe(GameResponse::Common::onDataInitFinish, &DeliveryStatisticser_New::OnDataInitFinish);
  Subscribe(GameResponse::Common::onRefreshNetGlobalConfig, &DeliveryStatisticser_New::SetConditionData);
  m_activateDateTime = DataHelper::GetTime();
  SetConditionData();
}

void DeliveryStatisticser_New::OnDataInitFinish()
{
  if (!GlobalData::TryGetRegisterDateTime(m_activateDateTime))
    m_activateDateTime = DataHelper::GetTime();
}

void DeliveryStatisticser_New::SetConditionData()
{
  const std::string config =
      ServerConfigHelper::GetDeliverConfig_New(ServerConfigHelper::DeliberConfigType_New::u_finish_new);
  m_conditions.clear();
  bool hasParts = false;
  for (const std::string_view part : ParseHelper::Split(config, '|')) {
    const auto pieces = ParseHelper::Split(part, ',');
    hasParts |= pieces.size() == 2;
    const std::vector<std::int32_t> numbers = ParseHelper::ParseNumbers(part, ',');
    if (pieces.size() == 2 && numbers.size() == 2)
      m_conditions.push_back({std::string(part), numbers[0], numbers[1]});
  }
  if (!hasParts)
    Log::Error("Delivery config error: " + config);
}

void DeliveryStatisticser_New::CheckFinishPicture(int finishedCount)
{
  using StatisticsHelper::Liquidity::Send_New_DeliveryStatisticser;
  Send_New_DeliveryStatisticser(DeliveryKeyOfFinishPicture);
  const double hours = (DataHelper::GetTime() - m_activateDateTime).TotalHours();
  if (hours < 0)
    return;
  for (const DeliveryCondition& condition : m_conditions) {
    if (hours <= condition.hours && finishedCount >= condition.count &&
        RecordSentOnce(DeliveryKeyOfFinishPicture, condition.recordStr))
      Send_New_DeliveryStatisticser(
          Format("{0}_{1}_{2}", DeliveryKeyOfFinishPicture, condition.hours, condition.count));
  }
}

}  // namespace vessa
