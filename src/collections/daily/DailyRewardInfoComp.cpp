#include "collections/daily/DailyRewardInfoComp.h"

#include "analytics/ToolEvents.h"
#include "collections/Panel_DailyRewardTipView.h"
#include "data/DailyReward.h"
#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "framework/events/Data.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"
#include "rewards/RewardItem.h"
#include "ui/screen/GameUtilUI.h"
#include "ui/texts/Localization.h"
#include "ui/windows/Panel_CommonTipView.h"

namespace vessa {

using namespace StatisticsHelper;

static constexpr char lastShowKey[] = "__DailyrewardLastSendShowTimeKey__";

// Reports that the reward was shown, once for each day.
static void SendShow(DateTime day)
{
  const DateTime last(ParseHelper::TryParseLong(GamePrefs::GetString(lastShowKey), 0));
  if (GameUtil::IsSameDay(last, day))
    return;
  GamePrefs::SetString(lastShowKey, std::to_string(day.Ticks()));
  Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel::show);
}

void DailyRewardInfoComp::OnInit()
{
  Subscribe(m_btn->onClick, &DailyRewardInfoComp::OnClick);
  Subscribe(GameResponse::Data::onDailyPicRewardStatusChanged, &DailyRewardInfoComp::RefreshUI);
  m_countDown->m_actionPreSecond.Set(this, [this](TimeSpan left) {
    SetLocalizationText(m_next, "Next: {0}", {GameUtil::GetTimeShowStr(left)});
    // In the last hour, the text has seconds. Digits of equal width keep it from moving.
    m_next->SetEvenDigits(left.TotalHours() <= 1);
  });
}

void DailyRewardInfoComp::SetPicUnlockDate(DateTime date)
{
  m_picUnlockTime = date;
  RefreshUI();
}

void DailyRewardInfoComp::RefreshUI()
{
  const DailyPicRewardStatusData* const today = DataHelper::GetCurrentDailyPicRewardStatusData();
  const bool isShown =
      today && ServerConfigHelper::Get_DailyRewardTest() && GameUtil::IsSameDay(today->time, m_picUnlockTime);
  GetObject().SetActive(isShown);
  if (!isShown)
    return;
  SendShow(today->time);
  m_notFinish->SetActive(today->status == DailyRewardStatus::UnFinish);
  m_notGet->SetActive(today->status == DailyRewardStatus::NoGet);
  m_got->SetActive(today->status == DailyRewardStatus::Get);
  const AddPropInfo prop = DataHelper::GetDailyRewardPropInfo();
  for (const Ref<Image>& icon : m_icons)
    icon->SetSprite(RewardItem::GetIconName(prop.type));
  m_count->SetText("+" + std::to_string(prop.count));
  m_countDown->SetEndTime(today->time.Date().AddDays(1));
}

void DailyRewardInfoComp::OnClick()
{
  Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel::click);
  switch (DataHelper::GetCurrentDailyPicRewardStatus()) {
    case DailyRewardStatus::UnFinish:
      return Panel_CommonTipView::ShowView("Complete daily pic to get rewards");
    case DailyRewardStatus::NoGet:
      Send_ActDailyRewardFunnel(Action_ActDailyRewardFunnel::click_reward);
      Panel_DailyRewardTipView::ShowView(DailyRewardTipViewType::click);
      return;
    case DailyRewardStatus::Get:
      return Panel_CommonTipView::ShowView("Please come back tomorrow");
  }
}

}  // namespace vessa
