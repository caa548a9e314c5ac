#pragma once

#include <functional>

#include "framework/DataSets.h"
#include "framework/SceneSingleton.h"

namespace vessa {

// Owns the player's data sets: makes them, loads them at the start and lets them count time.
class DataManager : public SceneSingleton<DataManager> {
public:
  using Progress = std::function<void(float)>;

  void LoadData(Progress onProgress = {});  // once a run
  bool IsDone() const { return m_isDone; }

protected:
  void OnInit() override;
  void OnFrame() override;

private:
  Routine DoLoadData(Progress onProgress);

  bool m_isDone = false;
};

}  // namespace vessa
