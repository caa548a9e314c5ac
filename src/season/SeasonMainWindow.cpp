#include "season/SeasonMainWindow.h"

#include <algorithm>

#include "analytics/ActivityEvents.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "framework/GameEvents.h"
#include "framework/events/Data.h"
#include "framework/tools/ParseHelper.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "season/Panel_GotFlowerView.h"
#include "season/SeasonFlowers.h"
#include "season/SeasonMgr.h"
#include "season/SeasonNutrients.h"
#include "season/SeasonSpecialFlowerWindow.h"
#include "season/SeasonWarehouse.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/Panel_CommonTipView.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::ActionSeason;
using StatisticsHelper::Send_Act_Season;

static constexpr char shelves[] = "Panel_WarehouseMainView";

void SeasonMainWindow::OnInit()
{
  ActivityWindow::OnInit();
  m_btn_collect->SetActive(UIManager::IsRegistered(shelves));
  m_entrances.clear();
  for (ActivityEntrance* const entrance : GetObject().GetAllBelow<ActivityEntrance>())
    m_entrances.push_back(entrance);
  Subscribe(m_seeds->onTake, &SeasonMainWindow::OnTakeSeed);
  Subscribe(m_flowers->onSown, &SeasonMainWindow::CheckGuideSoon);
  Subscribe(GameResponse::Data::OnSeasonFlowerSwitch, &SeasonMainWindow::CheckGuideSoon);
  Subscribe(UIManager::Instance()->TopWindowChanged, &SeasonMainWindow::CheckGuideSoon);
  if (SeasonProxy* const season = SeasonProxy::Get())
    Subscribe(season->onRecordReplaced, &SeasonMainWindow::OnRecordReplaced);
  Subscribe(m_nutrients->onAdd, &SeasonMainWindow::OnClickAdd);
  Subscribe(GameResponse::Data::OnSeasonStateChange, &SeasonMainWindow::OnSeasonStateChange);
  Subscribe(GameResponse::Data::UpdateNpkCount, &SeasonMainWindow::RefreshNutrients);
  eventOf<ActivityEventType::Data_Warehouse_DataChanged_>.Subscribe(
      this, &SeasonMainWindow::RefreshCollectBtnRedDot);
}

void SeasonMainWindow::OnBeforeShow(UIWindowContextData* showData)
{
  ActivityWindow::OnBeforeShow(showData);
  Send_Act_Season(ActionSeason::show_season_page);
}

// Called after the window was activated, so all child components are initialized by now.
void SeasonMainWindow::OnShow(UIWindowContextData*)
{
  Begin();
}

void SeasonMainWindow::Begin()
{
  if (!SeasonMgr::Instance()->CanShowEntrance())
    return Leave();
  RefreshInfo();
  RefreshCollectBtnRedDot();
  m_flowers->Begin();
  m_seeds->Refresh();
  m_progress->ShowAsStored();
}

void SeasonMainWindow::OnAfterShow(UIWindowContextData* showData)
{
  ActivityWindow::OnAfterShow(showData);
  m_turns = Run(TakeTurns(this));
  m_guideOwner = std::make_unique<Tracked>();
  CheckGuide();
}

void SeasonMainWindow::OnBeforeHide(UIWindowContextData* hideData)
{
  EndShow();
  m_turns.Stop();
  m_guideOwner = nullptr;
  ActivityWindow::OnBeforeHide(hideData);
}

void SeasonMainWindow::GiveBack()
{
  SeasonMgr::Instance()->GiveBackPictures();
}

void SeasonMainWindow::OnRecordReplaced()
{
  EndShow();
  if (IsShown() && GetContent().IsActive())
    Begin();
}

// Hides the garden while another event window covers it, and refreshes it afterwards.
void SeasonMainWindow::OnCovered(bool isCovered)
{
  if (isCovered)
    EndShow();
  GetContent().SetActive(!isCovered);
  if (!isCovered && IsShown()) {
    Begin();
    CheckGuide();
  }
}

void SeasonMainWindow::OnSeasonStateChange()
{
  if (SeasonMgr::Instance()->CanShowEntrance())
    RefreshInfo();
  else
    Leave();
}

static std::string GetDay(const std::string& time)
{
  const auto parts = ParseHelper::ParseNumbers(time, ',');
  return parts.size() > 2 ? Format("{0}.{1}", parts[1], parts[2]) : "";
}

void SeasonMainWindow::RefreshInfo()
{
  const SeasonMgr& season = *SeasonMgr::Instance();
  const auto& row = *season.GetCurSeasonConfig();
  m_title->SetText(DataHelper::GetCupTitle(row.Id));
  m_description->SetText("", "Season {0}",
                         Format("  \u00b7  {0}-{1}", GetDay(row.StartTime), GetDay(row.ValidEndTime)),
                         {std::to_string(row.Id)});
  m_btnAdd->SetActive(season.IsInValidTime());
  m_waterTip->SetText(season.IsInValidTime() ? "Pictures bring water" : "Pictures bring no more water");
  m_seasonEndClock->Refresh();
  RefreshNutrients();
}

void SeasonMainWindow::RefreshNutrients()
{
  m_nutrients->SetCount(SeasonProxy::Get()->GetNpkCount());
}

void SeasonMainWindow::RefreshCollectBtnRedDot()
{
  m_collectDot->SetActive(DataHelper::GetWarehouseFlowerRewardCount() > 0);
}

// Animates the entrances of the garden's games and the countdown one after the other, in an endless loop, to
// draw attention to them.
Routine SeasonMainWindow::TakeTurns(SeasonMainWindow* self)
{
  constexpr double pause = 2;
  for (;;) {
    for (std::size_t i = 0; i <= self->m_entrances.size(); ++i) {
      const bool isClock = i == self->m_entrances.size();
      const float time = isClock ? self->m_seasonEndClock->PlayAni() : self->m_entrances[i]->PlayAni();
      if (time > 0)
        co_yield Seconds{time + pause};
    }
    co_yield Seconds{pause};
  }
}

void SeasonMainWindow::OnClickButton(SceneObject& button)
{
  ActivityWindow::OnClickButton(button);
  if (&button == m_btnWatering.Get()) {
    OnClickWaterBtn();
  } else if (&button == m_btn_collect.Get()) {
    EndShow();
    UIManager::Instance()->ShowWindow(shelves);
  }
}

void SeasonMainWindow::OnTakeSeed(int flowerId)
{
  EndShow();
  if (flowerId == 0)
    return SeasonSpecialFlowerWindow::ShowView();
  SeasonProxy::Get()->SowFlower(flowerId);
  Send_Act_Season(ActionSeason::clk_claim_seed, flowerId);
  Send_Act_Season(ActionSeason::clk_claim_seed_success, flowerId);
  CheckGuideSoon();
}

void SeasonMainWindow::OnClickWaterBtn()
{
  SeasonProxy& proxy = *SeasonProxy::Get();
  const int flowerId = m_flowers->GetCurrentId();
  const SeasonFlowerSaveData* const flower = proxy.GetFlowerData(flowerId);
  if (!m_show.IsDone() || !flower || flower->Level == 0)  // A seed must be sown first, which costs no water.
    return;
  Send_Act_Season(ActionSeason::clk_use_nutrients, flowerId, flower->Exp, {}, flower->Level);
  if (proxy.IsFlowerMaxLevel(flowerId))
    return Panel_CommonTipView::ShowView("This flower has bloomed");
  if (proxy.GetNpkCount() < 1)
    return OfferNutrients();
  SeasonMgr::Instance()->CanShowNoticeGuide = false;
  m_held.emplace();
  m_progress->WaitForBloom();
  m_show = Run(PlayWatering(this, proxy.AddFlowerExp(flowerId, proxy.GetNpkCount())));
}

void SeasonMainWindow::OnClickAdd()
{
  Send_Act_Season(ActionSeason::clk_get_nutrients);
  OfferNutrients();
}

void SeasonMainWindow::OfferNutrients()
{
  EndShow();
  if (!SeasonMgr::Instance()->IsInValidTime())
    return Panel_CommonTipView::ShowView("Pictures bring no more water this season");
  SeasonNutrients::ShowView(this);
}

// Plays the animations of one watering: water and growth, the reward, the vase, and the flower's flight to
// the collection.
Routine SeasonMainWindow::PlayWatering(SeasonMainWindow* self, Watering watering)
{
  const auto isStepOver = [self] { return !self->m_step.IsActive(); };
  self->m_step = self->m_flowers->PlayWatering(watering, self->m_can->GetSkeleton());
  co_yield Until{isStepOver};
  if (watering.reward) {
    CommonRewardAnimWindow::ShowView(
        {{.ItemType = watering.reward->type,
          .ItemGetNum = watering.reward->count,
          .ShowObjInitPos = self->m_flowers->GetRewardIcon().GetWorldPosition()}});
    self->m_step = self->Tween().AppendInterval(1.5f);
    co_yield Until{isStepOver};
  }
  self->m_held.reset();
  if (watering.HasGrown() && SeasonProxy::Get()->IsFlowerFinished(watering.flowerId)) {
    self->m_step = self->m_progress->PlayBloom(!SeasonProxy::IsFlowerSpecial(watering.flowerId));
    co_yield Until{isStepOver};
    self->m_hasJustBloomed = true;
    self->m_flowers->FadePots(false);
    const auto onFinish = [window = Ref<SeasonMainWindow>(self)] {
      if (!window)
        return;
      window->m_flowers->FadePots(true);
      window->CheckGuideSoon();
    };
    Panel_GotFlowerView::ShowView(SeasonMgr::GetSeasonFlowerConfig(watering.flowerId),
                                  self->m_btn_collect.Get(), onFinish);
  }
  self->m_progress->ShowAsStored();
  self->CheckGuideSoon();
}

// A touch completes the current part of the watering animation.
void SeasonMainWindow::OnUpdate()
{
  ActivityWindow::OnUpdate();
  const auto& touches = Input::GetTouches();
  if (m_step.IsActive() && std::ranges::find(touches, TouchPhase::Began, &Touch::phase) != touches.end())
    m_step.Complete();
}

void SeasonMainWindow::EndShow()
{
  m_held.reset();
  if (m_show.IsDone())
    return;
  m_show.Stop();
  m_step.Complete();
  m_progress->ShowAsStored();
}

// Checks the guide after a short delay, when the current touch has been handled and the previous guide step
// has closed.
void SeasonMainWindow::CheckGuideSoon()
{
  // Drops a guide that still waits for its button, because it may not be due any more.
  if (m_guideOwner && !UIManager::Instance()->IsWindowShown<ButtonGuide>())
    m_guideOwner = std::make_unique<Tracked>();
  After(0.3f, [this] { CheckGuide(); });
}

// Shows the first step of the guide that is due. Does nothing while another window is open or an animation is
// running.
void SeasonMainWindow::CheckGuide()
{
  const UIManager& windows = *UIManager::Instance();
  if (!IsShown() || IsLock() || !m_show.IsDone() || m_flowers->IsSowing() ||
      windows.IsWindowShown<ButtonGuide>() || UIManager::Instance()->GetCurrentTopWindow() != this)
    return;
  const SeasonMgr& season = *SeasonMgr::Instance();
  const int unsown = m_flowers->GetUnsownId(), current = m_flowers->GetCurrentId();
  const int seed = SeasonFlowers::HaveAllBloomed() ? 0 : SeasonFlowers::CanShowClickSeedGuide();
  const bool isNoticed = season.CanShowNoticeGuide && SeasonProxy::Get()->IsFlowerUpgradeCostEnough(current);
  constexpr char right[] = "btnArrowRight", left[] = "btnArrowLeft", can[] = "btnWatering";
  using enum ButtonGuide::Way;
  const struct {
    bool isDue;
    ButtonGuide::Step step;
  } rows[] = {
      {unsown != 0 && unsown == current, {Touch, "btnSow", "Touch the bag to sow it"}},
      {unsown != 0, {Touch, m_flowers->GetSideOfUnsown() > 0 ? right : left, "Your seed waits in its pot"}},
      {seed != 0, {Touch, Format("seed_{0}", seed), "Here is your seed. Sow it!"}},
      {current != 0 && SeasonFlowers::CanShowUpgradeFlowerGuide() == current,
       {Touch, can, "Touch the can to water your flower"}},
      {SeasonFlowers::CanShowGetProgressRewardGuide() != 0,
       {Touch, "level_1", "Your flower has brought you a present"}},
      {m_btn_collect->IsActive() && SeasonFlowers::CanShowClickCollectionGuide() != 0,
       {Touch, "btn_collect", "All that has bloomed stands on your shelves"}},
      {m_hasJustBloomed && SeasonFlowers::CanChooseSpecialFlower(),
       {Touch, "seed_special", "All your flowers bloom. Choose a special one!"}},
      {isNoticed, {Point, can, "", true}}};
  const auto row = std::ranges::find_if(rows, [](const auto& other) { return other.isDue; });
  if (row == std::end(rows))
    return;
  if (row->step.button == "btn_collect")
    SeasonProxy::Get()->RecordClickCollectionGuide();
  if (row->step.button == "seed_special")
    m_hasJustBloomed = false;
  ButtonGuide::Show(m_guideOwner.get(), "", {row->step});
}

}  // namespace vessa
