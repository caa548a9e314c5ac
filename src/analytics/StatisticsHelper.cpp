#include "analytics/StatisticsHelper.h"

#include "data/GlobalData.h"
#include "engine/base/PerRun.h"
#include "framework/events/Opening.h"
#include "framework/tools/ZephTools.h"
#include "sdk/SDKManager.h"

namespace vessa {

static PerRun<std::shared_ptr<NormalPicClickExtraData>> picExtraDataForImageFunner;
static PerRun<std::string> picNameForImageFunner;

// Converts parameters to JSON members. Null values are left out.
static JsonValue::Object ToDictionary(const StatisticsHelper::Parameters& eventDic)
{
  JsonValue::Object dictionary;
  for (const auto& [key, value] : eventDic) {
    if (!value.IsNull())
      dictionary.push_back({ZephTools::GetEnumName(key), value});
  }
  return dictionary;
}

void StatisticsHelper::AddDaysInfo(JsonValue::Object& sent)
{
  sent.push_back({"e_group_number", int(GlobalData::UserGroupId)});
  sent.push_back({"e_retention_days", int(GlobalData::retentionDayCount)});
  sent.push_back({"e_play_days", int(GlobalData::activeDayCount)});
}

void StatisticsHelper::Send(const std::string& eventName, const Parameters& eventDic, bool isAddDaysInfo)
{
  JsonValue::Object dictionary = ToDictionary(eventDic);
  if (isAddDaysInfo)
    AddDaysInfo(dictionary);
  SDKManager* const sdk = SDKManager::Instance();
  if (sdk && !dictionary.empty())
    sdk->SendFlurryEvent(eventName, dictionary);
}

void StatisticsHelper::SendFacebookEvent(const std::string& eventName, double valueToSum,
                                         const Parameters& eventDic)
{
  const JsonValue::Object dictionary = ToDictionary(eventDic);
  SDKManager* const sdk = SDKManager::Instance();
  if (sdk && !dictionary.empty())
    sdk->SendFacebookEvent(eventName, valueToSum, dictionary);
}

void StatisticsHelper::SendRecommendedEvent(const std::string& eventName, const JsonValue& dict)
{
  SDKManager* const sdk = SDKManager::Instance();
  if (sdk && !eventName.empty())
    sdk->SendRecomentEvent(eventName, dict.GetSize() > 0 ? dict : JsonValue());
}

void StatisticsHelper::SetPicExtraDataForImageFunner(std::shared_ptr<NormalPicClickExtraData> data,
                                                     std::string picName)
{
  *picExtraDataForImageFunner = std::move(data);
  *picNameForImageFunner = std::move(picName);
}

const std::shared_ptr<NormalPicClickExtraData>& StatisticsHelper::GetPicExtraDataForImageFunner()
{
  return *picExtraDataForImageFunner;
}

const std::string& StatisticsHelper::GetPicNameForImageFunner()
{
  return *picNameForImageFunner;
}

}  // namespace vessa
