#include "activities/cards/FlipEntranceContent.h"

#include <cmath>

#include "activities/cards/FlipCardActivityProxy.h"
#include "analytics/ActivityEvents.h"
#include "config/Texts.h"
#include "engine/Button.h"
#include "engine/Format.h"
#include "framework/events/Data.h"
#include "framework/events/UIBridge.h"

namespace vessa {

using StatisticsHelper::Action_Flip_Activity_Funnel;

static PerRun<bool> hasSendShow;

void FlipEntranceContent::OnCreated()
{
  Subscribe(GameResponse::Data::onFlipCardTokenChanged, &FlipEntranceContent::OnTokenChanged);
  Subscribe(UIBridge::onUserClaimedReward_FlipCard, &FlipEntranceContent::OnClaimed);
  Subscribe(GetObject().Get<Button>()->onClick, &FlipEntranceContent::OnClick);
  m_countDown = &GetObject().GetOrAdd<CountDownAgent>();
  m_countDown->m_actionPreSecond.Set(this, [this](TimeSpan rest) { ShowTimeTxt(rest); });
  if (!hasSendShow.Exists()) {
    *hasSendShow = true;
    Send_Flip_Activity_Funnel(Action_Flip_Activity_Funnel::show_activity_icon_entrance);
  }
}

void FlipEntranceContent::Refresh()
{
  const FlipCardActivityProxy* const proxy = FlipCardActivityProxy::Get();
  const auto activity = proxy ? proxy->GetRunningActivity() : nullptr;
  if (!activity)
    return;
  m_title->SetText(activity->titleKey);
  if (activity->haveClaimRewardPic)
    m_desTxt->SetText("Completed");
  else
    m_desTxt->SetText("", "Flip Times:", std::to_string(activity->tokenCount));
  m_countDown->SetEndTime(activity->EndDt);
}

void FlipEntranceContent::ShowTimeTxt(TimeSpan rest) const
{
  const auto seconds = std::int64_t(std::max(0.0, rest.TotalSeconds()));
  m_timeTxt->SetText(
      rest.TotalDays() >= 1
          ? Format(DataHelper::GetLocalizationText("Last {0} Day"), int(std::ceil(rest.TotalDays())))
          : Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60));
}

void FlipEntranceContent::OnClick()
{
  Send_Flip_Activity_Funnel(Action_Flip_Activity_Funnel::clk_activity_icon_entrance);
}

}  // namespace vessa
