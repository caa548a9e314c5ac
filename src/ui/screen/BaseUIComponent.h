#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// Component with its own animations for showing and hiding. Each function calls onFinish once at its end.
class IUIComponentAnimation {
public:
  virtual ~IUIComponentAnimation() = default;
  virtual void EnterAnimation(std::function<void()> onFinish) = 0;
  virtual void ExitAnimation(std::function<void()> onFinish) = 0;
};

// Part of a window that can be shown and hidden by itself. Its owner calls Init() before the first use.
class BaseUIComponent : public Component {
public:
  void Init();
  // Shows the component. isAnimate uses the animation of IUIComponentAnimation, if the component has one.
  // onFinish is called at the end, with or without an animation.
  virtual void Show(bool isAnimate = false, std::function<void()> onFinish = {});
  virtual void Hide(bool isAnimate = false, std::function<void()> onFinish = {});
  void SetActive(bool active, bool isAnimate = false);
  void Release() { OnRelease(); }  // destroys the component's object

  virtual bool isShown() const { return GetObject().IsActive(); }
  virtual bool isLock() const { return m_isLock; }
  virtual void SetLock(bool isLock) { m_isLock = isLock; }

protected:
  virtual void OnInit() {}
  // Overrides of the next five functions must call the base function.
  virtual void OnBeforeShow() { SetLock(true); }
  virtual void OnAfterShow() { SetLock(false); }
  virtual void OnBeforeHide() { SetLock(true); }
  virtual void OnAfterHide() { SetLock(false); }
  virtual void OnRelease() { GetObject().Destroy(); }

private:
  bool m_isInit = false;
  bool m_isLock = false;

  REFLECT_FIELDS(BaseUIComponent)
};

// Part of a window that is always shown together with the window.
class BaseView : public Component {
public:
  void Init() { OnInit(); }

protected:
  virtual void OnInit() {}

  REFLECT_FIELDS(BaseView)
};

}  // namespace vessa
