#include "picture/Panel_DataRecovery.h"

#include <algorithm>

#include "analytics/DialogEvents.h"
#include "config/Texts.h"
#include "engine/base/Format.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Send_Act_DataRecovery;
using RecoveryAction = StatisticsHelper::Action_DataRecovery;

static constexpr char contactWindow[] = "Panel_ContackUsTip";

void Panel_DataRecovery::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.windowType = UIWindowType::Popup2;
}

void Panel_DataRecovery::OnBeforeShow(UIWindowContextData*)
{
  SetStatus(Status::Confirm);
  m_btn2_contactUs->SetActive(std::ranges::count(UIManager::GetRegisteredWindows(), contactWindow) > 0);
  m_lb_title->SetText("Data Recovery");
  m_lb_content->SetText(
      "This function is a test version and cannot fix all data issues. Before using this function, please "
      "contact customer service for confirmation. Thank you.");
  ShowPaintings(0);
}

void Panel_DataRecovery::SetStatus(Status status)
{
  m_status = status;
  m_btn2_root->SetActive(status == Status::Confirm);
  m_progress->GetObject().SetActive(status == Status::Recover);
  m_btn1_root->SetActive(status == Status::Finish);
}

void Panel_DataRecovery::OnClickButton(SceneObject& button)
{
  if (&button == m_btn2_confirm.Get())
    return Begin();
  if (&button == m_btn2_contactUs.Get()) {
    UIManager::Instance()->ShowWindow(contactWindow);
    Send_Act_DataRecovery(RecoveryAction::contact_us);
    Hide();
  } else if (&button == m_btn1_ok.Get()) {
    Cancel();
  }
}

void Panel_DataRecovery::Begin()
{
  SetStatus(Status::Recover);
  m_lb_title->SetText("Data is being recovered");
  m_lb_content->SetText("Your data is currently being recovered, please do not close the game.");
  m_dataRecovery =
      std::make_unique<PlayerDataRecovery>([this](float progress) { SetTargetProgress(progress * 100); });
  m_routine = Run(m_dataRecovery->Start());
  Send_Act_DataRecovery(RecoveryAction::confirmed);
}

void Panel_DataRecovery::SetPercent(float percent)
{
  Panel_BaseLoading::SetPercent(percent);
  m_progress->SetFillAmount(percent / 100);
  if (m_status == Status::Recover)
    ShowPaintings(percent);
}

// Shows four small paintings, one more at every 25 %.
void Panel_DataRecovery::ShowPaintings(float percent)
{
  for (int i = 1; i <= 4; ++i)
    m_paintings->Find("picture" + std::to_string(i))->SetActive(percent >= float(i) * 25);
}

void Panel_DataRecovery::OnFinishProgress()
{
  SetStatus(Status::Finish);
  const int found = m_dataRecovery->GetTotalPicCount(), unanswered = m_dataRecovery->GetUnansweredCount();
  if (found > 0)
    m_lb_title->SetText("Recovery successful", {std::to_string(found)});
  else
    m_lb_title->SetText(unanswered > 0 ? "Recovery needs a connection"
                                       : "Nothing more was found on this device");
  const int lost = m_dataRecovery->GetLostCount();
  const std::string lostOnes =
      lost > 0 ? Format(DataHelper::GetLocalizationText("Some paintings can't be opened"), lost) + "\n" : "";
  if (unanswered > 0)
    m_lb_content->SetText(lostOnes, "Some paintings need a connection", "", {std::to_string(unanswered)});
  else
    m_lb_content->SetText(lostOnes,
                          "If issues persist after data recovery, please contact us. We will resolve them "
                          "promptly. Thank you for your feedback. Enjoy coloring!",
                          "");
}

void Panel_DataRecovery::Cancel()
{
  if (m_status == Status::Recover || IsLock())
    return;
  Hide();
  Send_Act_DataRecovery(RecoveryAction::close);
}

void Panel_DataRecovery::OnAfterHide(UIWindowContextData* hideData)
{
  Panel_BaseLoading::OnAfterHide(hideData);
  m_routine.Stop();
  m_dataRecovery = nullptr;
}

}  // namespace vessa
