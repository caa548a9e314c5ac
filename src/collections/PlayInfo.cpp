#include "collections/PlayInfo.h"

#include "data/DataHelper.h"
#include "data/GlobalData.h"

namespace vessa {

static std::string DescribePaintTime(float totalSeconds)
{
  const auto seconds = std::int64_t(totalSeconds);
  return seconds >= 60'000'000 ? "999999+" : std::to_string(seconds / 60);
}

void PlayInfo::Refresh()
{
  m_lb_activeDay->Show(std::to_string(GlobalData::activeDayCount));
  m_lb_finishCount->Show(std::to_string(DataHelper::GetRecordFinishedPicCount()));
  m_lb_totalPaintTime->Show(DescribePaintTime(DataHelper::GetTotalPaintTime()));
}

}  // namespace vessa
