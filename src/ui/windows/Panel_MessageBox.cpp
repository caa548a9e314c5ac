#include "ui/windows/Panel_MessageBox.h"

#include "ui/windows/UIManager.h"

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
  m_content = {};
  const auto* const content = OpenedWith<MessageBoxContent>(showData, "contentData");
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

void Panel_MessageBox::Choose(const MessageBoxContent::Callback& now,
                              const MessageBoxContent::Callback& later)
{
  const MessageBoxContent::Callback chosen = now;
  m_atEnd.Forget();
  if (later)
    m_atEnd = {UIManager::Instance(), [later](bool) { later(); }};
  if (m_content.autoCloseWhenClickButton)
    Hide();
  if (chosen)
    chosen();
}

void Panel_MessageBox::OnClickButton(SceneObject& button)
{
  const Ref<SceneObject> clicked(&button);
  if (clicked == m_btn1_ok || clicked == m_btn2_ok)
    Choose(m_content.onOkClick, m_content.onOkClick_later);
  else if (clicked == m_btn2_no)
    Choose(m_content.onNoClick, m_content.onNoClick_later);
  else if (clicked == m_closeBtn)
    Choose(m_content.onAndroidOrBackClcik);
}

void Panel_MessageBox::OnClickBgMask()
{
  if (m_content.autoCloseWhenClickBg)
    Choose(m_content.onAndroidOrBackClcik);
}

void Panel_MessageBox::OnAndroidBackDown()
{
  if (!IsLock())
    Choose(m_content.onAndroidOrBackClcik);
}

void Panel_MessageBox::OnAfterHide(UIWindowContextData*)
{
  m_content = {};
  m_atEnd.Drop();
}

}  // namespace vessa
