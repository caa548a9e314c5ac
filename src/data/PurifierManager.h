#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/SceneSingleton.h"

namespace vessa {

struct CleanInfoArg {
  bool IsFinished = false;
  std::int64_t CleanSizeValue = 0;  // bytes deleted so far
  std::string TargetPathName;
};

// Deletes what can be downloaded again of finished pictures. What the player has painted stays. Costs what
// there is to delete, however much was ever painted: first the folders are read, beside the main thread.
class PurifierManager : public SceneSingleton<PurifierManager> {
public:
  // At the start, if the device is short of storage. The ten pictures that were finished last keep their
  // files.
  Routine CleanWhenDataLoading(std::function<void(float)> onProgress,
                               std::function<void(std::int64_t bytes)> onFinished);
  // When the player asks for it. A new request begins again. The last report comes in any case.
  void CleanFinshedData(std::function<void(const CleanInfoArg&)> action);

  static bool CheckStorage();  // the device has more than 50 GiB
  static bool CheckIfNeedCleanWhenPreloading();

protected:
  void OnInit() override {}

private:
  Routine m_routine;
};

}  // namespace vessa
