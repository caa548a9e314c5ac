#pragma once

#include "engine/base/Event.h"
#include "engine/base/Routine.h"
#include "framework/Engine.h"

namespace vessa {

// A routine that can be paused, or run to its end within one call. Destroying this object stops the routine.
class RoutineInfo : public Tracked {
public:
  explicit RoutineInfo(Routine routine) : m_routine(std::move(routine)) {}

  void Start();
  void Pause() { m_isPaused = true; }
  void Unpause() { m_isPaused = false; }
  // Stops the routine at the end of its current wait. callFinishEvent: whether onFinished is raised then.
  void Stop(bool callFinishEvent);
  void ExecuteToEnd(bool callFinishEvent);
  void Dispose();

  bool IsRunning() const { return m_isRunning && !m_routine.IsDone(); }
  bool IsPaused() const { return m_isPaused; }
  bool IsExecutingToEnd() const { return m_isExecutingToEnd && !m_routine.IsDone(); }

  // Raised when the routine ends, unless it was stopped with callFinishEvent = false. Its listeners are then
  // removed.
  Event<> onFinished;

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
