#pragma once

#include <cstdint>

namespace vessa {

enum class GameMainPanelType : std::int32_t;

// The screen behind a tab of the main window. The component is on the top object of the template that has its
// name. Modules register it with GameMainWindow::RegisterPanel().
class IGameMainPanel {
public:
  virtual ~IGameMainPanel() = default;

  virtual void PanelInit() {}
  virtual void SetToTop() {}  // called if the tab is clicked while its screen is visible
  virtual void OnPanelInitEnd() {}
  virtual void PrepareToShow() {}  // called only for the first tab, one frame before the game becomes visible
  // Called before and after the slide to this tab or away from it, and before and after the main window is
  // shown or hidden. If the tab changes without a slide, only the two Before functions are called.
  virtual void OnBeforeShow() {}
  virtual void OnAfterShow() {}
  virtual void OnBeforeHide() {}
  virtual void OnAfterHide() {}
  virtual void OnPanelDestory() {}
  virtual void RefreshOnClearCache() {}
  virtual GameMainPanelType GetGameMainPanelType() const = 0;
};

}  // namespace vessa
