#include "rewards/signin/SignSpecialRewardItem.h"

#include "analytics/ActivityEvents.h"
#include "data/DataHelper.h"
#include "engine/drawing/Resources.h"
#include "engine/scene/Group.h"
#include "engine/widgets/Button.h"
#include "framework/events/Opening.h"
#include "rewards/GetPictureRewardWindow.h"
#include "rewards/GetRewardWindow.h"
#include "rewards/signin/SignIn.h"
#include "rewards/signin/SignSelectPictureRewardWindow.h"
#include "rewards/signin/SignWindow.h"

namespace vessa {

using namespace StatisticsHelper;

void SignSpecialRewardItem::OnCreated()
{
  Subscribe(m_first->GetObject().Get<Button>()->onClick, &SignSpecialRewardItem::PaintFirst);
  Subscribe(m_second->GetObject().Get<Button>()->onClick, &SignSpecialRewardItem::PaintSecond);
}

void SignSpecialRewardItem::Refresh(const SignDayConfig& day, const RoundData& round)
{
  SignRewardItemBase::Refresh(day, round);
  const SignDayRecord* const record = round.GetSignDayRecord(day.dayOrder);
  const bool isToday = !record && day.dayOrder == round.todaySignDayOrder;
  GetIcon().SetActive(!record);
  GetIcon().Get<Group>()->SetAlpha(isToday ? 1 : 0.55f);
  m_goIdle->SetActive(!isToday);
  m_skeletal->GetObject().SetActive(isToday);
  if (isToday)
    m_skeletal->Play("wait", true);
  const std::vector<std::string> pics = record ? record->rewardData.pics : std::vector<std::string>();
  m_goPicture->SetActive(!pics.empty());
  ShowPicture(*m_first, pics.empty() ? "" : pics[0]);
  ShowPicture(*m_second, pics.size() > 1 ? pics[1] : "");
}

void SignSpecialRewardItem::ShowPicture(SmartPictureComp& frame, const std::string& picName)
{
  frame.GetObject().SetActive(!picName.empty());
  frame.GetObject().Find("finishTag")->SetActive(DataHelper::IsPictureHasFinished(picName));
  if (!picName.empty())
    frame.LoadSimplePictureWithNetCheck(picName, MultiPicFromType::Sign, PicViewType::Sign);
}

// Plays the opening of the chest, then shows the reward in a window.
void SignSpecialRewardItem::GetReward(int dayOrder, const PlayerRewards& reward)
{
  m_mask.emplace();
  m_skeletal->Play("boom");
  Resources::Preload({"ui/GetRewardWindow", "ui/GetPictureRewardWindow", "ui/SignSelectPictureRewardWindow"});
  m_opening = Tween().AppendInterval(1.4f).AppendCall([=, this] {
    m_mask.reset();
    ShowRewardWindow(dayOrder, reward);
    Send_Act_Sign(dayOrder == 7 ? Action_Sign::show_day7_reward : Action_Sign::show_day14_reward,
                  Scenes_Sign::daily);
  });
}

void SignSpecialRewardItem::ShowRewardWindow(int dayOrder, const PlayerRewards& reward)
{
  const std::vector<std::string>& pictures = reward.GetPictures().GetNames();
  if (pictures.empty()) {
    GetRewardWindow::ShowView({.gift = dayOrder > 7 ? "GiftFourteen" : "GiftSeven",
                               .rewards = reward.GetItems(),
                               .onTake = [=] { DataHelper::TryToSign(dayOrder, reward); }});
  } else if (pictures.size() == 1) {
    GetPictureRewardWindow::ShowView({.prizes = reward.GetPictures(), .onClose = [=](bool) {
                                        SignWindow::SignWithPicture(dayOrder, pictures[0]);
                                      }});
  } else if (pictures.size() == 2) {
    SignSelectPictureRewardWindow::ShowView(dayOrder, reward.GetPictures());
  } else {
    DataHelper::TryToSign(dayOrder, reward);
  }
}

void SignSpecialRewardItem::Paint(const SmartPictureComp& frame)
{
  Send_Act_Sign(Action_Sign::clk_pic, Scenes_Sign::daily);
  frame.PaintPicture();
}

void SignSpecialRewardItem::Clear()
{
  m_mask.reset();
  m_opening.Kill();
}

}  // namespace vessa
