#include "framework/tasks/RoutineInfo.h"

namespace vessa {

void RoutineInfo::Start()
{
  if (IsRunning())
    return;
  m_isRunning = true;
  m_callFinishEvent = true;
  if (m_stepper.IsDone()) {
    m_stepper = StepUntilStopped(this);
    Routine(m_stepper).Start(this);
  }
}

// Each step can destroy the object.
Routine RoutineInfo::StepUntilStopped(Ref<RoutineInfo> info)
{
  while (info && info->m_isRunning) {
    if (info->m_isPaused) {
      co_yield Frames{1};
      continue;
    }
    const Routine routine = info->m_routine;
    routine.Step();
    if (routine.IsDone())
      break;
    co_yield Until{[&routine] { return routine.IsDue(); }};
  }
  if (info)
    info->End();
}

void RoutineInfo::Stop(bool callFinishEvent)
{
  m_isRunning = false;
  m_isPaused = false;
  m_callFinishEvent = callFinishEvent;
}

void RoutineInfo::ExecuteToEnd(bool callFinishEvent)
{
  Stop(callFinishEvent);
  m_isExecutingToEnd = true;
  const Ref<RoutineInfo> self = this;
  const Routine routine = m_routine;
  Routine(routine).Finish();
  if (self && routine.IsDone())  // asked by the routine itself, it ends when that returns
    End();
}

void RoutineInfo::End()
{
  m_isRunning = false;
  m_isExecutingToEnd = false;
  const Ref<RoutineInfo> self = this;
  if (std::exchange(m_callFinishEvent, false))
    onFinished.Raise();
  if (self)
    Dispose();
}

void RoutineInfo::Dispose()
{
  m_routine = {};
  onFinished.Clear();
}

}  // namespace vessa
