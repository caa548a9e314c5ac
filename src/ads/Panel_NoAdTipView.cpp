#include "ads/Panel_NoAdTipView.h"

#include "ads/UIAdLogicController.h"
#include "analytics/AdEvents.h"
#include "engine/scene/Motion.h"
#include "framework/events/Common.h"

namespace vessa {

using namespace StatisticsHelper;

static bool HasAd()
{
  return UIAdLogicController::GetReadyAdType() != UICustomAdType::none;
}

void Panel_NoAdTipView::ShowView(OwedAnswer<Paid> answer)
{
  Open<Panel_NoAdTipView>({}, std::move(answer));
}

void Panel_NoAdTipView::OnInitProperty(UIWindowProperty& property)
{
  OfferDialog::OnInitProperty(property);
  property.windowType = UIWindowType::Popup;
}

void Panel_NoAdTipView::OnBeforeShow(UIWindowContextData* showData)
{
  OfferDialog::OnBeforeShow(showData);
  Send_Purchase_Guide(Type_Purchase_Guide::no_ads_guide, Action_Purchase_Guide::show);
  UpdateStatus(true);
  SubscribeWhileShown(GameResponse::Common::onAdReadyChanged, &Panel_NoAdTipView::OnAdReadyChanged);
}

void Panel_NoAdTipView::UpdateStatus(bool force)
{
  const bool hasAd = HasAd();
  const bool hasChanged = std::exchange(m_hasAd, hasAd) != hasAd;
  if (!hasChanged && !force)
    return;
  m_countDown.Kill();
  m_ring->SetFill(0);
  if (hasAd)
    CountDown();
  else
    Show(0);
}

void Panel_NoAdTipView::CountDown()
{
  constexpr int seconds = 5;
  m_countDown = Tween().Append(FillTo(*m_ring, 1, seconds).With(Ease::Linear));
  Show(seconds);
  for (int left = seconds - 1; left >= 0; --left)
    m_countDown.InsertCall(float(seconds - left), [this, left] { Show(left); });
}

void Panel_NoAdTipView::Show(int seconds)
{
  const bool isReady = m_hasAd && seconds == 0;
  m_title->SetText(isReady ? "Woo hoo!" : "Oops!");
  if (isReady)
    m_noticeTxt->SetText("The video is ready!");
  else if (m_hasAd)
    m_noticeTxt->SetText("The video will be ready in {0}s...", {std::to_string(seconds)});
  else
    m_noticeTxt->SetText("Currently no videos available.");
  GetDeal()->Show({.thing = isReady ? "deal/video" : "deal/video-asleep"});
  m_hasAdPanel->SetActive(isReady);
  m_noAdPanel->SetActive(!isReady);
  m_videoBtn->SetInteractable(isReady);
}

void Panel_NoAdTipView::OnClickButton(SceneObject& button)
{
  if (&button != &m_videoBtn->GetObject())
    return Cancel();
  if (!HasAd())
    return;
  Send_Purchase_Guide(Type_Purchase_Guide::no_ads_guide, Action_Purchase_Guide::click_watch_video);
  Answer(Paid::Video);
}

void Panel_NoAdTipView::Cancel()
{
  Send_Purchase_Guide(Type_Purchase_Guide::no_ads_guide, Action_Purchase_Guide::close);
  Answer(Paid::Nothing);
}

}  // namespace vessa
