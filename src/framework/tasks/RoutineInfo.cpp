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

// Runs the routine step by step. Takes a Ref, because each step can destroy the RoutineInfo.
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
  // If the routine itself called ExecuteToEnd(), it isn't done yet; StepUntilStopped() then calls End().
  if (self && routine.IsDone())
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
