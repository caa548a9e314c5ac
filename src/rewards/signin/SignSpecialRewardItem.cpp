#include "rewards/signin/SignSpecialRewardItem.h"

#include "analytics/ActivityEvents.h"
#include "data/DataHelper.h"
#include "engine/Button.h"
#include "engine/Resources.h"
#include "framework/events/UIBridge.h"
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
  m_pics = record ? record->rewardData.pics : std::vector<std::string>();
  m_goReward->SetActive(!record);
  m_goIdle->SetActive(!isToday);
  m_skeletal->GetObject().SetActive(isToday);
  if (isToday)
    m_skeletal->Play("wait", true);
  if (day.picListReward.empty())
    ShowIcon(day.propReward.type, day.propReward.count);
  else
    ShowIcon(PropType::Pic, int(day.picListReward.size()));
  m_goPicture->SetActive(!m_pics.empty());
  m_second->GetObject().SetActive(m_pics.size() > 1);
  if (!m_pics.empty())
    m_first->LoadPicture(m_pics[0]);
  if (m_pics.size() > 1)
    m_second->LoadPicture(m_pics[1]);
}

// The chest opens, then a window shows what was in it.
void SignSpecialRewardItem::GetReward(int dayOrder, const SignDayRewardData& reward)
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

void SignSpecialRewardItem::ShowRewardWindow(int dayOrder, const SignDayRewardData& reward)
{
  if (reward.type == SignRewardType::Prop) {
    GetRewardWindow::ShowView(
        {.gift = dayOrder > 7 ? "GiftFourteen" : "GiftSeven",
         .rewards = {{.ItemType = reward.propData.type, .ItemNum = reward.propData.count}},
         .onTake = [=] { DataHelper::TryToSign(dayOrder, reward); }});
  } else if (reward.pics.size() == 1) {
    GetPictureRewardWindow::ShowView({.pictureId = reward.pics[0], .onClose = [=](bool) {
                                        SignWindow::SignWithPictures(dayOrder, reward.pics);
                                      }});
  } else if (reward.pics.size() == 2) {
    SignSelectPictureRewardWindow::ShowView(dayOrder, reward.pics);
  } else {
    DataHelper::TryToSign(dayOrder, reward);
  }
}

void SignSpecialRewardItem::Paint(std::size_t picture) const
{
  Send_Act_Sign(Action_Sign::clk_pic, Scenes_Sign::daily);
  UIBridge::onPictureItemClick.Raise({.picName = m_pics.at(picture),
                                      .extraData = std::make_shared<NormalPicClickExtraData>(
                                          PicViewType::Sign, DataHelper::PicTypeInUI::bonus)});
}

void SignSpecialRewardItem::Clear()
{
  m_mask.reset();
  m_opening.Kill();
}

}  // namespace vessa
