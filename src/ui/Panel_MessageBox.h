#pragma once

#include "ui/DialogWindow.h"
#include "ui/LocalizationAgent.h"
#include "ui/MessageBox.h"

namespace vessa {

// The window behind MessageBox.
class Panel_MessageBox : public DialogWindow {
public:
  enum class CloseType : std::int32_t { None, OK, No };

  void CloseSelf(CloseType closeType);

  void OnInitProperty(UIWindowProperty& property) override;
  void OnInit() override;
  void OnBeforeShow(UIWindowContextData* showData) override;
  void OnAfterHide(UIWindowContextData* hideData) override;
  void OnClickButton(SceneObject& button) override;
  void OnClickBgMask() override;
  void OnAndroidBackDown() override;

private:
  void ShowTexts();
  void ShowButtons();
  void Choose(CloseType closeType, MessageBoxContent::Callback MessageBoxContent::*callback);

  Ref<Text> m_lb_title, m_lb_content;
  Ref<SceneObject> m_btn2_root, m_btn2_ok, m_btn2_no;
  Ref<LocalizationAgent> m_btn2_ok_text, m_btn2_no_text;
  Ref<SceneObject> m_btn1_root, m_btn1_ok;
  Ref<LocalizationAgent> m_btn1_ok_text;
  Maybe<SceneObject> m_closeBtn;
  float m_orgin_fontSize = 0, m_orgin_contentSize = 0;

  MessageBoxContent m_content;
  CloseType m_CloseType{};

  REFLECT_FIELDS_FROM(Panel_MessageBox, DialogWindow, m_lb_title, m_lb_content, m_btn2_root, m_btn2_ok,
                      m_btn2_no, m_btn2_ok_text, m_btn2_no_text, m_btn1_root, m_btn1_ok, m_btn1_ok_text,
                      m_closeBtn)
};

}  // namespace vessa
