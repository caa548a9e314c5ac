#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Routine.h"
#include "framework/tasks/CTaskStateInfo.h"
#include "framework/tasks/TaskProcedure.h"

namespace vessa {

// Base class of a task that consists of steps, such as opening an event. Each step has a weight, which is its
// share of the progress. CTaskManager starts it; AddLoadingSteps() adds the steps anew at each start. Each
// start calls onFinish exactly once.
class CBaseTaskCtrl : public Tracked {
public:
  using OnProgress = std::function<void(float)>;
  using OnFinish = std::function<void(bool success, const CTaskStateInfo& info)>;

  CBaseTaskCtrl() : m_loadStepMachine(this) {}

  virtual CTask curTask() const = 0;
  // Whether progress is reported automatically at the end of each step
  virtual bool autoCallProcess() const { return true; }

  const CTaskStateInfo& GetInfo() const { return m_taskStateInfo; }
  // Ends the task after the current step, which is not interrupted.
  bool Abort();

protected:
  virtual void OnAfterInit() {}
  virtual void OnPreCheck() {}
  virtual bool Check() { return true; }
  virtual void AddLoadingSteps() {}
  virtual void OnPreLoading() {}
  virtual void OnCallAbort() {}

  void AddStep(std::shared_ptr<TaskProcedure> step, int weight);
  void Log(const std::string& message) const;

private:
  friend class CTaskManager;
  friend class TaskProcedure;

  struct Step {
    std::shared_ptr<TaskProcedure> procedure;
    int weight;
    std::shared_ptr<ProcedureLoadingListener> listener;
  };

  bool OnInit();
  void Start(OnFinish onFinished, OnProgress onProgress);
  void Prepare();
  void RecalculateWeight();
  Routine Loading();
  void RunSteps();
  void OnFinished(bool success, const std::string& failedStr);
  void Fail(const std::string& error);
  void AbortWith(const std::string& errorStr);

  CTaskStateInfo m_taskStateInfo;
  StateMachine m_loadStepMachine;
  std::vector<Step> m_loadSteps;
  OnProgress m_processChanged;
  OnFinish m_finished;  // empty after the result was reported
};

}  // namespace vessa
