#include "activities/cards/Panel_ActvityFlipDetailView.h"

#include "activities/cards/FlipCardActivityProxy.h"
#include "activities/cards/Panel_CardView.h"
#include "analytics/ActivityEvents.h"
#include "app/PictureTouch.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/PerRun.h"
#include "framework/events/Data.h"
#include "framework/events/Opening.h"
#include "framework/events/Rewards.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Action_Flip_Activity_Funnel;

namespace {

constexpr const char* tabNames[] = {"Flip", "Task", "Reward"};  // names of the tabs in analytics reports

struct State {
  FlipTagType tag{};  // tab that was last open; kept after the window is destroyed
};
PerRun<State> state;

struct OpenData {
  int activityId = -1;
  bool locationTag = false;
};

void Report(const FlipCardActivityData& activity, Action_Flip_Activity_Funnel action,
            const std::string& object = {})
{
  StatisticsHelper::Send_Flip_Activity_Funnel(action, object, {}, activity.CountFinished());
}

std::string GetNoTokenTip(const FlipCardActivityData& activity)
{
  if (activity.HasTaskLeft())
    return "Completing tasks to get flip times";
  return HasTomorrow(activity.EndDt) ? "No flip times until tomorrow" : "No more flip times";
}

}  // namespace

Panel_ActvityFlipDetailView* Panel_ActvityFlipDetailView::ShowView(int activityId, bool playAnimation,
                                                                   bool locationTag)
{
  const FlipCardActivityProxy* const proxy = FlipCardActivityProxy::Get();
  if (!proxy || !proxy->GetDataWithID(activityId) || !proxy->AssetExist())
    return nullptr;
  return UIManager::Instance()->ShowWindow<Panel_ActvityFlipDetailView>(
      std::make_shared<UIWindowContextData>("", OpenData{activityId, locationTag}), playAnimation);
}

void Panel_ActvityFlipDetailView::OnInit()
{
  using This = Panel_ActvityFlipDetailView;
  ActivityWindow::OnInit();
  m_picListComp->SetMiddle(*m_rewardInfoComp);
  Subscribe(m_picListComp->onTouch, &This::OnTouchCard);
  Subscribe(m_prize->onTouch, &This::OnTouchPrize);
  Subscribe(GameResponse::Data::onFlipCardTaskStatusChanged, &This::RefreshTasks);
  Subscribe(GameResponse::Data::onFlipCardActivityStateChanged, &This::Refresh);
  Subscribe(GameResponse::Data::onMyPictureSyncFinish, &This::Refresh);
  Subscribe(GameResponse::Data::onPicDataRecovered, &This::Refresh);
}

void Panel_ActvityFlipDetailView::OnBeforeShow(UIWindowContextData* showData)
{
  ActivityWindow::OnBeforeShow(showData);
  const OpenData* const data = OpenedWith<OpenData>(showData);
  m_activity = data ? FlipCardActivityProxy::Get()->GetDataWithID(data->activityId) : nullptr;
  if (!m_activity)
    return Leave();
  m_newCard = -1;
  GetCountDown()->SetEndTime(m_activity->EndDt);
  for (FlipTaskBtn* const task : GetObject().GetAllBelow<FlipTaskBtn>())
    task->SetActivity(m_activity->id);
  for (FlipTokenText* const tokens : GetObject().GetAllBelow<FlipTokenText>())
    tokens->SetActivity(m_activity->id);
  Refresh();
  SelectTag(!data->locationTag               ? state->tag
            : m_activity->haveClaimRewardPic ? FlipTagType::Reward
                                             : FlipTagType::Flip);
  Report(*m_activity, Action_Flip_Activity_Funnel::show_activity_details_page);
}

void Panel_ActvityFlipDetailView::OnAfterShow(UIWindowContextData* showData)
{
  ActivityWindow::OnAfterShow(showData);
  if (!m_activity)
    return;
  if (!m_activity->haveShowMainWindow)
    m_picListComp->Deal([this] { m_picListComp->PlayLight(); });
  else
    m_picListComp->PlayLight();
  FlipCardActivityProxy::Get()->SetHaveShowMainWindow(m_activity->id);
  if (m_activity->IsPrizeWaiting())
    ShowGift();
}

// Shows the current state of the event without animations.
void Panel_ActvityFlipDetailView::Refresh()
{
  if (!m_activity)
    return;
  const bool isMusicOn = UIConfigHelper::GetBgmSwitch(), isClaimed = m_activity->haveClaimRewardPic;
  m_titleTxt->SetText(m_activity->titleKey);
  m_openObj->SetActive(isMusicOn);
  m_closeObj->SetActive(!isMusicOn);
  m_taskTag->SetActive(!isClaimed);
  m_rewardTag->SetActive(isClaimed);
  m_txtPanel->SetActive(!isClaimed);
  if (m_activity->hintsForPrize > 0)
    m_prize->ShowPresent({.ItemType = PropType::Hint, .ItemNum = m_activity->hintsForPrize});
  else
    m_prize->ShowPicture(m_activity->GetPrize());
  m_prize->SetFaceUp(true);
  RefreshCards();
  RefreshTasks();
}

void Panel_ActvityFlipDetailView::RefreshCards()
{
  static constexpr const char* backs[] = {"deck/back-ladybird", "deck/back-clover", "deck/back-star"};
  constexpr float leastFill = 44, matMargin = 70;
  const auto& cards = m_activity->containPicNameArray;
  if (m_picListComp->GetCount() != int(cards.size()))
    m_picListComp->SetCount(int(cards.size()));
  m_mat->SetSize(m_picListComp->GetExtent() + Vec2(matMargin, matMargin));
  for (int i = 0; i < int(cards.size()); ++i) {
    const FlipCardActivityPicData& data = cards[std::size_t(i)];
    PlayingCard& card = m_picListComp->GetCard(i);
    card.SetBack(backs[std::size_t(i) % std::size(backs)]);
    card.ShowPicture(data.haveFlip ? data.picName : "");
    if (card.IsFaceUp() != data.haveFlip)
      card.SetFaceUp(data.haveFlip);
    card.SetGlow(i == m_newCard);
  }
  const int painted = m_activity->CountPainted();
  const float share = cards.empty() ? 0 : float(painted) / float(cards.size());
  m_progress_txt->SetText(Format("{0}/{1}", painted, cards.size()));
  m_progress_rect->SetWidth(std::max(leastFill, share * m_progress_panel->GetRect().width));
  m_progress_rect->SetActive(painted > 0);
  m_progress_panel->SetActive(!m_activity->haveClaimRewardPic);
  m_obj_finished->SetActive(m_activity->haveClaimRewardPic);
}

void Panel_ActvityFlipDetailView::RefreshTasks()
{
  m_taskRedObj->SetActive(m_activity && !m_activity->haveClaimRewardPic &&
                          m_activity->IsSomethingClaimable());
}

void Panel_ActvityFlipDetailView::SelectTag(FlipTagType type)
{
  using enum FlipTagType;
  const bool isClaimed = m_activity->haveClaimRewardPic;
  if ((type == Task && isClaimed) || (type == Reward && !isClaimed))
    type = Flip;
  state->tag = type;
  const struct {
    FlipTagType type;
    SceneObject *tag, *panel;
  } tabs[] = {{Flip, m_flipTag.Get(), m_picListInfoPanel.Get()},
              {Task, m_taskTag.Get(), m_taskListPanel.Get()},
              {Reward, m_rewardTag.Get(), m_rewardInfoPanel.Get()}};
  for (const auto& tab : tabs) {
    tab.tag->Find("selectObj")->SetActive(tab.type == type);
    tab.tag->Find("unSelectObj")->SetActive(tab.type != type);
    tab.panel->SetActive(tab.type == type);
  }
  if (type == Flip && IsShown())
    m_picListComp->PlayLight();
}

void Panel_ActvityFlipDetailView::OnClickButton(SceneObject& button)
{
  ActivityWindow::OnClickButton(button);
  if (!m_activity)
    return;
  if (&button == m_soundBtn.Get())
    return SwitchMusic();
  for (const auto& [type, tag] : {std::pair(FlipTagType::Flip, m_flipTag.Get()),
                                  {FlipTagType::Task, m_taskTag.Get()},
                                  {FlipTagType::Reward, m_rewardTag.Get()}}) {
    if (&button != tag || type == state->tag)
      continue;
    SelectTag(type);
    UIBridge::onFlipTagItemClick.Raise({type});
    return Report(*m_activity, Action_Flip_Activity_Funnel::clk_tag, tabNames[int(type)]);
  }
}

void Panel_ActvityFlipDetailView::OnClickBack()
{
  if (m_activity)
    Report(*m_activity, Action_Flip_Activity_Funnel::clk_back);
}

// Switches the music of the whole game on or off.
void Panel_ActvityFlipDetailView::SwitchMusic()
{
  const bool isOn = !UIConfigHelper::GetBgmSwitch();
  Report(*m_activity, Action_Flip_Activity_Funnel::clk_music_icon);
  GameSoundHelp::Instance()->SwitchBgm(isOn);
  m_openObj->SetActive(isOn);
  m_closeObj->SetActive(!isOn);
  UIBridge::onAcitivityFlipBgmStatusChanged.Raise({isOn});
}

void Panel_ActvityFlipDetailView::OnTouchCard(int index)
{
  if (IsLock() || !m_activity)
    return;
  const FlipCardActivityPicData& card = m_activity->containPicNameArray.at(std::size_t(index));
  Report(*m_activity,
         card.haveFlip ? Action_Flip_Activity_Funnel::clk_pic : Action_Flip_Activity_Funnel::clk_card,
         card.picName);
  if (card.haveFlip)
    return OpenPicture(m_picListComp->GetCard(index));
  if (m_activity->tokenCount < 1)
    return Panel_CommonTipView::ShowView(GetNoTokenTip(*m_activity));
  TurnCard(index);
}

void Panel_ActvityFlipDetailView::TurnCard(int index)
{
  const std::string picName = m_activity->containPicNameArray.at(std::size_t(index)).picName;
  if (UIManager::Instance()->IsWindowShown<Panel_CardView>() ||
      !FlipCardActivityProxy::Get()->TurnCard(m_activity->id, picName))
    return;
  m_newCard = index;
  RefreshCards();
  const Ref<PlayingCard> card = &m_picListComp->GetCard(index);
  // A card whose picture is already painted shows a "finished" mark instead of the "Paint" button.
  const bool isPainted = DataHelper::IsPictureHasFinished(picName);
  Panel_CardView::ShowView(this, {.card = card,
                                  .button = isPainted ? "" : "Paint",
                                  .sound = "UI_Card_Turn",
                                  .onClose = [this, card](bool isConfirmed) {
                                    Report(*m_activity, isConfirmed
                                                            ? Action_Flip_Activity_Funnel::clk_color_btn
                                                            : Action_Flip_Activity_Funnel::clk_flip_back);
                                    // If the last card's picture was already painted before, turning the card
                                    // wins the prize.
                                    if (m_activity->IsPrizeWaiting())
                                      ShowGift();
                                    else if (isConfirmed && card)
                                      OpenPicture(*card);
                                  }});
}

void Panel_ActvityFlipDetailView::OnTouchPrize()
{
  if (IsLock() || !m_activity || m_prize->GetPicName().empty())
    return;
  Report(*m_activity, Action_Flip_Activity_Funnel::clk_pic, m_prize->GetPicName());
  OpenPicture(*m_prize);
}

void Panel_ActvityFlipDetailView::OpenPicture(const PlayingCard& card)
{
  if (!AcceptsPictureTouch())
    return;
  if (!card.IsPictureReady())
    return Panel_CommonTipView::CheckToShowView("Picture will be ready soon", true, 2.5f);
  UIBridge::onPictureItemClick.Raise({.picName = card.GetPicName(),
                                      .extraData = std::make_shared<NormalPicClickExtraData>(
                                          this, DataHelper::PicTypeInUI::baseType, "", -1),
                                      .flipActivityID = m_activity->id});
}

void Panel_ActvityFlipDetailView::ShowGift()
{
  Report(*m_activity, Action_Flip_Activity_Funnel::show_gift_claimed);
  const auto claim = [this] {
    Report(*m_activity, Action_Flip_Activity_Funnel::clk_gift_claim);
    const auto present = FlipCardActivityProxy::Get()->ClaimRewardPic(m_activity->id);
    Refresh();
    SelectTag(FlipTagType::Reward);
    return present;
  };
  if (m_activity->GetPresent().GetPictures().IsEmpty()) {
    if (auto present = claim())
      present->Show(this, DataHelper::GetLocalizationText("All painted: a present for you!"));
    return;
  }
  Panel_CardView::ShowView(this, {.card = m_prize.Get(),
                                  .button = "Paint",
                                  .gift = "flipGift",
                                  .onOpenGift = [claim] { claim(); },
                                  .onClose =
                                      [this](bool isConfirmed) {
                                        if (isConfirmed)
                                          OpenPicture(*m_prize);
                                      }});
}

// Returns the place to which a painted picture flies when the player comes back from painting. Null if the
// picture isn't visible or the gift is about to be shown.
SceneObject* Panel_ActvityFlipDetailView::GetPictureRectTransform(const std::string& picName)
{
  if (!m_activity || picName.empty() || m_activity->IsPrizeWaiting())
    return nullptr;
  if (m_rewardInfoPanel->IsActive())
    return m_prize->GetPicName() == picName ? &m_prize->GetPicture() : nullptr;
  for (int i = 0; i < m_picListComp->GetCount() && m_picListInfoPanel->IsActive(); ++i) {
    if (m_picListComp->GetCard(i).GetPicName() == picName)
      return &m_picListComp->GetCard(i).GetPicture();
  }
  return nullptr;
}

}  // namespace vessa
