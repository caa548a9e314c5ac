#include "achievements/AchievementItem.h"

#include "achievements/Panel_AchievementDetailView.h"
#include "achievements/Panel_AchievementView.h"
#include "config/Texts.h"
#include "engine/base/Format.h"

namespace vessa {

void AchievementItem::OnInit()
{
  ScrollViewItem::OnInit();
  m_content->SetScale(Panel_AchievementView::GetScale());
  Subscribe(m_totalBtn->onClick, &AchievementItem::OnClick);
}

static const AchievementInfo* GetInfo(const std::any& data)
{
  const auto& key = std::any_cast<const AchievementKeyData&>(data);
  return DataHelper::GetAchievementInfo(key.type, key.picClassId);
}

void AchievementItem::OnRefresh()
{
  const AchievementInfo* const info = GetInfo(GetMyData());
  m_content->SetActive(info != nullptr);
  if (!info)
    return;
  const AchievementUIData data =
      AchievementUIDataHelper::GetAchievementUIData(*info, AchievementUIDataHelper::GetCurrentTier(*info));
  m_iconComp->Show(data);
  m_titleTxt->SetText(data.title);
  m_desTxt->SetText(data.content);
  const int count = AchievementUIDataHelper::CountRewardsToGather(*info);
  m_redTip->SetActive(count > 0);
  m_redTip_count->SetText(std::to_string(count));
  const int done = std::min(data.curFinishCount, data.needFinishCount);
  m_progressComp->SetActive(data.status != AchievementRewardStatus::Get);
  m_bar->GetObject().SetActive(done > 0);
  m_bar->SetFillAmount(float(done) / data.needFinishCount);
  m_proegressTxt->SetText(Format("{0}/{1}", done, data.needFinishCount));
}

void AchievementItem::OnClick()
{
  if (const AchievementInfo* const info = GetInfo(GetMyData()))
    Panel_AchievementDetailView::ShowView(
        {info->type, info->picClassId, AchievementUIDataHelper::GetCurrentTier(*info).id});
}

void AchievementTitleComp::OnInit()
{
  ScrollViewItem::OnInit();
  m_content->SetScale(Panel_AchievementView::GetScale());
}

static std::pair<const char*, const char*> GetPraise(int reached, int total)
{
  if (reached < 1)
    return {"Get Started", "What will be your first achievement?"};
  if (reached < 11)
    return {"Great Start", "You're off to a great start. Keep going!"};
  if (reached < total - 1)
    return {"Going Strong", "You’re doing great! Can you get them all?"};
  return {"Master", "Bravo! you did it all!"};
}

void AchievementTitleComp::OnRefresh()
{
  const auto [reached, total] = AchievementUIDataHelper::GetTotalAchievementRewardStatus();
  const auto [title, content] = GetPraise(reached, total);
  m_titleTxt->SetText(DataHelper::GetLocalizationText(title));
  m_contentTxt->SetText(DataHelper::GetLocalizationText(content));
  m_progressTxt->SetText(Format("{0}/{1}", reached, total));
  m_bar->SetFillAmount(float(reached) / std::max(total, 1));
}

}  // namespace vessa
