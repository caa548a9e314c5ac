#include "data/DataHelper.h"
#include "support/GuideDataProxy.h"

namespace vessa {

void RegisterSupport()
{
  DataSets<LocalData>::Fill<GuideDataProxy>(LocalData::Guide);
  DataHelper::AddGuideStep.Fill([](const std::string& name) {
    if (GuideDataProxy* const guides = GuideDataProxy::Get())
      guides->AddGuideStep(name);
  });
  DataHelper::IsFinishedGuideStep.Fill([](const std::string& name) {
    const GuideDataProxy* const guides = GuideDataProxy::Get();
    return guides && guides->IsFinishedGuideStep(name);
  });
}

}  // namespace vessa
