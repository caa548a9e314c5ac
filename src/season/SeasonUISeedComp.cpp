#include "season/SeasonUISeedComp.h"

#include "analytics/ActivityEvents.h"
#include "engine/base/Format.h"
#include "engine/scene/Templates.h"
#include "framework/events/Data.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/StaticTools_parse.h"
#include "season/SeasonFlowers.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

using StatisticsHelper::ActionSeason;

void SeasonUISeed::OnCreated()
{
  Subscribe(GetObject().Get<Button>()->onClick, &SeasonUISeed::OnClick);
  Subscribe(m_countDown->onEnd, &SeasonUISeed::OnUnlocked);
}

void SeasonUISeed::SetFlower(int flowerId)
{
  const SeasonMgr& season = *SeasonMgr::Instance();
  const bool isSpecial = flowerId == 0;
  const bool canGet =
      isSpecial ? SeasonFlowers::HaveAllBloomed() : SeasonProxy::Get()->GetFlowerData(flowerId) != nullptr;
  m_flowerId = flowerId;
  GetObject().SetActive(true);
  GetObject().name = isSpecial ? "seed_special" : Format("seed_{0}", flowerId);
  m_get->SetActive(canGet && !isSpecial);
  m_wait->SetActive(!canGet && !isSpecial);
  m_lock->SetActive(!canGet && isSpecial);
  if (m_dot)
    m_dot->SetActive(isSpecial && SeasonFlowers::CanChooseSpecialFlower());
  if (isSpecial)
    return;
  m_icon->SetSprite(SeasonMgr::GetSeasonFlowerConfig(flowerId)->SeedIcon);
  if (!canGet)
    m_countDown->SetEndTime(StaticTools_parse::TimeTickToDt_Local(season.GetFlowerUnlockTimestamp(flowerId)));
}

void SeasonUISeed::OnUnlocked()
{
  SeasonMgr::Instance()->CheckSeasonState();
}

void SeasonUISeed::OnClick()
{
  if (m_lock->IsActive())
    return Panel_CommonTipView::ShowView("Unlocks after cultivating 5 flowers.");
  if (m_wait->IsActive()) {
    StatisticsHelper::Send_Act_Season(ActionSeason::clk_claim_seed, m_flowerId);
    return Panel_CommonTipView::ShowView("You can receive it when the countdown ends");
  }
  onTake.Raise(m_flowerId);
}

void SeasonUISeedComp::OnCreated()
{
  Subscribe(m_special->onTake, &SeasonUISeedComp::OnTake);
}

void SeasonUISeedComp::OnEnabled()
{
  SubscribeWhileShown(GameResponse::Data::OnSeasonFlowerDataChange, &SeasonUISeedComp::Refresh);
  SubscribeWhileShown(GameResponse::Data::OnSeasonInnerRedDotChange, &SeasonUISeedComp::Refresh);
}

void SeasonUISeedComp::Refresh()
{
  const std::vector<int> flowers = SeasonFlowers::GetSeasonUISeedDataList();
  while (m_seeds.size() < flowers.size()) {
    SeasonUISeed* const seed = Templates::Make("ui/GardenSeed", *m_seedRoot)->Get<SeasonUISeed>();
    seed->GetObject().SetSiblingIndex(int(m_seeds.size()));
    Subscribe(seed->onTake, &SeasonUISeedComp::OnTake);
    m_seeds.push_back(seed);
  }
  for (std::size_t i = 0; i < m_seeds.size(); ++i) {
    if (i < flowers.size())
      m_seeds[i]->SetFlower(flowers[i]);
    else
      m_seeds[i]->GetObject().SetActive(false);
  }
  m_special->SetFlower(0);
}

}  // namespace vessa
