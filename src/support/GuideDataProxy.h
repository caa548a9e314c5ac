#pragma once

#include <string>
#include <vector>

#include "data/DataProxy.h"

namespace vessa {

struct GuideSaveData : BaseSaveData {
  std::vector<std::string> guideSteps;  // each once, in the order in which they were done
};
REFLECT_FROM(GuideSaveData, BaseSaveData, guideSteps)

// Which guides the player has been through.
class GuideDataProxy : public VitalDataProxy {
public:
  GuideDataProxy() : VitalDataProxy("GuideDataProxy") {}
  static GuideDataProxy* Get();  // null before its data set was made

  void Load() override;
  void WriteToFile() override;

  void AddGuideStep(const std::string& name);
  bool IsFinishedGuideStep(const std::string& name) const;

private:
  GuideSaveData m_saveData;
};

}  // namespace vessa
