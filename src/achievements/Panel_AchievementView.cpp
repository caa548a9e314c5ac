#include "achievements/Panel_AchievementView.h"

#include "achievements/Panel_AchievementDetailView.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static constexpr Vec2 titleSize{990, 276}, itemSize{480, 560};

void Panel_AchievementView::ShowWindow()
{
  UIManager::Instance()->PrepareWindow<Panel_AchievementView>(
      [] { UIManager::Instance()->ShowWindow<Panel_AchievementView>(); });
}

float Panel_AchievementView::GetScale()
{
  return std::max(1.0f, GameUtil::GetCanvasRatio().x);
}

void Panel_AchievementView::OnInit()
{
  m_scrollView->Init();
  const float scale = GetScale();
  const Padding& padding = m_scrollView->GetPadding();
  m_scrollView->SetPadding(
      {padding.left * scale, padding.right * scale, padding.top * scale, padding.bottom * scale});
  m_scrollView->SetSpace(m_scrollView->GetSpace() * scale);
  Subscribe(GameResponse::Data::onAchievementRewardInfoChanged, &Panel_AchievementView::RefreshItems);
  // A new day can change the achievement that counts days.
  Subscribe(GameResponse::Common::onAfterEnterTomorrow, &Panel_AchievementView::RefreshItems);
}

void Panel_AchievementView::OnBeforeShow(UIWindowContextData*)
{
  const float scale = GetScale();
  m_scrollView->AddData(
      std::make_shared<ScrollViewItemData>("AchievementTitleComp", std::any(), titleSize * scale, true));
  for (const AchievementInfo* const info : DataHelper::GetAchievementInfoList())
    m_scrollView->AddData(std::make_shared<ScrollViewItemData>(
        "AchievementItem", AchievementKeyData{info->type, info->picClassId}, itemSize * scale));
  m_scrollView->SetContentPosition({}, true);
  m_scrollView->Refresh(true);
}

void Panel_AchievementView::OnAfterHide(UIWindowContextData*)
{
  m_scrollView->ClearImmediately();
}

}  // namespace vessa
