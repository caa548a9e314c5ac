#include "collections/daily/CalendarItem.h"

#include "collections/daily/CalendarMonth.h"
#include "data/DataHelper.h"
#include "framework/CInput.h"
#include "net/NetDataHelper.h"
#include "ui/windows/BaseWindow.h"

namespace vessa {

static CalendarItemDisplayType GetDisplayTypeOf(DateTime day)
{
  using enum CalendarItemDisplayType;
  const std::string picName = NetDataHelper::GetDailyPicNameByDate(day);
  if (DataHelper::IsPicHaveFinished(picName) && DataHelper::GetPictureProgress(picName) > 0.999999f)
    return Finished;
  const DateTime today = DataHelper::GetDate().Date();
  if (day > today || day < CalendarMonth::earliestDt)
    return Disable;
  const bool isBegun = DataHelper::IsPictureHasPainted(picName);
  if (day == today)
    return isBegun ? NowDayInprogress : NowDayNotStart;
  return isBegun ? Inprogress : NotStart;
}

void CalendarItem::OnCreated()
{
  Subscribe(m_btn_main->onClick, &CalendarItem::OnClickButton);
}

void CalendarItem::OnClickButton()
{
  // Ignored while the calendar is opening, because it can't be closed then.
  if (CInput::touchCount() <= 1 && !GetObject().GetAbove<BaseWindow>()->IsLock())
    onClick.Raise(m_day);
}

void CalendarItem::SetDay(DateTime day, int row)
{
  using enum CalendarItemDisplayType;
  m_day = day;
  m_displayType = GetDisplayTypeOf(day);
  const CalendarItemDisplayType type = m_displayType;
  const bool isBegun = type == Inprogress || type == NowDayInprogress;
  m_btn_main->GetObject().SetActive(true);
  m_btn_main->SetInteractable(type != Disable);
  m_obj_nowDay->SetActive(type == NowDayNotStart || type == NowDayInprogress);
  m_pan->GetObject().SetActive(type != Disable && type != Finished);
  m_pan->SetStyleColor(m_obj_nowDay->IsActive() ? "surface" : "raised");
  m_paint->GetObject().SetActive(isBegun || type == Finished);
  if (m_paint->GetObject().IsActive())
    m_paint->SetSprite((isBegun ? "days/dab-" : "days/paint-") + std::to_string(row + 1));
  m_txt_date->SetText(std::to_string(day.Day()));
  m_txt_date->SetStyleColor(type == Disable ? "quietText" : type == Finished ? "onAccent" : "text");
}

}  // namespace vessa
