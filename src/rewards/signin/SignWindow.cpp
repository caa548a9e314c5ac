#include "rewards/signin/SignWindow.h"

#include <algorithm>

#include "analytics/ActivityEvents.h"
#include "app/InnerLinkHelper.h"
#include "framework/Ask.h"
#include "framework/events/Data.h"
#include "framework/time/TimeManager.h"
#include "rewards/signin/SignConfigDataProxy.h"
#include "rewards/signin/SignIn.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;

SignWindow* SignWindow::ShowView(Scenes_Sign from)
{
  Send_Act_Sign(Action_Sign::show_checkin, from);
  return UIManager::Instance()->ShowWindow<SignWindow>();
}

void SignWindow::HideView()
{
  UIManager::Instance()->HideWindow<SignWindow>();
}

void SignWindow::SignWithPicture(int dayOrder, const std::string& picName)
{
  if (const std::optional<PlayerRewards> reward = DataHelper::GetAvailableSignReward(dayOrder)) {
    const PlayerRewards chosen = reward->WithOnly(picName);
    DataHelper::TryToSign(dayOrder, chosen.IsEmpty() ? *reward : chosen);
  }
  HideView();
  InnerLinkHelper::JumpToBonus();
}

void SignWindow::OnInit()
{
  for (int day = 1; SceneObject* const house = m_street->Find("day" + std::to_string(day)); ++day)
    m_days.push_back(house->Get<SignRewardItemBase>());
}

void SignWindow::OnBeforeShow(UIWindowContextData*)
{
  SubscribeWhileShown(GameResponse::Data::onSignDataChanged, &SignWindow::Refresh);
  Refresh();
}

void SignWindow::OnBeforeHide(UIWindowContextData*)
{
  for (SignRewardItemBase* const day : m_days)
    day->Clear();
  // If the player has taken yesterday's reward after midnight, he can check in again.
  Ask(&SignConfigDataProxy::CheckStatus);
}

void SignWindow::Refresh()
{
  const RoundData* const round = DataHelper::GetCurrentSignRoundData();
  if (!round)
    return;
  for (int i = 0; i < int(m_days.size()); ++i) {
    if (const SignDayConfig* const day = round->roundConfig.GetSignDayConfig(i + 1))
      m_days[i]->Refresh(*day, *round);
  }
  const bool canSign = DataHelper::GetAvailableSignReward(round->todaySignDayOrder).has_value();
  m_btnSign->SetActive(canSign);
  m_btnSigned->SetActive(!canSign);
}

SceneObject* SignWindow::GetStartRect(PropType)
{
  const RoundData* const round = DataHelper::GetCurrentSignRoundData();
  const int today = round ? round->todaySignDayOrder : 0;
  return today > 0 && today <= int(m_days.size()) ? &m_days[today - 1]->GetIcon() : nullptr;
}

void SignWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get()) {
    Leave();
  } else if (&button == m_btnSigned.Get()) {
    Send_Act_Sign(Action_Sign::clk_checkin_btn, Scenes_Sign::gallery_icon, State_Sign::btn_toast);
    Panel_CommonTipView::ShowView("Please come back tomorrow");
  } else if (&button == m_btnSign.Get() || button.name == "btnToday") {
    Sign();
  }
}

void SignWindow::Sign()
{
  const RoundData* const round = DataHelper::GetCurrentSignRoundData();
  const int today = round ? round->todaySignDayOrder : 0;
  if (!TimeManager::Instance()->IsNetTime() || today == 0)
    return MessageBox::ShowNetError(this);
  const std::optional<PlayerRewards> reward = DataHelper::GetAvailableSignReward(today);
  if (!reward || today > int(m_days.size()))
    return;
  Ask(&SignConfigDataProxy::OpenReward);
  m_days[today - 1]->GetReward(today, *reward);
  Send_Act_Sign(Action_Sign::clk_checkin_btn, Scenes_Sign::gallery_icon);
}

void SignWindow::Leave()
{
  if (IsLock())
    return;
  Hide();
  Send_Act_Sign(Action_Sign::clk_close_btn, Scenes_Sign::daily);
}

}  // namespace vessa
