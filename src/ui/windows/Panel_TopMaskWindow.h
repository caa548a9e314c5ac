#pragma once

#include "ui/windows/BaseWindow.h"

namespace vessa {

// Window that blocks all touches and the back key. Each OpenTopMask() needs a CloseTopMask(). If it was
// opened with an owner, it also closes when the owner is destroyed.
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

// Blocks all touches as long as this object exists. A window that has a TopMask as a member must reset it in
// OnBeforeHide, because hidden windows aren't destroyed.
class TopMask : public Tracked {
public:
  explicit TopMask(bool showLoading = false) { Panel_TopMaskWindow::OpenTopMask(this, showLoading); }
  ~TopMask() { Panel_TopMaskWindow::CloseTopMask(this); }
};

}  // namespace vessa
