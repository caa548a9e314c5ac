#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/SceneSingleton.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

class UICamera;

using UIContext = std::shared_ptr<UIWindowContextData>;

// Owns all windows. It creates a window from the template of the same name when the window is first shown,
// gives it a layer, a draw order and a background mask, and calls its hooks. There is at most one window of
// each class.
class UIManager : public SceneSingleton<UIManager> {
public:
  // Registers a window class, so that templates and code in lower folders can refer to it by name.
  template <class T>
  static void RegisterWindow();
  static void RegisterWindow(const ComponentClass& type);
  static bool IsRegistered(std::string_view className);
  static std::vector<std::string> GetRegisteredWindows();

  // Shows a window. If it is visible already, nothing changes, not even its data. If it is just being hidden,
  // that is completed first, with all hooks.
  template <class T>
  T* ShowWindow(UIContext showData = nullptr, bool animate = true,
                std::function<void()> onComplete = nullptr);
  BaseWindow* ShowWindow(const std::string& className, UIContext showData = nullptr, bool animate = true,
                         std::function<void()> onComplete = nullptr);
  template <class T>
  void ShowWindowDelay(float delay, UIContext showData = nullptr);
  // Opens a window in answer to a touch without blocking the game: loads the window's pictures and the given
  // ones in the background, then calls "show". "show" isn't called if another window has opened during the
  // loading and is on top.
  template <class T>
  void PrepareWindow(std::function<void()> show, std::vector<std::string> pictures = {});
  void PrepareWindow(const std::string& className, std::function<void()> show,
                     std::vector<std::string> pictures = {});

  // For callers that load pictures themselves: IsCoveredSince() returns true if the present top window was
  // opened after CountShowings() had returned this value.
  int CountShowings() const { return m_showings; }
  bool IsCoveredSince(int showings);

  // Hides a window. Without animation it is hidden when the function returns, even if an animated hide was
  // still running. A locked window stays open; windows are also locked during their enter animation.
  template <class T>
  void HideWindow(bool animate = true, UIContext hideData = nullptr,
                  std::function<void()> onComplete = nullptr);
  void HideWindow(const std::string& className, bool animate = true, UIContext hideData = nullptr,
                  std::function<void()> onComplete = nullptr);
  void HideWindow(BaseWindow& window, bool animate = true, UIContext hideData = nullptr,
                  std::function<void()> onComplete = nullptr);
  template <class T>
  void HideWindowAndDestroy();
  void HideWindowAndDestroy(const std::string& className);
  // Hides all windows without their exit animations. Windows of the type Fixed stay unless includeFixed is
  // true. Doesn't raise onWindowHideImmediate.
  void HideAllWindow(bool includeFixed = false);

  template <class T>
  void DestroyWindow();
  void DestroyWindow(const std::string& className);
  void DestroyWindow(BaseWindow& window);
  void DestroyAllWindow();
  // Destroys windows that have stayed hidden while windows were opened 20 times, to free their textures. They
  // are created again when needed. Windows with the property dontDestroy are kept.
  void DestroyForgottenWindows();
  // Destroys all windows whose templates come from this package.
  void DestroyWindowsOf(const std::string& packageName);
  // Whether a window of this package is visible, even if it is just being hidden.
  bool IsInViewOf(const std::string& packageName) const;

  template <class T>
  T* GetWindow(bool autoCreateIfNotExist = false, bool autoShowIfNotShown = false);
  BaseWindow* GetWindow(const std::string& className) const;
  template <class T>
  bool IsWindowShown() const;
  bool IsWindowShown(const std::string& className) const;
  template <class T>
  T* PreLoadWindow();
  BaseWindow* PreLoadWindow(const std::string& className);
  template <class T>
  void ResetWindow(UIContext data = nullptr);
  void ResetWindow(const std::string& className, UIContext data = nullptr);

  std::vector<BaseWindow*> GetAllShownWindows() const;
  BaseWindow* GetCurrentTopWindow();  // returns the window that receives the back key; null: none
  // Whether the window is on top and isn't locked. Windows are locked while they are being shown or hidden.
  bool IsAtRestOnTop(std::string_view className);

  Vec2 GetCanvasActiveSize() const;
  Vec2 GetCanvasDesignResolution() const { return {1080, 1920}; }
  Vec2 GetScreenSize() const { return m_screenSize; }
  Rect GetScreenSaveArea() const { return m_screenSaveArea; }
  SceneObject* GetRoot() const { return m_uiRoot.Get(); }
  Canvas* GetRootCanvas() const { return m_uiRootCanvas.Get(); }
  UICamera* GetUICamera() const { return m_uiCamera.Get(); }
  SceneObject* GetTargetWindowRoot(UIWindowType type);

  Event<BaseWindow*> onWindowShowImmediate;
  Event<BaseWindow*> onWindowHideImmediate;
  Event<BaseWindow*> onWindowDestroyImmediate;
  Event<> TopWindowChanged;

  void OnInit() override;
  void OnFrame() override;

private:
  enum class State : std::int32_t {
    Hidden,
    Preparing,  // the window's own hooks run, before its enter animation
    Entering,
    Shown,
    Leaving
  };
  struct Entry {
    Ref<BaseWindow> window;
    State state = State::Hidden;
    // Number of the latest request to show or hide the window. Ends of older animations are ignored.
    int request = 0;
    bool hideAfterShow = false;  // whether a hook has asked to hide the window while it was Preparing
    // Completes the hiding when the exit animation is cut short; null if the window isn't being hidden.
    std::function<void()> finishLeaving;
    // value of m_showings when the window was last shown, or for a hidden window when it was hidden
    int showing = 0;

    bool IsShown() const { return window && (state == State::Entering || state == State::Shown); }
  };

  Entry* Find(const std::string& className);
  Entry* Create(const std::string& className);
  void AdjustWindowDepth(BaseWindow& window);
  void AddColliderBgForWindow(BaseWindow& window);
  bool IsCurrent(const std::string& className, int request);
  void FinishShow(const std::string& className, int request, UIContext showData,
                  std::function<void()> onComplete);
  void FinishHide(const std::string& className, int request, UIContext hideData,
                  std::function<void()> onComplete);
  void CutLeavingShort(const std::string& className);
  std::vector<std::string> GetNames(bool (*fits)(const Entry&)) const;
  void MarkTopWindowChanged();
  void OnAndroidBackKey();

  std::map<std::string, Entry> m_allWindowsDic;
  std::map<UIWindowType, Ref<SceneObject>> m_windowRootDic;
  Ref<SceneObject> m_uiRoot;
  Ref<Canvas> m_uiRootCanvas;
  Maybe<UICamera> m_uiCamera;
  Vec2 m_screenSize;
  Rect m_screenSaveArea;
  bool m_topWindowIsKnown = false;
  Ref<BaseWindow> m_topWindowCache;
  int m_showings = 0;

  REFLECT_FIELDS(UIManager)
};

template <class T>
void UIManager::RegisterWindow()
{
  RegisterWindow(ClassOf<T>());
}

template <class T>
T* UIManager::ShowWindow(UIContext showData, bool animate, std::function<void()> onComplete)
{
  RegisterWindow<T>();
  return static_cast<T*>(
      ShowWindow(std::string(T::className), std::move(showData), animate, std::move(onComplete)));
}

template <class T>
void UIManager::ShowWindowDelay(float delay, UIContext showData)
{
  After(std::max(delay, 0.0f), [this, showData] { ShowWindow<T>(showData); });
}

template <class T>
void UIManager::PrepareWindow(std::function<void()> show, std::vector<std::string> pictures)
{
  PrepareWindow(std::string(T::className), std::move(show), std::move(pictures));
}

template <class T>
void UIManager::HideWindow(bool animate, UIContext hideData, std::function<void()> onComplete)
{
  HideWindow(std::string(T::className), animate, std::move(hideData), std::move(onComplete));
}

template <class T>
void UIManager::HideWindowAndDestroy()
{
  HideWindowAndDestroy(std::string(T::className));
}

template <class T>
void UIManager::DestroyWindow()
{
  DestroyWindow(std::string(T::className));
}

template <class T>
T* UIManager::GetWindow(bool autoCreateIfNotExist, bool autoShowIfNotShown)
{
  BaseWindow* const window = GetWindow(std::string(T::className));
  const bool shows = window ? autoShowIfNotShown && !IsWindowShown<T>() : autoCreateIfNotExist;
  return shows ? ShowWindow<T>() : static_cast<T*>(window);
}

template <class T>
bool UIManager::IsWindowShown() const
{
  return IsWindowShown(std::string(T::className));
}

template <class T>
T* UIManager::PreLoadWindow()
{
  RegisterWindow<T>();
  return static_cast<T*>(PreLoadWindow(std::string(T::className)));
}

template <class T>
void UIManager::ResetWindow(UIContext data)
{
  ResetWindow(std::string(T::className), std::move(data));
}

}  // namespace vessa
