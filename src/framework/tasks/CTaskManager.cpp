#include "framework/tasks/CTaskManager.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "framework/OwnedCallback.h"
#include "framework/tools/ZephTools.h"

namespace vessa {

void CTaskManager::Log(CTask task, const std::string& message)
{
  if (DebugModel)
    engine::Log::Info(Format("-----> CTaskManager: {0} {1}", ZephTools::GetEnumName(task), message));
}

void CTaskManager::AddTaskCtrl(std::unique_ptr<CBaseTaskCtrl> ctrl)
{
  if (!ctrl || !ctrl->OnInit())
    return;
  auto& place = m_taskCtrls[ctrl->curTask()];
  if (place) {
    engine::Log::Error(Format("----- TaskCtrl -----: TaskCtrl [{0}] already exists!",
                              ZephTools::GetEnumName(ctrl->curTask())));
    return;
  }
  place = std::move(ctrl);
}

CBaseTaskCtrl* CTaskManager::Find(CTask task) const
{
  const auto found = m_taskCtrls.find(task);
  return found == m_taskCtrls.end() ? nullptr : found->second.get();
}

CTaskStateInfo CTaskManager::GetTaskInfo(CTask task) const
{
  const CBaseTaskCtrl* const ctrl = Find(task);
  return ctrl ? ctrl->GetInfo() : CTaskStateInfo();
}

CTaskStateInfo CTaskManager::StartTask(const Tracked* owner, CTask task, CBaseTaskCtrl::OnFinish onFinished,
                                       CBaseTaskCtrl::OnProgress onProgress)
{
  owner = owner ? owner : this;
  onFinished = OwnedBy(owner, std::move(onFinished));
  onProgress = OwnedBy(owner, std::move(onProgress));
  CTaskStateInfo info = GetTaskInfo(task);
  const auto refuse = [&](CTaskEnterResult reason) {
    info.SetFinished(reason, false);
    onProgress(1);
    onFinished(false, info);
    return info;
  };

  CBaseTaskCtrl* const ctrl = Find(task);
  if (!ctrl)
    return refuse(CTaskEnterResult::FailedWithNullInfo);
  CTaskState& state = ctrl->m_taskStateInfo.State;
  if (state != CTaskState::None && state != CTaskState::Finished) {
    Log(task, "FailedWithErrorState:" + ZephTools::GetEnumName(state));
    return refuse(CTaskEnterResult::FailedWithErrorState);
  }
  state = CTaskState::Check;
  bool isAllowed = false;
  try {
    ctrl->OnPreCheck();
    isAllowed = ctrl->Check();
  } catch (const std::exception& error) {
    Log(task, std::string("the check has failed: ") + error.what());
  }
  if (!isAllowed) {
    state = CTaskState::None;
    return refuse(CTaskEnterResult::FailedWithCheck);
  }
  ctrl->Start(std::move(onFinished), [ctrl, onProgress](float progress) {
    onProgress(progress);
    ctrl->m_taskStateInfo.Progress = progress;
  });
  return info;
}

bool CTaskManager::Abort(CTask task)
{
  CBaseTaskCtrl* const ctrl = Find(task);
  if (!ctrl) {
    Log(task, "Abort Failed Because CtrlNull");
    return false;
  }
  if (const CTaskState state = ctrl->GetInfo().State; state != CTaskState::Loading) {
    Log(task, "Abort Failed Because StateError: " + ZephTools::GetEnumName(state));
    return false;
  }
  return ctrl->Abort();
}

}  // namespace vessa
