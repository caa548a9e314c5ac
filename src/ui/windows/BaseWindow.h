#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Canvas.h"
#include "engine/widgets/Image.h"
#include "framework/Engine.h"
#include "ui/screen/UIPoolSet.h"
#include "ui/windows/IWindowAnimation.h"
#include "ui/windows/UIWindowContextData.h"
#include "ui/windows/UIWindowProperty.h"
#include "ui/windows/WindowListener.h"

namespace vessa {

// Base class of all screens, pop-ups and dialogs. It is the component on the top object of the template with
// the same name. UIManager calls the hooks from OnInitProperty() to OnAfterHide() in the order in which they
// are listed.
class BaseWindow : public Component {
public:
  virtual void OnInitProperty(UIWindowProperty& property) = 0;
  virtual void OnInit() {}
  virtual void OnInitEnd() {}
  virtual void OnAddBgMask(SceneObject& bgMask) { (void)bgMask; }
  virtual void OnBeforeShow(UIWindowContextData* showData) { (void)showData; }
  virtual void OnShow(UIWindowContextData* showData) { (void)showData; }
  virtual void OnAfterShow(UIWindowContextData* showData) { (void)showData; }
  virtual void OnBeforeHide(UIWindowContextData* hideData) { (void)hideData; }
  virtual void OnHide(UIWindowContextData* hideData) { (void)hideData; }
  virtual void OnAfterHide(UIWindowContextData* hideData) { (void)hideData; }
  // Called after a click on any button that the window contained in its first frame, unless the window is
  // locked.
  virtual void OnClickButton(SceneObject& button) { (void)button; }
  virtual void OnClickBgMask() {}
  virtual void OnResetWindow(UIWindowContextData* data) { (void)data; }
  virtual void OnInputKeyUpdate() {}
  virtual void OnAndroidBackDown() {}
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDestroyWindow() {}

  void Hide(bool animate = true);
  void Hide(std::function<void()> onComplete);
  // Hides and destroys the window. Without animation, the hide hooks aren't called.
  virtual void Close(bool animate = true);

  // A locked window ignores ShowWindow(), HideWindow(), and clicks on its buttons and its mask. Windows are
  // also locked while they are being shown or hidden.
  void Lock() { m_isLock = true; }
  void UnLock() { m_isLock = false; }
  bool IsLock() const { return m_isLock; }
  bool IsShown() const { return m_isShown; }
  bool HasColliderBg() const { return bool(m_bgMaskObj); }
  Image* GetBgMask() const { return m_bgMaskObj.Get(); }
  Canvas* GetPanelCanvas() const { return m_panelCanvas.Get(); }
  const UIWindowProperty& GetWindowProperty() const { return m_windowProperty; }
  int GetMinPanelDepth() const { return m_minPanelDepth; }
  UIPoolSet& GetPoolSet();  // pools for elements that the window shows again and again

  void MoveTo(SceneObject* target, Vec3 from, Vec3 to, float duration,
              std::function<void()> onComplete = nullptr, const Curve* curve = nullptr);
  void ScaleTo(SceneObject* target, Vec3 from, Vec3 to, float duration,
               std::function<void()> onComplete = nullptr, const Curve* curve = nullptr);
  // Runs the action after a delay in seconds. With dependentSelf, which is the default, the action is
  // cancelled if the window is hidden before; otherwise only if the window is destroyed.
  void DelayDoAction(float delay, std::function<void()> action)
  {
    DelayDoAction(delay, true, std::move(action));
  }
  void DelayDoAction(float delay, bool dependentSelf, std::function<void()> action)
  {
    DelayDoAction(delay, dependentSelf, false, std::move(action));
  }
  void DelayDoAction(float delay, bool dependentSelf, bool waitForEndOfFrame, std::function<void()> action);
  void DelayDoActionNextFrame(std::function<void()> action) { NextFrame(std::move(action)); }

  // Starts a new sequence for the enter or exit animation. UIManager can stop it, for example when it hides
  // all windows.
  Sequence& NewTransition();
  void StopTransition() { m_transition.Kill(); }

  void OnCreated() final { OnAwake(); }
  void OnFirstFrame() final;
  void OnFrame() final { OnUpdate(); }
  void OnLateFrame() final { OnLateUpdate(); }
  void OnDestroyed() final { OnDestroyWindow(); }

private:
  friend class UIManager;
  friend class WindowButton;

  void Init();
  void InitEnd();
  void BeforeShow(UIWindowContextData* showData);
  void Internal_OnShow(UIWindowContextData* showData);
  void AfterShow(UIWindowContextData* showData);
  void BeforeHide(UIWindowContextData* hideData);
  void Internal_OnHide(UIWindowContextData* hideData);
  void AfterHide(UIWindowContextData* hideData);
  void ResetWindow(UIWindowContextData* data);
  void AfterAddBgMask(SceneObject& bgMask);

  template <class... Args>
  void TellListeners(void (IWindowListener::*hook)(Args...), Args... args);

  UIWindowProperty m_windowProperty;
  bool m_isShown = false;
  bool m_isLock = false;
  Ref<Canvas> m_panelCanvas;
  Ref<Image> m_bgMaskObj;
  std::vector<Ref<WindowListener>> m_windowListenerList;
  int m_minPanelDepth = 1;
  std::unique_ptr<UIPoolSet> m_poolSet;
  Sequence m_transition;

  REFLECT_FIELDS(BaseWindow)
};

}  // namespace vessa
