#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Ref.h"
#include "framework/tasks/StateMachine.h"

namespace vessa {

class CBaseTaskCtrl;

// A state that can lead on to the next one.
class ProcedureBase : public Tracked, public IStateNode {
public:
  void OnCreate(StateMachine& machine) override;
  void OnEnter() override { Debug("OnEnter"); }
  void OnUpdate() override;
  void OnExit() override { Debug("OnExit"); }
  // False: this was the last one, or the task is to be aborted. The machine has stopped.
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

// The share of the whole progress that one step has, and who hears of it.
struct ProcedureLoadingListener {
  float start = 0;
  float end = 0;
  std::function<void(float)> onProcessChanged;
  std::function<void(bool success, const std::string& failedStr)> onFinished;

  float CalcProcess(float process) const { return start + (end - start) * process; }
};

// A step of a task. It works from OnEnter on, and calls ChangeToNextState once when it is done; the last step
// ends the task with that.
class TaskProcedure : public ProcedureBase {
public:
  void SetParentCtrl(CBaseTaskCtrl* parent) { m_ctrl = parent; }

  void OnCreate(StateMachine& machine) override;
  void OnExit() override;
  bool ChangeToNextState() override;

  // From 0 to 1 for this step, or of the whole task without autoRecalc.
  void SendProcess(float process, bool autoRecalc = true);
  // Ends the task as aborted: now with autoCallNext, otherwise when the step is done. False: it has no task.
  bool Abort(const std::string& errorStr, bool autoCallNext = true);

protected:
  CBaseTaskCtrl* m_ctrl = nullptr;

private:
  std::shared_ptr<ProcedureLoadingListener> m_listener;
};

}  // namespace vessa
