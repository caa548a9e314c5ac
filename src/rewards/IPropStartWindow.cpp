#include "rewards/IPropStartWindow.h"

#include "ui/windows/UIManager.h"

namespace vessa {

IPropStartWindow* FindPropStartWindow()
{
  BaseWindow* top = nullptr;
  for (BaseWindow* const window : UIManager::Instance()->GetAllShownWindows()) {
    const UIWindowProperty& property = window->GetWindowProperty();
    const bool isAbove = !top || window->GetMinPanelDepth() > top->GetMinPanelDepth();
    if (isAbove && property.allowBecomeTopWindow && property.windowType < UIWindowType::Top)
      top = window;
  }
  return dynamic_cast<IPropStartWindow*>(top);
}

}  // namespace vessa
