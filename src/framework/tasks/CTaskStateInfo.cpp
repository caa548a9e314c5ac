#include "framework/tasks/CTaskStateInfo.h"

#include "framework/tools/ZephTools.h"

namespace vessa {

CTaskStateInfo CTaskStateInfo::SetFinished(CTaskEnterResult outcome, bool isAbort)
{
  IsFinished = true;
  result = outcome;
  Progress = 1;
  failedStr = ZephTools::GetEnumName(outcome);
  if (isAbort)
    SetAbort(true);
  return *this;
}

void CTaskStateInfo::Reset()
{
  CTaskStateInfo fresh;
  fresh.curTask = curTask;
  fresh.State = State;
  *this = fresh;
}

void CTaskStateInfo::SetAbort(bool abort)
{
  if (std::exchange(m_haveAbort, abort) != abort && AbortChanged)
    AbortChanged(abort);
}

}  // namespace vessa
