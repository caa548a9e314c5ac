#include "activities/easter/Panel_ActvityEasterDetailView.h"

#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EasterEggGamePanel.h"
#include "activities/easter/EasterEggMemoryData.h"
#include "activities/easter/EasterTimes.h"
#include "analytics/ActivityEvents.h"
#include "analytics/AdEvents.h"
#include "app/TokenOrVideo.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/drawing/Resources.h"
#include "framework/events/Data.h"
#include "rewards/RewardWindow_Common.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using namespace StatisticsHelper;
using enum EasterActivityLevelStatus;

void Panel_ActvityEasterDetailView::ShowView(EnterType from)
{
  const EasterActivityData* const data = NetDataHelper::GetValidEasterActivityData();
  if (!data)
    return;
  std::vector<std::string> pictures;
  for (const EasterActivityLevelData& level : data->levelDatas) {
    if (level.status < unlocked)
      continue;
    for (const std::string& picture : EggPicture::GetPictures(level.id - 1))
      pictures.push_back(picture);
  }
  UIManager* const windows = UIManager::Instance();
  const auto show = [=] {
    if (NetDataHelper::GetValidEasterActivityData())
      windows->ShowWindow<Panel_ActvityEasterDetailView>(std::make_shared<UIWindowContextData>("", from));
  };
  windows->PrepareWindow<Panel_ActvityEasterDetailView>(show, pictures);
}

void Panel_ActvityEasterDetailView::OnInit()
{
  ActivityWindow::OnInit();
  using This = Panel_ActvityEasterDetailView;
  GameResponse::Data::onEasterActivityDataChanged.Subscribe(this, &This::RefreshChangedLevels);
  GameResponse::Data::onEasterActivityGiftChanged.Subscribe(this, &This::RefreshGifts);
  GameResponse::Data::onEasterActivityLevelChanged.Subscribe(this, &This::RefreshChangedLevels);
  for (EasterLevelItemComp* const item : m_levelPanelComp->GetAllBelow<EasterLevelItemComp>())
    Subscribe(item->onTouch, &This::OnTouchLevel);
}

void Panel_ActvityEasterDetailView::OnBeforeShow(UIWindowContextData* showData)
{
  ActivityWindow::OnBeforeShow(showData);
  m_data = NetDataHelper::GetValidEasterActivityData();
  if (!m_data)
    return Leave();
  for (const EasterActivityLevelData& level : m_data->levelDatas)
    RefreshLevel(level.id);
  RefreshGifts();
  m_progress.Kill();
  m_progressRect->Get<Image>()->SetFill(GetProgress());
  m_time->SetEndTime(m_data->endDt, [](TimeSpan rest) {
    return Format(DataHelper::GetLocalizationText("Event ends in {0}"), GetEasterClock(rest));
  });

  static constexpr const char* sources[] = {"entrence_icon", "banner", "window"};
  const EnterType* const from = OpenedWith<EnterType>(showData);
  Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::show_activity_details_page, {},
                                     sources[from ? int(*from) : 0]);
  NetDataHelper::SetInEasterActivity();
  m_isVisiting = true;
}

void Panel_ActvityEasterDetailView::OnAfterShow(UIWindowContextData* showData)
{
  ActivityWindow::OnAfterShow(showData);
  if (!m_data)
    return;
  m_offersGift = true;
  CheckToShowGuide();
}

void Panel_ActvityEasterDetailView::OnAfterHide(UIWindowContextData* hideData)
{
  ActivityWindow::OnAfterHide(hideData);
  OutActivity();
}

void Panel_ActvityEasterDetailView::OnDestroyWindow()
{
  ActivityWindow::OnDestroyWindow();
  OutActivity();
}

void Panel_ActvityEasterDetailView::OutActivity()
{
  if (!std::exchange(m_isVisiting, false))
    return;
  Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_activity_back, {}, {}, {},
                                     int(NetDataHelper::SetOutEasterActivityAndGetTime()));
}

// Called when the egg game covers this window or starts to close. The played level is taken from the game,
// because the player may have touched another egg while the game was loading.
void Panel_ActvityEasterDetailView::OnCovered(bool isCovered)
{
  m_isCovered = isCovered;
  if (const auto* const game = isCovered ? UIManager::Instance()->GetWindow<EasterEggGamePanel>() : nullptr) {
    m_playedLevel = game->GetSceneIndex() + 1;
    NetDataHelper::SetEasterAcitityLevelStatus(m_playedLevel, finished);
  }
  GetContent().SetActive(!isCovered);
  if (isCovered || !m_data)
    return;
  RefreshLevel(m_playedLevel);
  m_offersGift = true;
}

void Panel_ActvityEasterDetailView::OnUpdate()
{
  ActivityWindow::OnUpdate();
  if (!m_data || m_isCovered || !IsShown() || IsLock())
    return;
  if (!m_data->IsOpne)
    Leave();
  if (m_offersGift && UIManager::Instance()->GetCurrentTopWindow() == this) {
    m_offersGift = false;
    CheckToGetGiftReward();
  }
  const int second = DataHelper::GetTime().Second();
  if (std::exchange(m_lastSecond, second) == second)
    return;
  for (const EasterActivityLevelData& level : m_data->levelDatas)
    GetItem(level.id).ShowTime();
}

EasterLevelItemComp& Panel_ActvityEasterDetailView::GetItem(int id) const
{
  return *m_levelPanelComp->Find("EasterLevel_" + std::to_string(id))->Get<EasterLevelItemComp>();
}

void Panel_ActvityEasterDetailView::RefreshLevel(int id)
{
  const EasterActivityLevelData* const level = m_data->GetLevelData(id);
  if (!level)
    return;
  if (level->status == canUnlock)
    // Preloads the scene's pictures, because a touch now opens the scene.
    Resources::Preload(EggPicture::GetPictures(id - 1), this);
  GetItem(id).SetData(*level, m_data->gameRecord.GetRecord(id - 1));
}

void Panel_ActvityEasterDetailView::RefreshGifts()
{
  if (!m_data)
    return;
  for (const EasterActivityGiftInfo& gift : m_data->giftInfos) {
    if (const SceneObject* const object = m_giftPanelComp->Find("EasterGift_" + std::to_string(gift.id)))
      object->Get<EasterGiftItemComp>()->SetData(gift);
  }
}

float Panel_ActvityEasterDetailView::GetProgress() const
{
  return float(m_data->GetUnlockLevelCount()) / float(m_data->levelDatas.size());
}

// Refreshes the scenes whose status has changed. The wait for a scene can also end while the window is open.
void Panel_ActvityEasterDetailView::RefreshChangedLevels()
{
  if (!m_data || !IsShown())
    return;
  for (const EasterActivityLevelData& level : m_data->levelDatas) {
    if (GetItem(level.id).GetStatus() != level.status)
      RefreshLevel(level.id);
  }
}

void Panel_ActvityEasterDetailView::OnClickButton(SceneObject& button)
{
  ActivityWindow::OnClickButton(button);
  if (button.name == "btn_info")
    Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_guide);
}

static const char* GetStatusName(const EasterActivityLevelData& level)
{
  if (level.status >= unlocked)
    return "unlock";
  if (level.status == canUnlock)
    return "lock_shaking";
  return level.CanUnlockByAd(DataHelper::GetTime()) ? "locked_ad" : "locked";
}

void Panel_ActvityEasterDetailView::OnTouchLevel(int id)
{
  const EasterActivityLevelData* const level = m_data ? m_data->GetLevelData(id) : nullptr;
  if (!level || IsLock())
    return;
  Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_pic, "pic_id:" + std::to_string(id), {},
                                     GetStatusName(*level));
  if (level->status >= unlocked)
    EasterEggMemoryData::LoadGame(id - 1);
  else if (level->status == canUnlock)
    TryToUnlockLevel(id);
  else if (level->CanUnlockByAd(DataHelper::GetTime()))
    DoWatchAd(id);
}

// Unlocks the scene and saves that at once. The animation afterwards only shows it.
void Panel_ActvityEasterDetailView::TryToUnlockLevel(int id)
{
  if (!NetDataHelper::SetEasterAcitityLevelStatus(id, unlocked))
    return;
  constexpr float opening = 2, filling = 1, pause = 0.3f;
  GetItem(id).PlayUnlockAnim();
  m_progress.Kill();
  m_progress = Tween();
  m_progress.AppendInterval(opening)
      .Append(FillTo(*m_progressRect->Get<Image>(), GetProgress(), filling))
      .AppendInterval(pause)
      .AppendCall([this] { m_offersGift = true; });
}

void Panel_ActvityEasterDetailView::DoWatchAd(int id)
{
  TokenOrVideo::Ask(this, {.label = "easter",
                           .scene = Scenes_ShowAd::activity_pic,
                           .takesTokens = false,
                           .give = [id](TokenOrVideo::Paid) {
                             return NetDataHelper::SetEasterAcitityLevelStatus(id, canUnlock);
                           }});
}

// Shows a guide to the first scene on the player's first visit.
void Panel_ActvityEasterDetailView::CheckToShowGuide()
{
  if (!NetDataHelper::ResetEasterActivityNeedRedTip())
    return;
  Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::show_newuser_guide);
  ButtonGuide::Show(this, "", {{ButtonGuide::Point, "EasterLevel_1", "An egg waits for you", true}});
}

// Shows the next gift that can be received. Once the player has taken it, it is paid and the one after it is
// shown.
void Panel_ActvityEasterDetailView::CheckToGetGiftReward()
{
  const EasterActivityGiftInfo* const gift = m_data->GetCanReceiveGiftInfo();
  if (!gift)
    return;
  const auto [hints, tokens] = gift->GetGiftReward();
  Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::show_reward_claimed);
  const auto take = [id = gift->id, window = Ref<Panel_ActvityEasterDetailView>(this)](bool isClaimed) {
    if (!isClaimed)
      return;
    Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_reward_claim);
    NetDataHelper::PayEasterGift(id);
    if (window)
      window->m_offersGift = true;
  };
  RewardWindow_Common::ShowView({.hint = hints, .token = tokens, .onClickAction = take});
}

}  // namespace vessa
