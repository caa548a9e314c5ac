#include "app/pay/Panel_UseVideoTokenTip_New.h"

#include "analytics/AdEvents.h"
#include "data/DataHelper.h"
#include "framework/events/Common.h"
#include "framework/events/Data.h"
#include "ui/screen/UITools.h"

namespace vessa {

using namespace StatisticsHelper;

void Panel_UseVideoTokenTip_New::OnInit()
{
  Subscribe(GameResponse::Data::onPropCountChanged, &Panel_UseVideoTokenTip_New::OnPropCountChanged);
}

void Panel_UseVideoTokenTip_New::OnBeforeShow(UIWindowContextData* showData)
{
  OfferDialog::OnBeforeShow(showData);
  ShowCount(DataHelper::GetPropCount(PropType::VideoToken));
  ShowVideo();
  SubscribeWhileShown(GameResponse::Common::onAdReadyChanged, &Panel_UseVideoTokenTip_New::OnAdReadyChanged);
}

void Panel_UseVideoTokenTip_New::OnAfterShow(UIWindowContextData*)
{
  Send_VideoTokenConfirm(Action_VideoTokenConfirm::show, GetOffer().label);
}

void Panel_UseVideoTokenTip_New::OnBeforeHide(UIWindowContextData*)
{
  m_mask.reset();
}

void Panel_UseVideoTokenTip_New::ShowCount(int count)
{
  m_lb_iconNum->SetText(UITools::CountText(count, 99));
}

void Panel_UseVideoTokenTip_New::ShowVideo()
{
  const bool isReady = ScreenOpeners::IsVideoReady();
  m_watchBtn->SetActive(isReady);
  m_obj_loadingflag->SetActive(!isReady);
}

void Panel_UseVideoTokenTip_New::OnAdReadyChanged(bool, UICustomAdType type)
{
  if (type == UICustomAdType::VideoAd)
    ShowVideo();
}

void Panel_UseVideoTokenTip_New::OnPropCountChanged()
{
  if (IsShown())
    ShowCount(DataHelper::GetPropCount(PropType::VideoToken));
}

void Panel_UseVideoTokenTip_New::OnClickButton(SceneObject& button)
{
  if (&button == m_okBtn.Get()) {
    UseToken();
  } else if (&button == m_closeBtn.Get()) {
    Cancel();
  } else if (&button == m_watchBtn.Get()) {
    Send_VideoTokenConfirm(Action_VideoTokenConfirm::watch_ad, GetOffer().label);
    Answer(Paid::Video);
  }
}

// Shows the reduced number of tokens for half a second before the dialog closes.
void Panel_UseVideoTokenTip_New::UseToken()
{
  m_mask.emplace();
  ShowCount(std::max(0, DataHelper::GetPropCount(PropType::VideoToken) - 1));
  Send_VideoTokenConfirm(Action_VideoTokenConfirm::use, GetOffer().label);
  DelayDoAction(0.5f, [this] { Answer(Paid::Token); });
}

void Panel_UseVideoTokenTip_New::Cancel()
{
  Send_VideoTokenConfirm(Action_VideoTokenConfirm::cancel, GetOffer().label);
  Answer(Paid::Nothing);
}

}  // namespace vessa
