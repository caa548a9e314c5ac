#include "framework/tasks/CBaseTaskCtrl.h"

#include "engine/base/Log.h"
#include "engine/base/PostToMain.h"
#include "framework/tasks/CTaskManager.h"
#include "framework/tasks/RoutineRunner.h"
#include "framework/tools/ZephTools.h"

namespace vessa {

void CBaseTaskCtrl::Log(const std::string& message) const
{
  CTaskManager::Log(curTask(), message);
}

bool CBaseTaskCtrl::OnInit()
{
  if (curTask() == CTask::Unknown) {
    engine::Log::Error(
        "----- TaskCtrl -----: You must override the task type(curTask)! before TaskCtrl Running");
    return false;
  }
  m_taskStateInfo.curTask = curTask();
  m_loadStepMachine.onPreChangeToNextState = [this](const IStateNode& left) {
    Log("onPreChangeToNextState: " + FullTypeName(typeid(left)));
  };
  OnAfterInit();
  Log("--- OnInit ---");
  return true;
}

// An exception in AddLoadingSteps() or OnPreLoading() ends the task as failed.
void CBaseTaskCtrl::Start(OnFinish onFinished, OnProgress onProgress)
{
  Prepare();
  m_finished = std::move(onFinished);
  m_processChanged = std::move(onProgress);
  m_taskStateInfo.State = CTaskState::Loading;
  try {
    AddLoadingSteps();
    RecalculateWeight();
    OnPreLoading();
    RoutineRunner::DoRoutine(this, Loading());
  } catch (const std::exception& error) {
    Fail(error.what());
  }
}

void CBaseTaskCtrl::Prepare()
{
  m_taskStateInfo.Reset();
  m_loadStepMachine.Clear();
  // The last step of the previous run may be starting this one, so the old steps are destroyed in the next
  // frame.
  if (!m_loadSteps.empty())
    PostToMain(this, [old = std::exchange(m_loadSteps, {})] {});
}

void CBaseTaskCtrl::AddStep(std::shared_ptr<TaskProcedure> step, int weight)
{
  step->SetParentCtrl(this);
  m_loadSteps.push_back({std::move(step), weight, nullptr});
}

void CBaseTaskCtrl::RecalculateWeight()
{
  if (m_loadSteps.empty())
    return Log("Warning: list_loadSteps.Count == 0");
  float total = 0;
  for (const Step& step : m_loadSteps)
    total += step.weight;
  float start = 0;
  for (Step& step : m_loadSteps) {
    const float end = total > 0 ? start + step.weight / total : start;
    step.listener = std::make_shared<ProcedureLoadingListener>(ProcedureLoadingListener{
        start, end, m_processChanged,
        [this](bool success, const std::string& failedStr) { OnFinished(success, failedStr); }});
    start = end;
  }
}

Routine CBaseTaskCtrl::Loading()
{
  if (m_processChanged)
    m_processChanged(0);
  co_yield Frames{1};
  try {
    RunSteps();
  } catch (const std::exception& error) {
    Fail(error.what());
  }
}

void CBaseTaskCtrl::RunSteps()
{
  if (m_loadSteps.empty())
    return Fail("there are no steps");
  for (const Step& step : m_loadSteps) {
    m_loadStepMachine.SetBlackboardValue(CTaskManager::ListenerKey, step.listener);
    m_loadStepMachine.AddNode(step.procedure);
  }
  m_loadStepMachine.Run(FullTypeName(typeid(*m_loadSteps.front().procedure)));
}

void CBaseTaskCtrl::Fail(const std::string& error)
{
  m_loadStepMachine.Clear();
  OnFinished(false, error);
}

// Reports the result of the task. Later calls are ignored.
void CBaseTaskCtrl::OnFinished(bool success, const std::string& failedStr)
{
  const OnFinish finished = std::exchange(m_finished, nullptr);
  if (!finished)
    return;
  if (m_taskStateInfo.IsAborted() || !success) {
    m_taskStateInfo.failedStr = failedStr;
    m_taskStateInfo.result =
        m_taskStateInfo.IsAborted() ? CTaskEnterResult::FailedWithAbort : CTaskEnterResult::FailedWithError;
  }
  m_taskStateInfo.State = CTaskState::Finished;
  const CTaskStateInfo info = m_taskStateInfo;
  finished(info.result == CTaskEnterResult::Unknown, info);
}

bool CBaseTaskCtrl::Abort()
{
  if (!m_taskStateInfo.IsAborted()) {
    m_taskStateInfo.SetAbort(true);
    OnCallAbort();
  }
  return true;
}

void CBaseTaskCtrl::AbortWith(const std::string& errorStr)
{
  engine::Log::Info("----->Abort : " + ZephTools::GetEnumName(curTask()) + " : " + errorStr);
  m_taskStateInfo.SetAbort(true);
  m_taskStateInfo.failedStr = errorStr;
}

}  // namespace vessa
