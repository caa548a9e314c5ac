#include "support/Panel_ContackUsTip.h"

#include "analytics/DialogEvents.h"
#include "app/GameHelper.h"
#include "config/Texts.h"
#include "data/GamePrefs.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Action_Contact_Us;

static constexpr char lastEmailAddress[] = "contactUsEmail";

void Panel_ContackUsTip::ShowView()
{
  UIManager::Instance()->ShowWindow<Panel_ContackUsTip>();
}

void Panel_ContackUsTip::OnInit()
{
  m_fileSelectComp->Init();
  Subscribe(m_inputField_email->onChanged, &Panel_ContackUsTip::OnEmailChanged);
}

void Panel_ContackUsTip::OnBeforeShow(UIWindowContextData*)
{
  m_uploadId = 0;
  m_inputField_email->SetText(GamePrefs::GetString(lastEmailAddress));
  m_inputField_feedback->SetText("");
  m_fileSelectComp->Show();
  SetLoadingStatus(false);
  StatisticsHelper::Send_Contact_Us(Action_Contact_Us::show);
  m_noFocusSave.emplace();
}

void Panel_ContackUsTip::OnBeforeHide(UIWindowContextData*)
{
  m_noFocusSave.reset();
}

void Panel_ContackUsTip::OnAfterHide(UIWindowContextData*)
{
  m_uploadId = 0;
  m_fileSelectComp->Hide();
}

void Panel_ContackUsTip::OnEmailChanged(const std::string& text)
{
  const bool isWrong = !text.empty() && !GameUtil::IsEmail(text);
  m_emailErrorTip->SetActive(isWrong);
  m_inputField_email->SetWrong(isWrong);
}

void Panel_ContackUsTip::OnClickButton(SceneObject& button)
{
  if (&button == &m_sendBtn->GetObject())
    OnSendBtnClick();
  else
    SettingsPage::OnClickButton(button);
}

static void ShowUncompletedTips(const std::string& partKey)
{
  using DataHelper::GetLocalizationText;
  Panel_CommonTipView::ShowView(GetLocalizationText(partKey) + ' ' + GetLocalizationText("is required"));
}

static std::string ToHtml(const std::string& text)
{
  std::string html;
  for (const char letter : text) {
    switch (letter) {
      case '&':
        html += "&amp;";
        break;
      case '<':
        html += "&lt;";
        break;
      case '>':
        html += "&gt;";
        break;
      case '"':
        html += "&quot;";
        break;
      case '\n':
        html += "<br>";
        break;
      default:
        html += letter;
    }
  }
  return html;
}

void Panel_ContackUsTip::OnSendBtnClick()
{
  const std::string text = m_inputField_feedback->GetText(), email = m_inputField_email->GetText();
  if (text.empty())
    return ShowUncompletedTips("Description");
  if (email.empty())
    return ShowUncompletedTips("Your email address");
  if (!GameUtil::IsEmail(email))
    return Panel_CommonTipView::ShowView("Please enter a valid email");
  GamePrefs::SetString(lastEmailAddress, email);
  SetLoadingStatus(true);
  StatisticsHelper::Send_Contact_Us(Action_Contact_Us::send);
  static std::int64_t lastId = 0;
  m_uploadId = ++lastId;
  FeedBackDataUpLoader_New::Instance()->UpLoadFeedBackData(
      {.id = m_uploadId,
       .email = std::string(ParseHelper::Trim(email)),
       .des = "Issue description " + ToHtml(text + GameHelper::GetEmailDefualtContent()),
       .files = m_fileSelectComp->GetSelectFiles(),
       .onfinish = [self = Ref<Panel_ContackUsTip>(this)](std::int64_t id, bool success) {
         using enum Action_Contact_Us;
         StatisticsHelper::Send_Contact_Us(success ? send_success : send_failed);
         if (self)
           self->OnSent(id, success);
       }});
}

void Panel_ContackUsTip::OnSent(std::int64_t id, bool success)
{
  if (IsLock() || !IsShown() || id != m_uploadId)
    return;  // Ignores the result if the form was closed while the message was being sent.
  Panel_CommonTipView::ShowView(success ? "Sent" : "Send failed");
  if (success)
    Hide();
  else
    SetLoadingStatus(false);
}

void Panel_ContackUsTip::SetLoadingStatus(bool isLoading)
{
  m_sendBtn->SetInteractable(!isLoading);
  m_sendBtnLoadingObj->SetActive(isLoading);
  m_sendBtnTxtObj->SetActive(!isLoading);
  m_inputField_feedback->SetEditable(!isLoading);
  m_inputField_email->SetEditable(!isLoading);
  m_fileSelectComp->SetCompBtnEnable(!isLoading);
}

}  // namespace vessa
