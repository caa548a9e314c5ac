#pragma once

#include <functional>

#include "ui/BaseWindow.h"

namespace vessa {

// Asks whether the player wants to leave the picture.
class Panel_PaintExitConfirm : public BaseWindow, public IWindowAnimation {
public:
  using Answer = std::function<void(bool leaves)>;

  static void ShowView(Answer action);
  static void HideView();  // without an answer

  void OnInitProperty(UIWindowProperty& property) override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override;
  void OnAndroidBackDown() override;
  void EnterAnimation(UIWindowContextData* showData, std::function<void()> onComplete) override;
  void ExitAnimation(UIWindowContextData* hideData, std::function<void()> onComplete) override;

private:
  void Choose(bool leaves);

  Ref<SceneObject> m_btn_no;  // leaves; all others stay
  Answer m_action;

  REFLECT_FIELDS_FROM(Panel_PaintExitConfirm, BaseWindow, m_btn_no)
};

}  // namespace vessa
