#include "achievements/Panel_AchievementDetailView.h"

#include "achievements/AchievementDetailItem.h"
#include "analytics/ToolEvents.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void Panel_AchievementDetailView::ShowView(const AchievementKeyData& key)
{
  UIManager::Instance()->PrepareWindow<Panel_AchievementDetailView>([key] {
    UIManager::Instance()->ShowWindow<Panel_AchievementDetailView>(
        std::make_shared<UIWindowContextData>("config", key));
  });
}

void Panel_AchievementDetailView::OnInit()
{
  m_pageView->Init();
  Subscribe(m_pageView->OnBeginScrollToItem, &Panel_AchievementDetailView::OnBeginScrollToItem);
  Subscribe(GameResponse::Data::onAchievementRewardInfoChanged, &Panel_AchievementDetailView::RefreshItems);
  // A new day can change the achievement that counts days.
  Subscribe(GameResponse::Common::onAfterEnterTomorrow, &Panel_AchievementDetailView::RefreshItems);
}

void Panel_AchievementDetailView::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const key = OpenedWith<AchievementKeyData>(showData);
  const AchievementInfo* const info =
      key ? DataHelper::GetAchievementInfo(key->type, key->picClassId) : nullptr;
  if (!info)
    return;
  const Vec2 size = m_pageView->GetViewport().GetRect().Size();
  // The touched tier has a page even if it has become impossible since the list was shown.
  const std::size_t count = std::max(info->GetPossibleTiers().size(), std::size_t(key->rewardId) + 1);
  for (const AchievementRewardInfo& tier : std::span(info->rewardInfoList).first(count))
    m_pageView->AddData(std::make_shared<ScrollViewItemData>(
        "AchievementDetailItem", AchievementKeyData{info->type, info->picClassId, tier.id}, size));
  m_pageView->InitItem(key->rewardId);
  m_pointComp->Show(m_pageView->GetDataCount(), key->rewardId);
  StatisticsHelper::Send_V_Achievement(
      StatisticsHelper::Action_V_Achievement::show,
      AchievementUIDataHelper::GetAchievementUIData(*info, info->rewardInfoList.at(key->rewardId))
          .GetStatisticsTypeStr());
}

void Panel_AchievementDetailView::OnAfterHide(UIWindowContextData*)
{
  m_pageView->ClearImmediately();
}

void Panel_AchievementDetailView::OnClickButton(SceneObject& button)
{
  if (&button == m_closeBtn.Get())
    Hide();
}

// Closes the window after a touch beside it or the back key. Plays the sound of a button, because only real
// buttons do so by themselves.
void Panel_AchievementDetailView::Leave()
{
  GameSoundHelp::PlaySound2D("btn_0813");
  Hide();
}

void Panel_AchievementDetailView::OnBeginScrollToItem(ScrollViewItem* page, bool)
{
  m_pointComp->Show(m_pageView->GetDataCount(), page->GetDataIndex());
}

SceneObject* Panel_AchievementDetailView::GetStartRect(PropType type)
{
  const auto* const page = static_cast<AchievementDetailItem*>(m_pageView->GetMainItem());
  return page ? page->GetRewardIcon(type) : nullptr;
}

}  // namespace vessa
