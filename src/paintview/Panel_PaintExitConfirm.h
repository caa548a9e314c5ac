#pragma once

#include <functional>

#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"

namespace vessa {

// Asks whether the player wants to leave the picture.
class Panel_PaintExitConfirm : public DialogWindow {
public:
  using Answer = std::function<void(bool leaves)>;

  static void ShowView(Answer action);
  static void HideView();  // closes the dialog without calling the callback

  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override;
  void OnAndroidBackDown() override;

private:
  void Choose(bool leaves);

  Ref<SceneObject> m_btn_no;  // leaves the picture; all other buttons only close the dialog
  Ref<LocalizationAgent> m_description;
  Answer m_action;

  REFLECT_FIELDS_FROM(Panel_PaintExitConfirm, DialogWindow, m_btn_no, m_description)
};

}  // namespace vessa
