#include "framework/tasks/TaskProcedure.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/tasks/CTaskManager.h"

namespace vessa {

void ProcedureBase::Debug(const std::string& what) const
{
  if (ShowDebug)
    Log::Info("Procedure - " + what + ": " + FullTypeName(typeid(*this)));
}

void ProcedureBase::OnCreate(StateMachine& machine)
{
  Debug("OnCreate");
  m_machine = &machine;
}

void ProcedureBase::OnUpdate()
{
  if (ShowDebug)
    Log::Info(Format("Procedure - OnUpdate: {0} - {1:0.00}", FullTypeName(typeid(*this)), Clock::GameTime()));
}

bool ProcedureBase::ChangeToNextState()
{
  const auto* const ctrl = dynamic_cast<const CBaseTaskCtrl*>(m_machine->owner);
  const bool isAborted = ctrl && ctrl->GetInfo().IsAborted();
  if (!isAborted && m_machine->TryChangeNextState())
    return true;
  m_machine->StopAtEnd(true);
  if (ShowDebug)
    Log::Info("StateMachine Stop!!");
  return false;
}

void TaskProcedure::OnCreate(StateMachine& machine)
{
  ProcedureBase::OnCreate(machine);
  const std::any value = machine.GetBlackboardValue(CTaskManager::ListenerKey);
  if (const auto* const listener = std::any_cast<std::shared_ptr<ProcedureLoadingListener>>(&value))
    m_listener = *listener;
}

void TaskProcedure::OnExit()
{
  ProcedureBase::OnExit();
  if (m_ctrl && m_ctrl->autoCallProcess())
    SendProcess(1);
}

// Continues with the next step. An exception in the next step ends the task as failed. Calls from a step that
// isn't the current one are ignored.
bool TaskProcedure::ChangeToNextState()
{
  if (!m_machine || !m_machine->IsCurrent(*this))
    return false;
  try {
    if (ProcedureBase::ChangeToNextState())
      return true;
  } catch (const std::exception& error) {
    m_ctrl->Fail(error.what());
    return false;
  }
  if (m_listener) {
    const std::string failedStr = m_ctrl->GetInfo().failedStr;
    m_listener->onFinished(failedStr.empty(), failedStr);
  }
  return false;
}

void TaskProcedure::SendProcess(float process, bool autoRecalc)
{
  if (m_listener && m_listener->onProcessChanged)
    m_listener->onProcessChanged(autoRecalc ? m_listener->CalcProcess(process) : process);
}

bool TaskProcedure::Abort(const std::string& errorStr, bool autoCallNext)
{
  if (!m_ctrl)
    return false;
  m_ctrl->AbortWith(errorStr);
  if (autoCallNext)
    ChangeToNextState();
  return true;
}

}  // namespace vessa
