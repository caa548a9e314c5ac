#pragma once

#include <map>
#include <memory>

#include "framework/SceneSingleton.h"
#include "framework/tasks/CBaseTaskCtrl.h"

namespace vessa {

// Starts tasks that consist of several steps. Each kind of task can run only once at a time.
class CTaskManager : public SceneSingleton<CTaskManager> {
public:
  static constexpr const char* ListenerKey = "LoadingListener";
  static inline bool DebugModel = true;
  static void Log(CTask task, const std::string& message);

  void AddTaskCtrl(std::unique_ptr<CBaseTaskCtrl> ctrl);
  // Calls onFinished exactly once, unless the owner is destroyed before. The owner may be null. If the start
  // is refused, onFinished is called before StartTask() returns.
  CTaskStateInfo StartTask(const Tracked* owner, CTask task, CBaseTaskCtrl::OnFinish onFinished,
                           CBaseTaskCtrl::OnProgress onProgress = {});
  bool Abort(CTask task);
  CTaskStateInfo GetTaskInfo(CTask task) const;

protected:
  void OnInit() override {}

private:
  CBaseTaskCtrl* Find(CTask task) const;

  std::map<CTask, std::unique_ptr<CBaseTaskCtrl>> m_taskCtrls;
};

}  // namespace vessa
