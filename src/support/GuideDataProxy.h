#pragma once

#include <string>
#include <vector>

#include "data/DataProxy.h"

namespace vessa {

struct GuideSaveData : BaseSaveData {
  // names of finished guides, without repetitions, in the order in which they were finished
  std::vector<std::string> guideSteps;
};
REFLECT_FROM(GuideSaveData, BaseSaveData, guideSteps)

// Stores which guides the player has finished.
class GuideDataProxy : public VitalDataProxy {
public:
  GuideDataProxy() : VitalDataProxy("GuideDataProxy") {}
  static GuideDataProxy* Get();  // null before the data sets are created

  void Load() override;
  void WriteToFile() override;

  void AddGuideStep(const std::string& name);
  bool IsFinishedGuideStep(const std::string& name) const;

private:
  GuideSaveData m_saveData;
};

}  // namespace vessa
