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

// Frees disk space by deleting downloaded files of finished pictures. The player's paintings are kept.
class PurifierManager : public SceneSingleton<PurifierManager> {
public:
  // Cleans up during the start if the device has at most 50 GiB of storage in total or less than 10 GiB of
  // free storage. The files of the ten newest finished pictures are kept. onFinished is called even if
  // nothing is deleted.
  Routine CleanWhenDataLoading(std::function<void(float)> onProgress,
                               std::function<void(std::int64_t bytes)> onFinished);
  // Deletes the downloaded files of finished pictures when the player clears the cache. The last callback
  // has IsFinished set, even after an error. A second call starts again from the beginning, and the first
  // call's callback isn't called any more.
  void CleanFinshedData(std::function<void(const CleanInfoArg&)> action);

  static bool CheckStorage();  // whether the device has more than 50 GiB of storage in total
  static bool CheckIfNeedCleanWhenPreloading();

protected:
  void OnInit() override {}

private:
  Routine m_routine;
};

}  // namespace vessa
