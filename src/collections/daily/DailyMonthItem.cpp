#include "collections/daily/DailyMonthItem.h"

#include "app/notifications/NotificationSysSettingStatusManager.h"
#include "app/notifications/Panel_NotificationSettingTip.h"
#include "data/DataHelper.h"
#include "data/HeldProps.h"
#include "engine/base/Format.h"
#include "framework/events/Data.h"
#include "framework/tools/StaticTool.h"
#include "gallery/lists/ScrollViewItemSizeUtil.h"
#include "net/NetDailyDataProxy.h"
#include "rewards/GetRewardWindow.h"
#include "ui/texts/Localization.h"

namespace vessa {

static int CountFinishedDays(DateTime month)
{
  int count = 0;
  for (int day = 0; day < DateTime::DaysInMonth(month.Year(), month.Month()); ++day)
    count += DataHelper::IsPicHaveFinished(NetDataHelper::GetDailyPicNameByDate(month.AddDays(day)));
  return count;
}

void DailyMonthProgressItem::OnCreated()
{
  Subscribe(m_btnGet->onClick, &DailyMonthProgressItem::OnClickGet);
}

std::string DailyMonthProgressItem::Refresh(DateTime month)
{
  m_month = month;
  const int days = NetDailyDataProxy::GmMaxProgress > 0 ? NetDailyDataProxy::GmMaxProgress
                                                        : DateTime::DaysInMonth(month.Year(), month.Month());
  const int finished = std::min(CountFinishedDays(month), days);
  m_progressBar->SetFillAmount(float(finished) / float(days));

  const std::int64_t key = StaticTool::DateTimeToTimeStamp(month);
  const NetDailyDataProxy* const proxy = NetDailyDataProxy::Get();
  const bool isPaid = proxy && proxy->HaveGotMonthlyProgressReward(key);
  const bool canGet = !isPaid && finished == days;
  if (canGet)
    NetDailyDataProxy::TryAddCanGetDailyMonthReward(key);
  m_goFinished->SetActive(isPaid);
  m_goCanGet->SetActive(canGet);
  m_goUnFinished->SetActive(!isPaid && !canGet);
  return Format("({0}/{1})", finished, days);
}

void DailyMonthProgressItem::OnClickGet()
{
  const HeldProps untilTheyFly;
  if (NetDailyDataProxy::Get()->GetMonthlyProgressReward(StaticTool::DateTimeToTimeStamp(m_month)))
    GetRewardWindow::ShowView(
        {.gift = "DailMonthReward",
         .rewards = {{.ItemType = PropType::Bucket, .ItemNum = NetDailyDataProxy::bucketsOfMonth}}});
  Refresh(m_month);
}

void DailyMonthNotifyIconComp::OnInit()
{
  Subscribe(m_btn->onClick, &DailyMonthNotifyIconComp::OnClick);
  Subscribe(GameResponse::Data::onNotificationSysSettingStatusChanged,
            &DailyMonthNotifyIconComp::OnStatusChanged);
}

void DailyMonthNotifyIconComp::Refresh(bool isWanted)
{
  m_isWanted = isWanted;
  GetObject().SetActive(isWanted && NotificationSysSettingStatusManager::Instance()->CanShowNotificationUI());
}

void DailyMonthNotifyIconComp::OnClick()
{
  if (NotificationSysSettingStatusManager::Instance()->CanShowNotificationUI())
    Panel_NotificationSettingTip::ShowView(Panel_NotificationSettingTip::Source::daily);
  else
    Refresh(m_isWanted);
}

void DailyMonthItem::OnInit()
{
  ScrollViewItem::OnInit();
  m_notifyIconComp->Init();
  const float scale = ScrollViewItemSizeUtil::GetOneRawScale(ScrollViewItemSizeUtil::GetListAdaptType());
  m_scaleRect->SetScale({scale, scale, scale});
}

void DailyMonthItem::OnRefreshData(int, const std::any& data)
{
  m_month = std::any_cast<DateTime>(data);
  OnRefresh();
}

void DailyMonthItem::OnRefresh()
{
  const std::string name = m_month.ToString("MMMM");
  SetLocalizationText(m_text, name);
  const bool showsProgress = NetDailyDataProxy::CanShowProgress(m_month);
  m_progressItem->GetObject().SetActive(showsProgress);
  m_progressText->SetText(showsProgress ? m_progressItem->Refresh(m_month) : "");
  m_notifyIconComp->Refresh(GetDataIndex() == 0);
}

}  // namespace vessa
