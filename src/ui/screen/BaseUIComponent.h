#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "framework/Engine.h"

namespace vessa {

// A component with a way in and a way out of its own. Each call ends with onFinish, once.
class IUIComponentAnimation {
public:
  virtual ~IUIComponentAnimation() = default;
  virtual void EnterAnimation(std::function<void()> onFinish) = 0;
  virtual void ExitAnimation(std::function<void()> onFinish) = 0;
};

// A part of a window that shows and hides itself. Its owner calls Init before the first use.
class BaseUIComponent : public Component {
public:
  void Init();
  // With its own animation, if that is wanted and it has one; onFinish is called either way.
  virtual void Show(bool isAnimate = false, std::function<void()> onFinish = {});
  virtual void Hide(bool isAnimate = false, std::function<void()> onFinish = {});
  void SetActive(bool active, bool isAnimate = false);
  void Release() { OnRelease(); }  // also destroys its object

  virtual bool isShown() const { return GetObject().IsActive(); }
  virtual bool isLock() const { return m_isLock; }
  virtual void SetLock(bool isLock) { m_isLock = isLock; }

protected:
  virtual void OnInit() {}
  // Overrides of these call the base.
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

// A part of a window without a life of its own.
class BaseView : public Component {
public:
  void Init() { OnInit(); }

protected:
  virtual void OnInit() {}

  REFLECT_FIELDS(BaseView)
};

}  // namespace vessa
