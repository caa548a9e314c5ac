#include "ui/Panel_MessageBox.h"

namespace vessa {

void Panel_MessageBox::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Popup2;
}

void Panel_MessageBox::OnInit()
{
  m_orgin_fontSize = m_lb_title->GetSize();
  m_orgin_contentSize = m_lb_content->GetSize();
}

void Panel_MessageBox::OnBeforeShow(UIWindowContextData* showData)
{
  m_CloseType = CloseType::None;
  m_content = {};
  const auto* const content = showData ? showData->Get<MessageBoxContent>("contentData") : nullptr;
  if (!content)
    return;
  m_content = *content;
  ShowButtons();
  ShowTexts();
}

static const std::string& Or(const std::string& key, const std::string& other)
{
  return key.empty() ? other : key;
}

void Panel_MessageBox::ShowButtons()
{
  m_btn1_root->SetActive(m_content.okBtnOnly);
  m_btn2_root->SetActive(!m_content.okBtnOnly);
  m_btn1_ok_text->SetText(Or(m_content.btnOkStrKey, "OK"));
  m_btn2_ok_text->SetText(Or(m_content.btnOkStrKey, "Yes"));
  m_btn2_no_text->SetText(Or(m_content.btnNoStrKey, "No"));
  if (m_closeBtn)
    m_closeBtn->SetActive(m_content.showCloseBtn);
}

static void ShowText(Text& text, const std::string& shown, int size, float usualSize)
{
  text.GetObject().SetActive(!shown.empty());
  text.SetText(shown);
  text.SetSize(size < 1 ? usualSize : float(size));
}

void Panel_MessageBox::ShowTexts()
{
  ShowText(*m_lb_title, m_content.title, m_content.titleFontSize, m_orgin_fontSize);
  ShowText(*m_lb_content, m_content.content, m_content.conentFontSize, m_orgin_contentSize);
  m_lb_content->GetObject().SetWidth(m_content.title.empty() ? 580 : 700);
}

void Panel_MessageBox::CloseSelf(CloseType closeType)
{
  m_CloseType = closeType;
  if (m_content.autoCloseWhenClickButton)
    Hide();
}

void Panel_MessageBox::Choose(CloseType closeType, MessageBoxContent::Callback MessageBoxContent::*callback)
{
  const MessageBoxContent::Callback chosen = m_content.*callback;
  CloseSelf(closeType);
  if (chosen)
    chosen();
}

void Panel_MessageBox::OnClickButton(SceneObject& button)
{
  const Ref<SceneObject> clicked(&button);
  if (clicked == m_btn1_ok || clicked == m_btn2_ok)
    Choose(CloseType::OK, &MessageBoxContent::onOkClick);
  else if (clicked == m_btn2_no)
    Choose(CloseType::No, &MessageBoxContent::onNoClick);
  else if (clicked == m_closeBtn)
    Choose(CloseType::None, &MessageBoxContent::onAndroidOrBackClcik);
}

void Panel_MessageBox::OnClickBgMask()
{
  if (m_content.autoCloseWhenClickBg)
    Choose(CloseType::None, &MessageBoxContent::onAndroidOrBackClcik);
}

void Panel_MessageBox::OnAndroidBackDown()
{
  if (!IsLock())
    Choose(CloseType::None, &MessageBoxContent::onAndroidOrBackClcik);
}

// The callback may open the next box, so this one is done before.
void Panel_MessageBox::OnAfterHide(UIWindowContextData*)
{
  const MessageBoxContent last = std::exchange(m_content, {});
  const CloseType closeType = std::exchange(m_CloseType, CloseType::None);
  const auto& later = closeType == CloseType::OK ? last.onOkClick_later : last.onNoClick_later;
  if (closeType != CloseType::None && later)
    later();
}

}  // namespace vessa
