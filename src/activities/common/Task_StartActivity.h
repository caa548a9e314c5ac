#pragma once

#include "activities/common/ActivityKinds.h"
#include "framework/tasks/CBaseTaskCtrl.h"

namespace vessa {

// Loading task that runs before an event opens. It loads the asset package, the config table and the entrance
// templates, and requests the data of the prize pictures.
class Task_StartActivity : public CBaseTaskCtrl {
public:
  explicit Task_StartActivity(CommonActivityType type) : m_type(type) {}
  static CTask GetTask(CommonActivityType type)
  {
    static_assert(int(CTask::StartSeasonDig) ==
                  int(CTask::StartDig) + int(CommonActivityType::season_dig) - 1);
    return CTask(int(CTask::StartDig) + int(type) - 1);
  }
  CTask curTask() const override { return GetTask(m_type); }

protected:
  void AddLoadingSteps() override;

private:
  class Step;
  class Task_Segement_InitAb;
  class Task_Segement_MergeData;
  class Task_Segement_LoadEntrances;

  const CommonActivityType m_type;
};

}  // namespace vessa
