#pragma once

#include "framework/OwedAnswer.h"
#include "ui/texts/LocalizationAgent.h"
#include "ui/windows/DialogWindow.h"
#include "ui/windows/MessageBox.h"

namespace vessa {

// The window that MessageBox shows.
class Panel_MessageBox : public DialogWindow {
public:
  // Sets the callback for a box that closes without an answer of the player, for example because code hides
  // it.
  void SetAnswerAtEnd(OwedAnswer<bool> answer) { m_atEnd = std::move(answer); }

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
  void Choose(const MessageBoxContent::Callback& now, const MessageBoxContent::Callback& later = {});

  Ref<Text> m_lb_title, m_lb_content;
  Ref<SceneObject> m_btn2_root, m_btn2_ok, m_btn2_no;
  Ref<LocalizationAgent> m_btn2_ok_text, m_btn2_no_text;
  Ref<SceneObject> m_btn1_root, m_btn1_ok;
  Ref<LocalizationAgent> m_btn1_ok_text;
  Maybe<SceneObject> m_closeBtn;
  float m_orgin_fontSize = 0, m_orgin_contentSize = 0;

  MessageBoxContent m_content;
  OwedAnswer<bool> m_atEnd;

  REFLECT_FIELDS_FROM(Panel_MessageBox, DialogWindow, m_lb_title, m_lb_content, m_btn2_root, m_btn2_ok,
                      m_btn2_no, m_btn2_ok_text, m_btn2_no_text, m_btn1_root, m_btn1_ok, m_btn1_ok_text,
                      m_closeBtn)
};

}  // namespace vessa
