#pragma once

#include "engine/scene/Component.h"
#include "framework/Engine.h"

namespace vessa {

class BaseWindow;
class UIWindowContextData;

// Part of a window that is notified when the window is created, shown, hidden or reset, each time right after
// the window's own hook.
class IWindowListener {
public:
  virtual ~IWindowListener() = default;
  virtual BaseWindow* GetWindow() const = 0;
  virtual void SetWindow(BaseWindow* window) = 0;
  virtual void OnWindowInit() = 0;
  virtual void OnWindowInitEnd() = 0;
  virtual void OnWindowBeforeShow(UIWindowContextData* data) = 0;
  virtual void OnWindowShow(UIWindowContextData* data) = 0;
  virtual void OnWindowAfterShow(UIWindowContextData* data) = 0;
  virtual void OnWindowBeforeHide(UIWindowContextData* data) = 0;
  virtual void OnWindowHide(UIWindowContextData* data) = 0;
  virtual void OnWindowAfterHide(UIWindowContextData* data) = 0;
  virtual void OnWindowReset(UIWindowContextData* data) = 0;
};

// Base class of components that need only some of the notifications.
class WindowListener : public Component, public IWindowListener {
public:
  BaseWindow* GetWindow() const override { return m_window.Get(); }
  void SetWindow(BaseWindow* window) override;
  void OnWindowInit() override {}
  void OnWindowInitEnd() override {}
  void OnWindowBeforeShow(UIWindowContextData*) override {}
  void OnWindowShow(UIWindowContextData*) override {}
  void OnWindowAfterShow(UIWindowContextData*) override {}
  void OnWindowBeforeHide(UIWindowContextData*) override {}
  void OnWindowHide(UIWindowContextData*) override {}
  void OnWindowAfterHide(UIWindowContextData*) override {}
  void OnWindowReset(UIWindowContextData*) override {}

private:
  Ref<BaseWindow> m_window;

  REFLECT_FIELDS(WindowListener)
};

}  // namespace vessa
