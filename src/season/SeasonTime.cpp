#include "season/SeasonTime.h"

#include "framework/GameUtil.h"
#include "framework/StaticTools_parse.h"
#include "season/SeasonMgr.h"
#include "ui/GameUtilUI.h"

namespace vessa {

void SeasonTime::OnCreated()
{
  m_agent = &GetObject().GetOrAdd<CountDownAgent>();
  m_agent->m_actionPreSecond.Set(this, [this](TimeSpan rest) {
    GetObject().Get<Text>()->SetText(m_inDays ? GameUtil::GetActivityTimeShowStr(rest)
                                              : GameUtil::GetTimeShowStr(rest));
  });
}

void SeasonTime::OnEnabled()
{
  if (const std::int64_t end = SeasonMgr::Instance()->GetSeasonEndTimestamp())
    m_agent->SetEndTime(StaticTools_parse::TimeTickToDt_Local(end));
}

}  // namespace vessa
