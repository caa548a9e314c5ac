#pragma once

#include "activities/common/ActivityKinds.h"
#include "framework/tasks/CBaseTaskCtrl.h"

namespace vessa {

// What an activity needs before it can open: its package, its table, and the pictures that it shows first.
// The records of its prizes are asked for on the way.
class Task_StartActivity : public CBaseTaskCtrl {
public:
  explicit Task_StartActivity(CommonActivityType type) : m_type(type) {}
  static CTask GetTask(CommonActivityType type) { return CTask(int(CTask::StartDig) + int(type) - 1); }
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
