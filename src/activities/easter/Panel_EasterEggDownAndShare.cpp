#include "activities/easter/Panel_EasterEggDownAndShare.h"

#include "analytics/ActivityEvents.h"
#include "framework/ScreenOpeners.h"
#include "ui/screen/UITweenHelper.h"

namespace vessa {

using namespace StatisticsHelper;

void Panel_EasterEggDownAndShare::OnBeforeShow(UIWindowContextData* showData)
{
  const auto* const egg = OpenedWith<EasterGameRecord>(showData);
  m_egg = egg ? *egg : EasterGameRecord();
  m_card->SetData(m_egg, false);
}

void Panel_EasterEggDownAndShare::OnClickButton(SceneObject& button)
{
  const ScreenOpeners::Card card{.templateName = "ui/EasterCard",
                                 .fileName = "EaterEggActivity_" + std::to_string(m_egg.sceneIndex),
                                 .data = m_egg,
                                 .useHighResolution = true};
  if (&button == m_btn_close.Get()) {
    Hide();
  } else if (&button == m_btn_save.Get()) {
    ScreenOpeners::SaveCard(this, card, nullptr);
    Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_share_btn_save);
  } else if (&button == m_btn_share.Get()) {
    ScreenOpeners::ShareCard(this, card, nullptr);
    Send_Act_Easteregg_Activity_Funnel(Action_Easetregg::clk_share_btn_share);
  }
}

void Panel_EasterEggDownAndShare::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveUp(m_root.Get(), GetBgMask(), std::move(onComplete));
}

void Panel_EasterEggDownAndShare::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_root.Get(), GetBgMask(), std::move(onComplete));
}

}  // namespace vessa
