#pragma once

#include "ui/buttons/ScaleButton.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

// What is done less often with a picture, beside the button with the three dots. Any other touch closes it.
class Panel_MoreBtnTipView : public BaseWindow, public IWindowAnimation {
public:
  using Action = std::function<void()>;
  // Without an action its button is missing; without both nothing opens.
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
