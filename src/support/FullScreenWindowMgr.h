#pragma once

#include <vector>

#include "framework/Singleton.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// The stack of open pages in the help centre. Only the topmost page is active.
class FullScreenWindowMgr : public Singleton<FullScreenWindowMgr> {
public:
  void AddWindow(BaseWindow& window);  // called after the page's opening animation
  void RemoveWindow(BaseWindow& window);

private:
  void UpdateWindows();

  std::vector<Ref<BaseWindow>> m_windowList;
};

}  // namespace vessa
