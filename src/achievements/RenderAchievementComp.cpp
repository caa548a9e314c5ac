#include "achievements/RenderAchievementComp.h"

namespace vessa {

void RenderAchievementComp::SetData(const std::any& data, bool)
{
  const auto* const badge = std::any_cast<AchievementUIData>(&data);
  if (!badge)
    return;
  m_iconComp->Show(*badge);
  m_titelTxt->SetText(badge->title);
  m_tipTxt->SetText(badge->content);
  m_timeTxt->SetText(badge->date);
}

}  // namespace vessa
