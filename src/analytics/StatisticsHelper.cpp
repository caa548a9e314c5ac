#include "analytics/StatisticsHelper.h"

#include "engine/Application.h"
#include "framework/events/UIBridge.h"

namespace vessa {

static PerRun<std::shared_ptr<NormalPicClickExtraData>> picExtraDataForImageFunner;

void StatisticsHelper::Send(const std::string&, const Parameters&, bool) {}
void StatisticsHelper::SendFacebookEvent(const std::string&, double, const Parameters&) {}
void StatisticsHelper::SendRecommendedEvent(const std::string&, const JsonValue&) {}

void StatisticsHelper::SetPicExtraDataForImageFunner(std::shared_ptr<NormalPicClickExtraData> data)
{
  *picExtraDataForImageFunner = std::move(data);
}

const std::shared_ptr<NormalPicClickExtraData>& StatisticsHelper::GetPicExtraDataForImageFunner()
{
  return *picExtraDataForImageFunner;
}

}  // namespace vessa
