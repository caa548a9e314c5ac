#include "rewards/signin/ValentineSignWindow.h"

#include "activities/common/CountDownComp.h"
#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "app/InnerLinkHelper.h"
#include "app/TokenOrVideo.h"
#include "engine/base/Format.h"
#include "engine/drawing/Resources.h"
#include "framework/events/Data.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/GetRewardWindow.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;
using enum ValentineSignDataProxy::RewardItemType;
using State = ValentineSignDataProxy::State;

ValentineSignWindow* ValentineSignWindow::ShowView(Scenes_ValentineSign from)
{
  Send_ValentineSign(Action_ValentineSign::show_checkin, from);
  return UIManager::Instance()->ShowWindow<ValentineSignWindow>();
}

void ValentineSignWindow::HideView()
{
  UIManager::Instance()->HideWindow<ValentineSignWindow>();
}

void ValentineSignWindow::OnBeforeShow(UIWindowContextData*)
{
  SubscribeWhileShown(GameResponse::Data::onValentineSignDataChanged, &ValentineSignWindow::RefreshAll);
  m_countDownComp->Get<CountDownComp>()->SetEndTime(ValentineSignDataProxy::GetEnd());
  m_curSelectDay = std::clamp(ValentineSignDataProxy::GetTodayDayId(), 1, ValentineSignDataProxy::configDays);
  RefreshAll();
  Resources::Preload({"ui/GetRewardWindow", "ui/GetPictureRewardWindow"});
}

void ValentineSignWindow::RefreshAll()
{
  int day = 0;
  for (ValentineSignDayTag* const tag : m_dayTags->GetAllBelow<ValentineSignDayTag>()) {
    ++day;
    tag->Show(day, day == m_curSelectDay);
  }
  m_sign->Refresh(sign, m_curSelectDay);
  m_pic->Refresh(pic);
  m_bucket->Refresh(bucket);

  const ValentineSignDataProxy& week = *ValentineSignDataProxy::Get();
  const State state = week.GetState(finalreward);
  m_goInProgress->SetActive(state != State::Complete);
  m_goCanNotGetReward->SetActive(state == State::CanNotGet);
  m_goCanGetReward->SetActive(state == State::CanGet);
  m_goFinished->SetActive(state == State::Complete);
  const int progress = week.GetProgress();
  m_t2dProgress->SetText(Format("{0}/{1}", progress, ValentineSignDataProxy::finalRewardTaskCount));
  int heart = 0;
  for (const auto& child : m_hearts->GetChildren())
    child->Get<Image>()->SetStyleColor(heart++ < progress ? "heart" : "paleHeart");
}

void ValentineSignWindow::OnClickButton(SceneObject& button)
{
  if (const auto* const tag = button.GetAbove<ValentineSignDayTag>())
    Select(tag->GetDay());
  else if (const auto* const item = button.GetAbove<ValentineSignItem>())
    Take(item->GetType());
  else if (&button == m_btnClaim.Get())
    Take(finalreward);
  else if (&button == m_btnInProgress.Get())
    Panel_CommonTipView::ShowView("Available after completing 14 tasks");
  else
    Leave();
}

void ValentineSignWindow::Select(int day)
{
  if (day > ValentineSignDataProxy::GetTodayDayId())
    return (void)Panel_CommonTipView::ShowView("Not started yet");
  m_curSelectDay = day;
  RefreshAll();
}

void ValentineSignWindow::Take(RewardItemType type)
{
  ValentineSignDataProxy& week = *ValentineSignDataProxy::Get();
  const bool isMissed = week.GetState(type, m_curSelectDay) == State::NeedResign;
  if (isMissed)
    BuyBack(m_curSelectDay);
  else if (const auto reward = week.GatherReward(type, m_curSelectDay))
    ShowRewardWindow(*reward);
  if (type == finalreward)
    return;
  const Action_ValentineSign action = type == sign  ? Action_ValentineSign::click_checkin_btn_1
                                      : type == pic ? Action_ValentineSign::click_checkin_btn_2
                                                    : Action_ValentineSign::click_checkin_btn_3;
  Send_ValentineSign(action, Scenes_ValentineSign::gallery_icon,
                     isMissed ? State_ValentineSign::btn_ad : State_ValentineSign::btn);
}

void ValentineSignWindow::BuyBack(int day)
{
  const auto reward = std::make_shared<std::optional<PlayerRewards>>();
  TokenOrVideo::Ask(this, {.label = "ValentineSign",
                           .scene = Scenes_ShowAd::valentine_checkin,
                           .give =
                               [=](TokenOrVideo::Paid) {
                                 *reward = ValentineSignDataProxy::Get()->GatherReward(sign, day);
                                 return reward->has_value();
                               },
                           .onEnd =
                               [=](TokenOrVideo::Paid) {
                                 if (*reward)
                                   ShowRewardWindow(**reward);
                               },
                           .thing = "deal/day",
                           .question = "Make up for this day?"});
}

void ValentineSignWindow::ShowRewardWindow(const PlayerRewards& reward)
{
  if (reward.GetPictures().IsEmpty()) {
    GetRewardWindow::OpenData data{.gift = "ValentinSign", .rewards = reward.GetItems()};
    for (RewardItem::RewardData& item : data.rewards)
      item.ShowState = RewardItem::ShowState::ValentineSign;
    GetRewardWindow::ShowView(data);
    return;
  }
  GetPictureRewardWindow::ShowView(
      {.occasion = "ValentinPicture", .prizes = reward.GetPictures(), .onClose = [](bool) {
         HideView();
         InnerLinkHelper::JumpToBonus();
       }});
}

void ValentineSignWindow::Leave()
{
  if (IsLock())
    return;
  Hide();
  Send_ValentineSign(Action_ValentineSign::clk_close_btn, Scenes_ValentineSign::gallery_icon);
}

}  // namespace vessa
