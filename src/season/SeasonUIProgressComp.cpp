#include "season/SeasonUIProgressComp.h"

#include <algorithm>

#include "activities/common/RewardBubble.h"
#include "analytics/ActivityEvents.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/scene/Templates.h"
#include "framework/events/Data.h"
#include "rewards/PlayerRewards.h"
#include "season/SeasonFlowers.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

using StatisticsHelper::ActionSeason;
using StatisticsHelper::Send_Act_Season;

void SeasonLevelItem::OnCreated()
{
  Subscribe(GetObject().Get<Button>()->onClick, &SeasonLevelItem::OnClick);
}

void SeasonLevelItem::Show(int index)
{
  using enum SeasonFlowers::LevelState;
  const SeasonFlowers::LevelState state = SeasonFlowers::GetLevelState(index);
  m_index = index;
  GetObject().name = Format("level_{0}", index + 1);
  GetObject().SetActive(true);
  m_later->SetActive(state == CanNotGet);
  m_now->SetActive(state == CanGet);
  m_taken->SetActive(state == HaveGot);
}

void SeasonLevelItem::PlaySwitchAnim()
{
  Show(m_index);
  m_now->SetScale(0.4f);
  Tween().Join(ScaleTo(*m_now, 1, 0.45f).With(Ease::OutBack));
}

// Takes the reward, or shows a preview of it. The same analytics report is sent in either case.
void SeasonLevelItem::OnClick()
{
  if (m_taken->IsActive())
    return;
  Send_Act_Season(ActionSeason::clk_get_season_reward, {}, m_index + 1);
  if (m_now->IsActive())
    return GetReward();
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  const auto reward = season ? ReadSeasonReward(season->SeasonRewards[m_index]) : std::nullopt;
  PromisedRewards rewards;
  if (reward)
    rewards.AddProp(reward->type, reward->count);
  RewardBubble::Show(GetObject(), rewards.ForPlayer());
}

void SeasonLevelItem::GetReward()
{
  const HeldProps untilTheyFly;
  const std::optional<AddPropInfo> reward = SeasonProxy::Get()->GatherProgressReward(m_index);
  Show(m_index);
  if (!reward)
    return;
  Send_Act_Season(ActionSeason::get_season_reward_success, {}, m_index + 1);
  PromisedRewards rewards;
  rewards.AddProp(reward->type, reward->count);
  rewards.ForPlayer().Show(this, Format(DataHelper::GetLocalizationText("Trophy Level {0}"), m_index + 1));
}

void SeasonUIProgressComp::OnCreated()
{
  Subscribe(m_btnCup->onClick, &SeasonUIProgressComp::OnClickCup);
}

void SeasonUIProgressComp::OnEnabled()
{
  SubscribeWhileShown(GameResponse::Data::OnSeasonInnerRedDotChange, &SeasonUIProgressComp::Refresh);
}

void SeasonUIProgressComp::ShowAsStored()
{
  m_isWaiting = false;
  Refresh();
}

int SeasonUIProgressComp::CountStages() const
{
  return std::min(SeasonFlowers::GetFinishedFlowerCount(), SeasonFlowers::GetSeasonNormalFlowerCount());
}

static float GetShare(int blooms, int levels)
{
  return levels > 0 ? std::min(1.0f, float(blooms) / float(levels)) : 0;
}

void SeasonUIProgressComp::Refresh()
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  if (!season || m_isWaiting)
    return;
  const int levels = int(season->SeasonRewards.size());
  while (int(m_items.size()) < levels)
    m_items.push_back(Templates::Make("ui/GardenLevel", *m_levels)->Get<SeasonLevelItem>());
  for (int i = 0; i < int(m_items.size()); ++i) {
    if (i < levels)
      m_items[i]->Show(i);
    else
      m_items[i]->GetObject().SetActive(false);
  }
  m_progressBar->SetFill(GetShare(SeasonFlowers::GetFinishedFlowerCount(), levels));
  m_cup->GetSkeleton()->Play(0, Format("Stage{0}", CountStages()), false);
}

void SeasonUIProgressComp::OnClickCup()
{
  Panel_CommonTipView::ShowView("Complete flower cultivation to upgrade trophy level.");
}

// Animates that a flower has bloomed: it appears in the vase if fillsVase is true, the garland grows, and the
// next reward becomes available.
Sequence SeasonUIProgressComp::PlayBloom(bool fillsVase)
{
  const int levels = int(m_items.size()), blooms = SeasonFlowers::GetFinishedFlowerCount();
  SeasonMgr::PlaySound("harvest_levelup");
  Sequence show = Tween();
  if (fillsVase)
    show.InsertCall(0.16f,
                    [this] { m_cup->GetSkeleton()->Play(0, Format("CupSwitch{0}", CountStages()), false); });
  show.Insert(0.25f, FillTo(*m_progressBar, GetShare(blooms, levels), 0.9f).With(Ease::InOutSine));
  if (blooms > 0 && blooms <= levels)
    show.InsertCall(0.95f, [item = m_items[blooms - 1]] { item->PlaySwitchAnim(); });
  show.Insert(1.15f, {.seconds = 0.5f});
  return show.OnComplete([this] { ShowAsStored(); });
}

}  // namespace vessa
