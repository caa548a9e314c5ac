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

struct EnterTomorrowArgs;
struct RefreshNetGlobalConfigArgs;
struct RequestPageChangeArgs;
enum class BottomMainMenuType : std::int32_t;

// Where the player is between pictures: a screen for each tab, side by side, and the tab bar below them.
class GameMainWindow : public BaseWindow, public IWindowAnimation {
public:
  static inline Ref<GameMainWindow> instance;

  // For modules: gives the screen of this class a tab. Its type tells the place.
  template <class T>
  static void RegisterPanel()
  {
    Templates::Register<T>();
    RegisterPanel(std::string(T::className));
  }

  // Its template and those of its screens, to make them ready before it comes.
  static std::vector<std::string> GetTemplates();

  // What the tab bar covers at the lower end of each screen, and that with some air.
  static float GetBottomMenuHeight() { return 180 + UIConst::GetIphoneXDistanceIfNeed(true); }
  static float GetBottomMenuTotalHeight() { return GetBottomMenuHeight() + 50; }

  // What of a screen lies between something at its upper end and the tab bar, as corners in the world.
  static std::optional<std::array<Vec3, 4>> GetFreeArea(const SceneObject& top);

  using Done = std::function<void()>;
  // False: there is no such tab, it shows already, or the slide to another one still goes on. With
  // ignoreTween that one ends at once.
  bool ChangeSelectPanel(GameMainPanelType panelType, Done onTweenFinish = nullptr, bool ignoreTween = false,
                         bool playAnimation = true);
  bool ChangeSelectPanel(int clickIndex, Done onTweenFinish = nullptr, bool ignoreTween = false,
                         bool playAnimation = true);
  // Without a slide.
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
  template <class... Args>
  void RefreshRedPointsAfter(const Args&...)
  {
    RefreshRedPoints();
  }
  template <class Args>
  void OnPlayerChanged(const Args&);
  void OnTopTipChange(float amount);
  void OnEnterTomorrow(const EnterTomorrowArgs& args);
  void FollowSwitches();
  void OnRefreshNetGlobalConfig(const RefreshNetGlobalConfigArgs&) { FollowSwitches(); }
  void OnRequestPageChange(const RequestPageChangeArgs& args);

  Ref<SceneObject> m_panels;  // their parent
  Ref<SceneObject> m_bottomMenuRt;
  Ref<GameMainWindowMenuItem> m_theFirstMenuItem;
  std::vector<Panel> m_sortedPanels;  // in the order of the tabs
  std::vector<Ref<GameMainWindowMenuItem>> m_menuItems;
  int m_curSelectingIndex = 0;
  int m_lastSelecedIndex = 0;
  Sequence m_slide;
  std::optional<WantedBgm> m_music;
  bool m_isMainActive = false;    // it shows, as the pop-ups have heard
  bool m_isGalleryShown = false;  // as the others have heard

  REFLECT_FIELDS_FROM(GameMainWindow, BaseWindow, m_panels, m_bottomMenuRt, m_theFirstMenuItem)
};

}  // namespace vessa
