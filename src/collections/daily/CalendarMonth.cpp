#include "collections/daily/CalendarMonth.h"

#include "analytics/ToolEvents.h"
#include "engine/drawing/Resources.h"
#include "framework/events/Screens.h"
#include "net/NetDataHelper.h"

namespace vessa {

const DateTime CalendarMonth::earliestDt(2020, 4, 25);

// Returns whether all days of the month are loaded. They are loaded from the newest to the oldest, so the
// first day of the month comes last.
bool CalendarMonth::CheckMonthHaveData(DateTime month)
{
  const DateTimeRangeResult range = NetDataHelper::GetDailyDateRange();
  return (range.haveNetData || range.haveLocalData) &&
         (range.endDt <= std::max(month, earliestDt) || NetDataHelper::IsDailyListEnd());
}

void CalendarMonth::OnInit()
{
  PageViewItem::OnInit();
  constexpr int mostDays = 6 * 7;  // a month can touch six weeks
  const SceneObject& first = m_itemArray.front()->GetObject();
  while (m_itemArray.size() < mostDays)
    m_itemArray.push_back(first.CopyTo(*first.GetParent()).Get<CalendarItem>());
  for (const Ref<CalendarItem>& item : m_itemArray)
    Subscribe(item->onClick, &CalendarMonth::OnClickDay);
}

void CalendarMonth::OnRefreshData(int, const std::any& data)
{
  m_itemDt = std::any_cast<DateTime>(data);
  m_wasLoading = false;
  LoadPicture();
  RefreshUI();
}

void CalendarMonth::OnRecycle()
{
  m_fade.Complete();
  m_picture->SetTexture(nullptr);
}

void CalendarMonth::LoadPicture()
{
  m_picture->SetTexture(nullptr);
  Resources::LoadTexture(this, "months/" + std::to_string(m_itemDt.Month()),
                         [this, month = m_itemDt](std::shared_ptr<Texture> texture) {
                           if (month == m_itemDt && IsUsing())
                             m_picture->SetTexture(std::move(texture));
                         });
}

void CalendarMonth::RefreshUI()
{
  const bool isLoaded = CheckMonthHaveData(m_itemDt);
  m_obj_loading->SetActive(!isLoaded);
  m_cg->GetObject().SetActive(isLoaded);
  const bool fadesIn = std::exchange(m_wasLoading, !isLoaded) && isLoaded;
  if (!isLoaded)
    return m_painted->SetShare(0);
  ShowDays(fadesIn);
  if (!fadesIn)
    return;
  m_fade.Complete();
  m_cg->SetAlpha(0);
  m_fade = Tween().Append(FadeTo(*m_cg, 1, 1));
}

void CalendarMonth::ShowDays(bool isNew)
{
  const int before = m_itemDt.DayOfWeek(), count = DateTime::DaysInMonth(m_itemDt.Year(), m_itemDt.Month());
  int finished = 0;
  for (int i = 0; i < int(m_itemArray.size()); ++i) {
    const int day = i - before;
    const bool isShown = day >= 0 && day < count;
    if (!isShown) {
      m_itemArray[i]->SetEmpty();
      continue;
    }
    m_itemArray[i]->SetDay(m_itemDt.AddDays(day), i / 7);
    finished += m_itemArray[i]->GetDisplayType() == CalendarItemDisplayType::Finished;
  }
  const float share = float(finished) / float(count);
  if (isNew)
    m_painted->MoveTo(share);
  else
    m_painted->SetShare(share);
}

void CalendarMonth::OnClickDay(DateTime day)
{
  StatisticsHelper::Send_calendar(StatisticsHelper::Action_Calendar_funnel::click_date,
                                  NetDataHelper::GetDailyPicNameByDate(day));
  UIBridge::onRequestDailyScrollToDt.Raise(RequestDailyScrollToDtArgs(day));
}

}  // namespace vessa
