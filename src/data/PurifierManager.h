#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/SceneSingleton.h"

namespace vessa {

// Progress of PurifierManager::CleanFinshedData().
struct CleanInfoArg {
  bool IsFinished = false;
  std::int64_t CleanSizeValue = 0;  // bytes deleted so far
  std::string TargetPathName;
};

// Frees disk space by deleting downloaded files of finished pictures. The player's paintings are kept. The
// folders are listed on a background thread first, so the work depends only on the number of downloaded
// files.
class PurifierManager : public SceneSingleton<PurifierManager> {
public:
  // Cleans up during the start if the device has little free storage. The files of the ten pictures that were
  // finished last are kept.
  Routine CleanWhenDataLoading(std::function<void(float)> onProgress,
                               std::function<void(std::int64_t bytes)> onFinished);
  // Cleans up because the player has asked for it. A second call starts again from the beginning. The last
  // callback has IsFinished set, even after an error.
  void CleanFinshedData(std::function<void(const CleanInfoArg&)> action);

  static bool CheckStorage();  // whether the device has more than 50 GiB of storage in total
  static bool CheckIfNeedCleanWhenPreloading();

protected:
  void OnInit() override {}

private:
  Routine m_routine;
};

}  // namespace vessa
