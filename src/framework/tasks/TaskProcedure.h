#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Ref.h"
#include "framework/tasks/StateMachine.h"

namespace vessa {

class CBaseTaskCtrl;

// A state that can continue with the next one in its StateMachine.
class ProcedureBase : public Tracked, public IStateNode {
public:
  void OnCreate(StateMachine& machine) override;
  void OnEnter() override { Debug("OnEnter"); }
  void OnUpdate() override;
  void OnExit() override { Debug("OnExit"); }
  // Returns false and stops the machine if this was the last state or the task was aborted.
  virtual bool ChangeToNextState();
  template <class T>
  void ChangeState()
  {
    m_machine->ChangeState<T>();
  }

  bool ShowDebug = false;

protected:
  void Debug(const std::string& what) const;

  StateMachine* m_machine = nullptr;
};

// Converts the progress of one step into the progress of the whole task, and holds the callbacks to report
// it.
struct ProcedureLoadingListener {
  float start = 0;
  float end = 0;
  std::function<void(float)> onProcessChanged;
  std::function<void(bool success, const std::string& failedStr)> onFinished;

  float CalcProcess(float process) const { return start + (end - start) * process; }
};

// Base class of the steps of a task. A step starts its work in OnEnter() and calls ChangeToNextState() once
// when the work is done. In the last step this call ends the task.
class TaskProcedure : public ProcedureBase {
public:
  void SetParentCtrl(CBaseTaskCtrl* parent) { m_ctrl = parent; }

  void OnCreate(StateMachine& machine) override;
  void OnExit() override;
  bool ChangeToNextState() override;

  // Reports progress from 0 to 1. The value is the progress of this step, or that of the whole task if
  // autoRecalc is false.
  void SendProcess(float process, bool autoRecalc = true);
  // Marks the task as aborted. It ends now if autoCallNext is true, otherwise when this step is done. Returns
  // false if the step belongs to no task.
  bool Abort(const std::string& errorStr, bool autoCallNext = true);

protected:
  CBaseTaskCtrl* m_ctrl = nullptr;

private:
  std::shared_ptr<ProcedureLoadingListener> m_listener;
};

}  // namespace vessa
