#pragma once

#include "ui/buttons/ScaleButton.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// A menu beside the button with three dots: restart or delete the picture. Any other touch closes it.
class Panel_MoreBtnTipView : public BaseWindow, public IWindowAnimation {
public:
  using Action = std::function<void()>;
  // A button without an action is hidden. If both actions are empty, the menu doesn't open.
  static void ShowView(const SceneObject& place, Action replay, Action remove);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override { OnAndroidBackDown(); }
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  Ref<SceneObject> m_panel;
  Ref<ScaleButton> m_replay, m_delete;
  Action m_onReplay, m_onDelete;

  REFLECT_FIELDS_FROM(Panel_MoreBtnTipView, BaseWindow, m_panel, m_replay, m_delete)
};

}  // namespace vessa
