#pragma once

#include <cstdint>

namespace vessa {

enum class GameMainPanelType : std::int32_t;

// The screen behind a tab of the main window: the component on the top object of the template of its name.
// Its module hands it in with GameMainWindow::RegisterPanel.
class IGameMainPanel {
public:
  virtual ~IGameMainPanel() = default;

  virtual void PanelInit() {}
  virtual void SetToTop() {}  // its tab was touched while it shows
  virtual void OnPanelInitEnd() {}
  virtual void PrepareToShow() {}  // only for the first tab, in the frame before the game shows
  // Around the slide to this tab and away from it, and around the showing and hiding of the whole window.
  virtual void OnBeforeShow() {}
  virtual void OnAfterShow() {}
  virtual void OnBeforeHide() {}
  virtual void OnAfterHide() {}
  virtual void OnPanelDestory() {}
  virtual void RefreshOnClearCache() {}
  virtual GameMainPanelType GetGameMainPanelType() const = 0;
};

}  // namespace vessa
