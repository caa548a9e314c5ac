#include "rewards/signin/ChristmasSignWindow.h"

#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "app/InnerLinkHelper.h"
#include "app/TokenOrVideo.h"
#include "engine/base/Format.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/Templates.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "framework/tools/GameUtil.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/GetRewardWindow.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;
using BoxState = ChristmasSignDataproxy::ChristmasSignRewardState;
using SignState = ChristmasSignDataproxy::ChristmasSignState;
static constexpr int boxCount = ChristmasSignDataproxy::MaxCount;

static void Report(Action_ChristmasCheckIn action, State_ChristmasCheckIn state = {}, int day = 1)
{
  Send_ChristmasCheckIn(action, Scenes_ChristmasCheckIn::gallery, state, day);
}

ChristmasSignWindow* ChristmasSignWindow::ShowView()
{
  Report(Action_ChristmasCheckIn::show_checkin);
  return UIManager::Instance()->ShowWindow<ChristmasSignWindow>();
}

void ChristmasSignWindow::HideView()
{
  UIManager::Instance()->HideWindow<ChristmasSignWindow>();
}

void ChristmasSignWindow::OnInitProperty(UIWindowProperty& property)
{
  DialogWindow::OnInitProperty(property);
  property.bgMaskMode = UIWindowBgMaskMode::None;
}

void ChristmasSignWindow::OnInit()
{
  int boxesInRow = 3;
  for (const auto& row : m_trRewardRoot->GetChildren()) {
    for (int i = 0; i < boxesInRow; ++i)
      m_boxes.push_back(Templates::Make(m_boxTemplate, *row)->Get<ChristmasSignRewardItem>());
    ++boxesInRow;
  }
}

void ChristmasSignWindow::OnBeforeShow(UIWindowContextData*)
{
  SubscribeWhileShown(GameResponse::Common::onAfterEnterTomorrow, &ChristmasSignWindow::RefreshAll);
  SubscribeWhileShown(GameResponse::Data::OnChristmasSignSwitchChanged, &ChristmasSignWindow::RefreshAll);
  SubscribeWhileShown(GameResponse::Data::OnChristmasSignCoolDownChanged, &ChristmasSignWindow::RefreshAll);
  RefreshAll();
}

void ChristmasSignWindow::OnBeforeHide(UIWindowContextData*)
{
  m_opening.Kill();
  m_countDown.Kill();
  m_held.reset();
}

void ChristmasSignWindow::RefreshAll()
{
  if (m_opening.IsActive())
    return;  // a box is being opened; the window is refreshed afterwards
  for (int i = 0; i < int(m_boxes.size()); ++i)
    m_boxes[i]->Refresh(i + 1);
  ShowProgress();
  ShowButtons();
}

void ChristmasSignWindow::ShowProgress()
{
  const ChristmasSignDataproxy& event = *ChristmasSignDataproxy::Get();
  const int opened = event.CountInState(BoxState::Signed);
  const bool isComplete = opened == boxCount, isOver = event.HaveGotAllFinishedReward();
  m_goInProgress->SetActive(!isOver);
  m_goProgressFinished->SetActive(isOver);
  m_goProgressCompleted->SetActive(isComplete);
  m_goInProgressIcon->SetActive(!isComplete);
  m_progressBar->SetFillAmount(float(opened) / boxCount);
  m_progressText->SetText(Format("{0}/{1}", opened, boxCount));
}

void ChristmasSignWindow::ShowButtons()
{
  const ChristmasSignDataproxy& event = *ChristmasSignDataproxy::Get();
  const SignState state = event.GetSignState();
  const std::pair<SceneObject*, SignState> groups[] = {
      {m_goSign.Get(), SignState::CanSign},        {m_goSignCd.Get(), SignState::SignCd},
      {m_goReSign.Get(), SignState::CanReSign},    {m_goReSignCd.Get(), SignState::ReSignCd},
      {m_goAllSigned.Get(), SignState::AllSigned}, {m_goFinal.Get(), SignState::Final}};
  for (const auto& [group, shownIn] : groups)
    group->SetActive(state == shownIn);
  const std::string missed = std::to_string(event.CountInState(BoxState::CanReSign));
  m_t2dResignText->SetText("Extra Chance: {0}. Watch AD for rewards", {missed});
  m_t2dReSignCdTipText->SetText("Extra Chance: {0}. Watch AD after countdown", {missed});
  ShowCountDowns();
  m_countDown.Kill();
  if (state == SignState::SignCd || state == SignState::ReSignCd)
    m_countDown = Tween().AppendInterval(0.5f).AppendCall([this] { ShowCountDowns(); }).SetLoops(-1);
}

void ChristmasSignWindow::ShowCountDowns()
{
  m_t2dSignCdText->SetText(GameUtil::GetTimeShowStr(GameUtil::TimeSceondsUntilNextDay()));
  m_t2dReSignCdText->SetText(GameUtil::GetTimeShowStr(ChristmasSignDataproxy::Get()->GetCoolDown()));
}

void ChristmasSignWindow::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    return Leave();
  if (m_opening.IsActive())
    return;
  if (&button == m_btnSign.Get()) {
    SignToday();
  } else if (&button == m_btnReSign.Get()) {
    BuyBack();
  } else if (&button == m_btnProgress.Get()) {
    TakeFinalReward();
  } else if (&button == m_btnReSignCd.Get()) {
    Panel_CommonTipView::ShowView("Available after countdown");
  } else if (&button == m_btnSignCd.Get()) {
    Panel_CommonTipView::ShowView("Please come back tomorrow");
    Report(Action_ChristmasCheckIn::clk_checkin_btn, State_ChristmasCheckIn::btn_toast);
  } else if (!button.Get<ChristmasSignRewardItem>()->IsOpen()) {
    Tell("Click the button below to open a gift box");
  }
}

// Shows the text with this key as a message or, after the event, that Christmas is over.
void ChristmasSignWindow::Tell(const std::string& key)
{
  Panel_CommonTipView::ShowView(ChristmasSignDataproxy::Get()->IsActivityOpen() ? key : "Christmas is over");
}

void ChristmasSignWindow::SignToday()
{
  const int today = ChristmasSignDataproxy::GetCurrentDay();
  if (const auto reward = ChristmasSignDataproxy::Get()->Sign(today)) {
    PlayGetRewardAnim(today, *reward);
    Report(Action_ChristmasCheckIn::clk_checkin_btn, State_ChristmasCheckIn::btn, today);
  }
}

// Offers to open the first missed box for a video or a token.
void ChristmasSignWindow::BuyBack()
{
  const int day = ChristmasSignDataproxy::Get()->FindMissed();
  const auto reward = std::make_shared<std::optional<PlayerRewards>>();
  TokenOrVideo::Ask(this, {.label = "ChristmasSign",
                           .scene = Scenes_ShowAd::christmas_checkin,
                           .give =
                               [=](TokenOrVideo::Paid) {
                                 GameResponse::Common::RequestDetermineTime.Raise();
                                 *reward = ChristmasSignDataproxy::Get()->Sign(day);
                                 return reward->has_value();
                               },
                           .onEnd =
                               [=, this](TokenOrVideo::Paid) {
                                 if (!*reward)
                                   return;
                                 PlayGetRewardAnim(day, **reward);
                                 Report(Action_ChristmasCheckIn::clk_checkin_btn,
                                        State_ChristmasCheckIn::btn_ad, day);
                               },
                           .thing = "deal/day",
                           .question = "Make up for this day?"});
}

void ChristmasSignWindow::TakeFinalReward()
{
  ChristmasSignDataproxy& event = *ChristmasSignDataproxy::Get();
  if (event.HaveGotAllFinishedReward())
    return;
  if (const auto reward = event.GetAllFinishedReward()) {
    ShowRewardWindow(*reward);
    Report(Action_ChristmasCheckIn::clk_final_reward_bar);
    RefreshAll();
  } else {
    Tell("Please open all the 25 boxes");
  }
}

// Plays the opening of the box, then shows its reward. Until then the counters on the screen don't include
// the reward.
void ChristmasSignWindow::PlayGetRewardAnim(int day, const PlayerRewards& reward)
{
  m_held.emplace();
  m_boxes.at(std::size_t(day - 1))->PlayGetAnim();
  Resources::Preload({"ui/GetRewardWindow", "ui/GetPictureRewardWindow"});
  m_opening = Tween().AppendInterval(1.3f).OnComplete([this, reward] {
    ShowRewardWindow(reward);
    m_held.reset();
    RefreshAll();
  });
}

void ChristmasSignWindow::ShowRewardWindow(const PlayerRewards& reward)
{
  Report(Action_ChristmasCheckIn::show_reward);
  if (reward.GetPictures().IsEmpty()) {
    GetRewardWindow::ShowView({.gift = "ChristmasSign", .rewards = reward.GetItems(), .onEnd = [] {
                                 Report(Action_ChristmasCheckIn::clk_reward_claim);
                               }});
    return;
  }
  GetPictureRewardWindow::ShowView(
      {.occasion = "ChristmasPicture", .prizes = reward.GetPictures(), .onClose = [](bool) {
         Report(Action_ChristmasCheckIn::clk_reward_claim);
         HideView();
         InnerLinkHelper::JumpToBonus();
       }});
}

void ChristmasSignWindow::Leave()
{
  if (IsLock())
    return;
  Hide();
  Report(Action_ChristmasCheckIn::clk_close_btn);
}

}  // namespace vessa
