#include "ads/Panel_WatchAdUnlockPicTip_New.h"

#include "analytics/AdEvents.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "framework/events/Common.h"

namespace vessa {

using namespace StatisticsHelper;

static constexpr char key[] = "HasShowWatchAdUnlockPicTipView";
static constexpr char dayKey[] = "WatchVideoUnlockPicTipActiveDay";

bool Panel_WatchAdUnlockPicTip_New::GetHasShowThisTipView()
{
  return GamePrefs::GetBool(key);
}

void Panel_WatchAdUnlockPicTip_New::SetHasShowThisTipView()
{
  GamePrefs::SetBool(key, true);
  GamePrefs::SetInt(dayKey, GlobalData::activeDayCount);
}

int Panel_WatchAdUnlockPicTip_New::GetShowThisTipActiveDay()
{
  return GamePrefs::GetInt(dayKey);
}

void Panel_WatchAdUnlockPicTip_New::OnInitProperty(UIWindowProperty& property)
{
  OfferDialog::OnInitProperty(property);
  property.windowType = UIWindowType::Popup;
}

void Panel_WatchAdUnlockPicTip_New::OnBeforeShow(UIWindowContextData* showData)
{
  OfferDialog::OnBeforeShow(showData);
  Refresh();
  SubscribeWhileShown(GameResponse::Common::onAdReadyChanged,
                      &Panel_WatchAdUnlockPicTip_New::OnAdReadyChanged);
  Send_Purchase_Guide(Type_Purchase_Guide::first_guide, Action_Purchase_Guide::show);
}

void Panel_WatchAdUnlockPicTip_New::OnAdReadyChanged(bool, UICustomAdType type)
{
  if (type == UICustomAdType::VideoAd)
    Refresh();
}

void Panel_WatchAdUnlockPicTip_New::Refresh()
{
  const bool isReady = ScreenOpeners::IsVideoReady();
  m_hasAdPanel->SetActive(isReady);
  m_noAdPanel->SetActive(!isReady);
  m_btn_video->SetInteractable(isReady);
  m_titleTxt->SetText(isReady ? "Watch a video to unlock this new picture!"
                              : "Currently no videos available.");
}

void Panel_WatchAdUnlockPicTip_New::OnClickButton(SceneObject& button)
{
  if (&button != &m_btn_video->GetObject())
    return Cancel();
  Send_Purchase_Guide(Type_Purchase_Guide::first_guide, Action_Purchase_Guide::click_watch_video);
  Answer(Paid::Video);
}

void Panel_WatchAdUnlockPicTip_New::Cancel()
{
  Send_Purchase_Guide(Type_Purchase_Guide::first_guide, Action_Purchase_Guide::close);
  Answer(Paid::Nothing);
}

}  // namespace vessa
