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

// Owns every window: makes it from the template of its name at its first showing, gives it its layer, draw
// order and background mask, and runs its hooks. There is at most one window of each class.
class UIManager : public SceneSingleton<UIManager> {
public:
  // Modules name their windows, so that templates and lower folders can speak of them.
  template <class T>
  static void RegisterWindow();
  static void RegisterWindow(const ComponentClass& type);
  static bool IsRegistered(std::string_view className);
  static std::vector<std::string> GetRegisteredWindows();

  // One that shows already stays as it is, also its data. One that still leaves ends that first, with all its
  // hooks.
  template <class T>
  T* ShowWindow(UIContext showData = nullptr, bool animate = true,
                std::function<void()> onComplete = nullptr);
  BaseWindow* ShowWindow(const std::string& className, UIContext showData = nullptr, bool animate = true,
                         std::function<void()> onComplete = nullptr);
  template <class T>
  void ShowWindowDelay(float delay, UIContext showData = nullptr);
  // For a touch, and the one way to open a window that takes a moment: unpacks its pictures (and more that it
  // shows) beside the main thread, then calls "show", unless the player has gone on meanwhile.
  template <class T>
  void PrepareWindow(std::function<void()> show, std::vector<std::string> pictures = {});
  void PrepareWindow(const std::string& className, std::function<void()> show,
                     std::vector<std::string> pictures = {});

  // For those who load for themselves: whether a window that is on top now came after that many showings.
  int CountShowings() const { return m_showings; }
  bool IsCoveredSince(int showings);

  // Without animation it has gone when the call returns, also if it was on its way out. While it opens it
  // can't be hidden.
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
  // At once, and without raising onWindowHideImmediate.
  void HideAllWindow(bool includeFixed = false);

  template <class T>
  void DestroyWindow();
  void DestroyWindow(const std::string& className);
  void DestroyWindow(BaseWindow& window);
  void DestroyAllWindow();
  // Those that were hidden before the last 20 came, with their textures. They are made anew when they are
  // needed.
  void DestroyForgottenWindows();
  // Those whose templates come from this package.
  void DestroyWindowsOf(const std::string& packageName);
  bool IsInViewOf(const std::string& packageName) const;  // one of them, also while it leaves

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
  BaseWindow* GetCurrentTopWindow();  // the one that hears the back key; null: none
  // Nothing lies above it, and it isn't just coming or going.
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
    Preparing,  // inside its own hooks, before the transition
    Entering,
    Shown,
    Leaving
  };
  struct Entry {
    Ref<BaseWindow> window;
    State state = State::Hidden;
    int request = 0;             // grows with each showing and hiding; ends of older transitions are late
    bool hideAfterShow = false;  // it asked for that while it was preparing
    std::function<void()> finishLeaving;  // what the end of its way out does
    int showing = 0;  // the order in which they came; of a hidden one, the last before it left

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
