#include "season/SeasonEndClock.h"

#include "activities/common/Panel_ActivityInfo.h"
#include "engine/scene/SceneObject.h"
#include "framework/tools/StaticTools_parse.h"
#include "season/SeasonMgr.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

static DateTime GetEnd()
{
  return StaticTools_parse::TimeTickToDt_Local(SeasonMgr::Instance()->GetSeasonEndTimestamp());
}

void SeasonEndClock::OnCreated()
{
  Subscribe(m_btnClick->Get<Button>()->onClick, &SeasonEndClock::OnClick);
  Subscribe(m_countDown->onEnd, &SeasonEndClock::OnEnd);
}

void SeasonEndClock::Refresh()
{
  const bool isShown = SeasonMgr::Instance()->CanShowSeasonEndTip();
  GetObject().SetActive(isShown);
  if (isShown)
    m_countDown->SetEndTime(GetEnd(), &GameUtil::GetActivityTimeShowStr);
}

float SeasonEndClock::PlayAni()
{
  constexpr float length = 3;
  if (!IsActive())
    return 0;
  m_skeletal->PlayOnce("Icon");
  return length;
}

void SeasonEndClock::OnClick()
{
  Panel_ActivityInfo::ShowView(this, {.content = "SeasonEndContent", .endTime = GetEnd()});
}

void SeasonEndClock::OnEnd()
{
  SeasonMgr::Instance()->CheckSeasonState();
}

}  // namespace vessa
