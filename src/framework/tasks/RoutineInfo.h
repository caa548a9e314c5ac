#pragma once

#include "engine/base/Event.h"
#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// A routine that can be paused, or run to its end at once. It ends with this object.
class RoutineInfo : public Tracked {
public:
  explicit RoutineInfo(Routine routine) : m_routine(std::move(routine)) {}

  void Start();
  void Pause() { m_isPaused = true; }
  void Unpause() { m_isPaused = false; }
  // The wait that the routine is in still passes before onFinished comes.
  void Stop(bool callFinishEvent);
  void ExecuteToEnd(bool callFinishEvent);
  void Dispose();

  bool IsRunning() const { return m_isRunning && !m_routine.IsDone(); }
  bool IsPaused() const { return m_isPaused; }
  bool IsExecutingToEnd() const { return m_isExecutingToEnd && !m_routine.IsDone(); }

  Event<> onFinished;  // its listeners are dropped afterwards

private:
  static Routine StepUntilStopped(Ref<RoutineInfo> info);
  void End();

  Routine m_routine;
  Routine m_stepper;
  bool m_isRunning = false;
  bool m_isPaused = false;
  bool m_isExecutingToEnd = false;
  bool m_callFinishEvent = false;
};

}  // namespace vessa
