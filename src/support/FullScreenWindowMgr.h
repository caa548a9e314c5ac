#pragma once

#include <vector>

#include "framework/Singleton.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// The screens of the help centre lie on one another. Only the topmost is active.
class FullScreenWindowMgr : public Singleton<FullScreenWindowMgr> {
public:
  void AddWindow(BaseWindow& window);  // it has come to rest
  void RemoveWindow(BaseWindow& window);

private:
  void UpdateWindows();

  std::vector<Ref<BaseWindow>> m_windowList;
};

}  // namespace vessa
