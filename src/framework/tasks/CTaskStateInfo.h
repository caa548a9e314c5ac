#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Reflect.h"

namespace vessa {

enum class CTask : std::int32_t {
  Unknown,
  Test,
  AbortTest,
  StartDig,
  StartEgg,
  StartSeasonRoll,
  StartSeasonFlip,
  StartSeasonDig
};
REFLECT_ENUM(CTask, Unknown, Test, AbortTest, StartDig, StartEgg, StartSeasonRoll, StartSeasonFlip,
             StartSeasonDig)

enum class CTaskState : std::int32_t { None, Check, Loading, Finished };
REFLECT_ENUM(CTaskState, None, Check, Loading, Finished)

enum class CTaskEnterResult : std::int32_t {
  Unknown,  // the initial value, which also stays after a success
  Success,
  FailedWithNullInfo,  // no CBaseTaskCtrl was added for this task
  FailedWithErrorType,
  FailedWithErrorState,  // the task is already running
  FailedWithCheck,
  FailedWithAbort,
  FailedWithError
};
REFLECT_ENUM(CTaskEnterResult, Unknown, Success, FailedWithNullInfo, FailedWithErrorType,
             FailedWithErrorState, FailedWithCheck, FailedWithAbort, FailedWithError)

// State and result of a task. CTaskManager hands out copies.
struct CTaskStateInfo {
  CTask curTask = CTask::Unknown;
  bool IsFinished = false;
  CTaskEnterResult result = CTaskEnterResult::Unknown;
  float Progress = 0;
  std::string failedStr;
  std::function<void(bool)> AbortChanged;
  CTaskState State = CTaskState::None;

  CTaskStateInfo SetFinished(CTaskEnterResult outcome, bool isAbort);
  void Reset();  // Resets everything except curTask and State.
  bool IsAborted() const { return m_haveAbort; }
  void SetAbort(bool abort);

private:
  bool m_haveAbort = false;
};

}  // namespace vessa
