#include "collections/daily/NewDailyWindow.h"

#include "analytics/ToolEvents.h"
#include "app/GameMainWindow.h"
#include "collections/daily/Panel_Canlendar.h"
#include "framework/events/Data.h"
#include "framework/events/Opening.h"
#include "framework/events/Screens.h"
#include "framework/events/Settings.h"
#include "gallery/lists/TotalListItems.h"
#include "net/NetDataHelper.h"

namespace vessa {

using StatisticsHelper::Action_Calendar_funnel;

void NewDailyWindow::PanelInit()
{
  instance = this;
  using namespace GameResponse;
  Subscribe(Data::onMyPictureSyncFinish, &NewDailyWindow::OnPicturesChanged);
  Subscribe(Data::onPicDataRecovered, &NewDailyWindow::OnPicturesChanged);
  Subscribe(UIBridge::onAccountLogoutFinish, &NewDailyWindow::OnPicturesChanged);
  Subscribe(UIBridge::onCalendarCallWindowRequestScrollUp, &NewDailyWindow::OnCalendarWantsMore);
  Subscribe(UIBridge::onRequestDailyScrollToDt, &NewDailyWindow::OnRequestScrollToDay);
  Subscribe(UIBridge::onDailyPictureItemClick_Pre, &NewDailyWindow::OnPictureClick);
}

// Loads the list when the game starts, because other screens need today's picture.
void NewDailyWindow::OnPanelInitEnd()
{
  m_list->Init();
  m_list->SetIsMain(true);
  m_list->TryAgain();
}

void NewDailyWindow::OnBeforeHide()
{
  Panel_Canlendar::ForgetMonth();
  m_calendarAutoScrollPicId.clear();
}

SceneObject* NewDailyWindow::GetPictureRectTransform(const std::string& picName)
{
  return TotalListBaseItem::FindPicture(m_list->GetScrollView(), picName);
}

std::optional<std::array<Vec3, 4>> NewDailyWindow::GetListArea() const
{
  return GameMainWindow::GetFreeArea(*m_rect_top);
}

void NewDailyWindow::OnRequestScrollToDay(const RequestDailyScrollToDtArgs& args)
{
  if (!IsActive())
    return;
  m_list->ScrollToDay(args.dt);
  m_calendarAutoScrollPicId = NetDataHelper::GetDailyPicNameByDate(args.dt);
  StatisticsHelper::Send_calendar(Action_Calendar_funnel::show_image, m_calendarAutoScrollPicId);
}

void NewDailyWindow::OnPictureClick(const DailyPictureItemClick_PreArgs& args)
{
  if (m_calendarAutoScrollPicId.empty() || !IsActive())
    return;
  if (args.picName == m_calendarAutoScrollPicId)
    StatisticsHelper::Send_calendar(Action_Calendar_funnel::click_image, args.picName);
  else
    m_calendarAutoScrollPicId.clear();
}

}  // namespace vessa
