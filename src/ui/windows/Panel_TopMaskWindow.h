#pragma once

#include "ui/windows/BaseWindow.h"

namespace vessa {

// Takes all touches, and the back key, as long as somebody has a reason for it. Each opening needs its
// closing; one with an owner also ends with that.
class Panel_TopMaskWindow : public BaseWindow {
public:
  static void OpenTopMask(const Tracked* owner, bool showLoading = false);
  static void CloseTopMask(const Tracked* owner);
  static void OpenTopMask(bool showLoading = false);
  static void CloseTopMask();

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnUpdate() override;

private:
  Maybe<SceneObject> m_loading;

  REFLECT_FIELDS_FROM(Panel_TopMaskWindow, BaseWindow, m_loading)
};

// The same as long as one lives. A member of a window that is only hidden ends in its OnBeforeHide.
class TopMask : public Tracked {
public:
  explicit TopMask(bool showLoading = false) { Panel_TopMaskWindow::OpenTopMask(this, showLoading); }
  ~TopMask() { Panel_TopMaskWindow::CloseTopMask(this); }
};

}  // namespace vessa
