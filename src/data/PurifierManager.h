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

// Deletes what can be downloaded again of finished pictures. What the player has painted stays.
class PurifierManager : public SceneSingleton<PurifierManager> {
public:
  // At the start, if the device is short of storage. The ten pictures that were finished last keep their
  // files.
  Routine CleanWhenDataLoading(std::function<void(float)> onProgress,
                               std::function<void(std::int64_t bytes)> onFinished);
  // When the player asks for it: one picture a frame. A new request begins again.
  void CleanFinshedData(std::function<void(const CleanInfoArg&)> action);

  static bool CheckStorage();  // the device has more than 50 GiB
  static bool CheckIfNeedCleanWhenPreloading();

protected:
  void OnInit() override {}

private:
  Routine Clean(std::vector<std::string> picNames, std::function<void(const CleanInfoArg&)> action);

  Routine m_routine;
};

}  // namespace vessa
