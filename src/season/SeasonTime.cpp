#include "season/SeasonTime.h"

#include "framework/tools/StaticTools_parse.h"
#include "season/SeasonMgr.h"
#include "ui/screen/GameUtilUI.h"

namespace vessa {

void SeasonTime::OnEnabled()
{
  CountDownComp::OnEnabled();
  if (const std::int64_t end = SeasonMgr::Instance()->GetSeasonEndTimestamp())
    SetEndTime(StaticTools_parse::TimeTickToDt_Local(end),
               m_inDays ? ToText(&GameUtil::GetActivityTimeShowStr) : ToText());
}

}  // namespace vessa
