#include "activities/cards/FlipEntranceContent.h"

#include <cmath>

#include "activities/cards/FlipCardActivityProxy.h"
#include "analytics/ActivityEvents.h"
#include "config/Texts.h"
#include "engine/base/Format.h"
#include "engine/base/PerRun.h"
#include "engine/widgets/Button.h"
#include "framework/Ask.h"
#include "framework/events/Screens.h"
#include "framework/tools/GameUtil.h"

namespace vessa {

using StatisticsHelper::Action_Flip_Activity_Funnel;

static PerRun<bool> hasSendShow;

void FlipEntranceContent::OnCreated()
{
  Subscribe(UIBridge::onFeaturePlacesChanged, &FlipEntranceContent::Refresh);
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
  const auto activity = Ask(&FlipCardActivityProxy::GetRunningActivity);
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
  m_timeTxt->SetText(
      rest.TotalDays() >= 1
          ? Format(DataHelper::GetLocalizationText("Last {0} Day"), int(std::ceil(rest.TotalDays())))
          : GameUtil::TimeSecondsToString(std::int64_t(rest.TotalSeconds()), true));
  // Texts that change each second, such as "23:59:59", get digits of equal width, so that they don't jitter.
  m_timeTxt->SetEvenDigits(rest.TotalDays() < 1);
}

void FlipEntranceContent::OnClick()
{
  Send_Flip_Activity_Funnel(Action_Flip_Activity_Funnel::clk_activity_icon_entrance);
}

}  // namespace vessa
