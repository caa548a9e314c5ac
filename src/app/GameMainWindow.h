#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/GameMainWindowMenuItem.h"
#include "app/IGameMainPanel.h"
#include "engine/scene/Templates.h"
#include "framework/events/Screens.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/screen/UIConst.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

struct RequestPageChangeArgs;
enum class BottomMainMenuType : std::int32_t;

// The main window, which the player sees between paintings. It has a tab bar at the bottom and a screen for
// each tab.
class GameMainWindow : public BaseWindow, public IWindowAnimation {
public:
  static inline Ref<GameMainWindow> instance;

  // Adds a tab with a screen of this class. Called by modules. The screen's type determines the position of
  // the tab.
  template <class T>
  static void RegisterPanel()
  {
    Templates::Register<T>();
    RegisterPanel(std::string(T::className));
  }

  // Returns the templates of the window and of its screens, so that they can be loaded in advance.
  static std::vector<std::string> GetTemplates();

  // Height in canvas units that the tab bar covers at the bottom of each screen. The total height includes a
  // margin.
  static float GetBottomMenuHeight() { return 180 + UIConst::GetIphoneXDistanceIfNeed(true); }
  static float GetBottomMenuTotalHeight() { return GetBottomMenuHeight() + 50; }

  // Returns the area between "top" (an object at the upper edge of a screen) and the tab bar, as corners in
  // world coordinates. Returns nothing if the main window doesn't exist.
  static std::optional<std::array<Vec3, 4>> GetFreeArea(const SceneObject& top);

  using Done = std::function<void()>;
  // Selects a tab. Returns false if there is no such tab, or if the slide to another tab is still running. If
  // ignoreTween is true or playAnimation is false, that slide is ended at once instead. If the tab is already
  // selected, the version with panelType calls onTweenFinish and returns true, while the version with
  // clickIndex scrolls the screen to its top and returns false.
  bool ChangeSelectPanel(GameMainPanelType panelType, Done onTweenFinish = nullptr, bool ignoreTween = false,
                         bool playAnimation = true);
  bool ChangeSelectPanel(int clickIndex, Done onTweenFinish = nullptr, bool ignoreTween = false,
                         bool playAnimation = true);
  // Selects a tab without the slide animation. Returns false if there is no such tab.
  bool ShowPanelAtOnce(GameMainPanelType panelType)
  {
    return ChangeSelectPanel(panelType, nullptr, false, false);
  }
  void PrepareToShow();
  GameMainPanelType GetCurSelectingPanelType() const { return GetPanelType(m_curSelectingIndex); }
  GameMainPanelType GetPanelType(int index) const;
  static BottomMainMenuType GetBottomMainMenuType(GameMainPanelType panelType);
  bool IsTweeningPanel() const { return m_slide.IsActive(); }
  void OnClickMenuItem(int index);

  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnInitEnd() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnBeforeHide(UIWindowContextData* hideData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnAndroidBackDown() override;
  void OnDestroyWindow() override;

private:
  struct Panel {
    Ref<SceneObject> root;
    IGameMainPanel* screen = nullptr;
  };

  static void RegisterPanel(const std::string& className);
  void MakePanels();
  void MakeMenuItems();
  void SwitchPanel(const Panel& last, const Panel& current);
  void TweenPanel(const Panel& last, const Panel& current, Done onTweenFinish);
  void OnTweenPanelFinish();
  void SetMainActive(bool isActive);
  void TellGalleryShown(bool isSliding);

  void RefreshRedPoints();
  void OnPlayerChanged();
  void OnTopTipChange(float amount);
  void OnEnterTomorrow();
  void FollowSwitches();
  void OnRequestPageChange(const RequestPageChangeArgs& args);

  Ref<SceneObject> m_panels;  // parent of all screens
  Ref<SceneObject> m_bottomMenuRt;
  Ref<GameMainWindowMenuItem> m_theFirstMenuItem;
  std::vector<Panel> m_sortedPanels;  // screens in the order of their tabs
  std::vector<Ref<GameMainWindowMenuItem>> m_menuItems;
  int m_curSelectingIndex = 0;
  int m_lastSelecedIndex = 0;
  Sequence m_slide;
  std::optional<WantedBgm> m_music;
  bool m_isMainActive = false;  // whether the window is visible, as last reported to CheckToShowPopWindowCtrl
  bool m_isGalleryShown = false;  // last value that was raised with UIBridge::onGalleryShown

  REFLECT_FIELDS_FROM(GameMainWindow, BaseWindow, m_panels, m_bottomMenuRt, m_theFirstMenuItem)
};

}  // namespace vessa
