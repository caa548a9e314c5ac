#include "support/FullScreenWindowMgr.h"

#include <algorithm>

namespace vessa {

void FullScreenWindowMgr::AddWindow(BaseWindow& window)
{
  m_windowList.push_back(&window);
  UpdateWindows();
}

void FullScreenWindowMgr::RemoveWindow(BaseWindow& window)
{
  if (const auto place = std::ranges::find(m_windowList, &window); place != m_windowList.end())
    m_windowList.erase(place);
  UpdateWindows();
}

void FullScreenWindowMgr::UpdateWindows()
{
  std::erase_if(m_windowList, [](const Ref<BaseWindow>& window) { return !window; });
  for (const Ref<BaseWindow>& window : m_windowList)
    window->GetObject().SetActive(window == m_windowList.back());
}

}  // namespace vessa
