#include "collections/daily/Panel_Canlendar.h"

#include <algorithm>

#include "analytics/ToolEvents.h"
#include "collections/daily/CalendarMonth.h"
#include "config/Texts.h"
#include "data/DataHelper.h"
#include "engine/base/Format.h"
#include "engine/base/PerRun.h"
#include "framework/CInput.h"
#include "framework/events/Common.h"
#include "framework/events/NetLoad.h"
#include "framework/events/Screens.h"
#include "net/NetDataHelper.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/screen/UITweenHelper.h"

namespace vessa {

using StatisticsHelper::Action_Calendar_funnel;
using StatisticsHelper::Send_calendar;

static PerRun<DateTime> recordPreOpenDate;

static DateTime GetMonthOf(DateTime day)
{
  return DateTime(day.Year(), day.Month(), 1);
}

static int CountMonths(DateTime from, DateTime to)
{
  return (to.Year() - from.Year()) * 12 + to.Month() - from.Month();
}

void Panel_Canlendar::ForgetMonth()
{
  *recordPreOpenDate = {};
}

void Panel_Canlendar::OnInitProperty(UIWindowProperty& property)
{
  property.windowType = UIWindowType::Popup;
  property.bgMaskMode = UIWindowBgMaskMode::Black;
  property.bgMaskAlpha = 0.6f;
}

void Panel_Canlendar::OnInit()
{
  Subscribe(m_btn_close->onClick, &Panel_Canlendar::Leave);
  Subscribe(m_btn_page_pre->onClick, &Panel_Canlendar::OnClickPrevious);
  Subscribe(m_btn_page_next->onClick, &Panel_Canlendar::OnClickNext);
  m_cPageView->Init();
  Subscribe(m_cPageView->OnBeginScrollToItem, &Panel_Canlendar::OnPageTurns);
  Subscribe(GameResponse::NetLoad::onAfterFinishLoadDailyPictureList, &Panel_Canlendar::OnDaysLoaded);
  Subscribe(GameResponse::Common::onAfterEnterTomorrow, &Panel_Canlendar::OnEnterTomorrow);
  Subscribe(UIBridge::onRequestDailyScrollToDt, &Panel_Canlendar::OnDayChosen);
  const float scale = GameUtil::GetCanvasRatio().x;
  m_rect_scaleRoot->SetScale({scale, scale, scale});
}

void Panel_Canlendar::OnBeforeShow(UIWindowContextData*)
{
  Send_calendar(Action_Calendar_funnel::click);
  m_hasSentShow = false;
  SendShow();
  const DateTime last = *recordPreOpenDate;
  MakePages(last == DateTime() ? DataHelper::GetDate() : last);
}

void Panel_Canlendar::OnShow(UIWindowContextData*)
{
  m_asking = Run(KeepAsking(this));
}

void Panel_Canlendar::OnBeforeHide(UIWindowContextData*)
{
  m_asking.Stop();
  *recordPreOpenDate = m_curDt;
}

void Panel_Canlendar::Leave()
{
  if (IsLock())
    return;
  Send_calendar(Action_Calendar_funnel::close);
  Hide();
}

void Panel_Canlendar::SendShow()
{
  const DateTimeRangeResult range = NetDataHelper::GetDailyDateRange();
  if (m_hasSentShow || (!range.haveNetData && !range.haveLocalData))
    return;
  m_hasSentShow = true;
  Send_calendar(Action_Calendar_funnel::show);
}

// Creates a page for each month up to the current one and turns to the month of "shown". If that is in the
// future because the clock was set back, turns to the current month.
void Panel_Canlendar::MakePages(DateTime shown)
{
  m_cPageView->StopScroll();  // while a page turns, MoveToItem() does nothing
  m_cPageView->Clear();
  const DateTime today = DataHelper::GetDate();
  const Vec2 size = m_cPageView->GetViewport().GetRect().Size();
  for (DateTime month = GetMonthOf(CalendarMonth::earliestDt); month <= today; month = month.AddMonths(1))
    m_cPageView->AddData(std::make_shared<ScrollViewItemData>("CalendarMonth", month, size));
  const DateTime month = GetMonthOf(std::min(shown, today));
  m_cPageView->MoveToItem(CountMonths(CalendarMonth::earliestDt, month));
  SetMonth(month);
}

void Panel_Canlendar::OnEnterTomorrow()
{
  if (IsShown())
    MakePages(m_curDt);
}

void Panel_Canlendar::SetMonth(DateTime month)
{
  static constexpr const char* names[] = {"jan", "feb", "mar", "apr", "may", "jun",
                                          "jul", "aug", "sep", "oct", "nov", "dec"};
  m_curDt = month;
  const std::string name = names[month.Month() - 1];
  m_txt_date->SetText(Format(DataHelper::GetLocalizationText("{0} {1}"),
                             DataHelper::GetLocalizationText(name), std::to_string(month.Year())));
  m_btn_page_pre->GetObject().SetActive(month > CalendarMonth::earliestDt);
  m_btn_page_next->GetObject().SetActive(CountMonths(month, DataHelper::GetDate()) > 0);
  AskForOlderDays();
}

void Panel_Canlendar::Turn(int pages)
{
  if (CInput::touchCount() <= 1 && !m_cPageView->IsDrag())
    m_cPageView->Turn(pages);
}

void Panel_Canlendar::OnPageTurns(ScrollViewItem* page, bool)
{
  SetMonth(std::any_cast<DateTime>(page->GetMyData()));
}

// Requests older days unless the month before the visible one is already loaded.
void Panel_Canlendar::AskForOlderDays()
{
  const DateTimeRangeResult range = NetDataHelper::GetDailyDateRange();
  if ((range.haveNetData || range.haveLocalData) && !NetDataHelper::IsDailyListEnd() &&
      range.endDt >= m_curDt.AddMonths(-1))
    UIBridge::onCalendarCallWindowRequestScrollUp.Raise({});
}

// Repeats the request each second. The Daily tab decides when it really contacts the server.
Routine Panel_Canlendar::KeepAsking(Panel_Canlendar* self)
{
  for (;;) {
    self->AskForOlderDays();
    co_yield Seconds{1};
  }
}

void Panel_Canlendar::OnDaysLoaded()
{
  if (!IsShown())
    return;
  m_cPageView->RefreshItem();
  SendShow();
  AskForOlderDays();
}

void Panel_Canlendar::OnDayChosen()
{
  Hide();
}

void Panel_Canlendar::EnterAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  m_btn_close->GetObject().SetRotation({0, 0, 180});
  UITweenHelper::PopViewMoveUp(m_content.Get(), GetBgMask(), std::move(onComplete))
      .Insert(0.2f, RotateTo(m_btn_close->GetObject(), {}, 0.3f));
}

void Panel_Canlendar::ExitAnimation(UIWindowContextData*, std::function<void()> onComplete)
{
  UITweenHelper::PopViewMoveDown(m_content.Get(), GetBgMask(), std::move(onComplete))
      .Insert(0, RotateTo(m_btn_close->GetObject(), {0, 0, 180}, 0.3f));
}

}  // namespace vessa
