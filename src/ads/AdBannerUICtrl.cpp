#include "ads/AdBannerUICtrl.h"

#include "framework/events/Common.h"
#include "sdk/SDKManager.h"

namespace vessa {

void AdBannerUICtrl::OnInit()
{
  Subscribe(GameResponse::Common::onDataInitFinish, &AdBannerUICtrl::OnDataInitFinish);
  Subscribe(GameResponse::Common::onAdReadyChanged, &AdBannerUICtrl::OnAdReadyChanged);
  Run(KeepHidden(this));
}

void AdBannerUICtrl::OnDataInitFinish()
{
  m_isAdBannerReady = SDKManager::Instance()->IsCanShowBanner();
  Refresh();
}

void AdBannerUICtrl::OnAdReadyChanged(bool isReady, UICustomAdType type)
{
  if (m_isAdBannerReady || type != UICustomAdType::Banner)
    return;
  m_isAdBannerReady = isReady;
  Refresh();
}

void AdBannerUICtrl::SetPaintViewCondition(bool canShow)
{
  m_canShowCondition_PaintView = canShow;
  Refresh();
}

void AdBannerUICtrl::ShowOrHideAdBanner(bool isShow, bool force)
{
  const bool hasChanged = std::exchange(m_currentBannerAdStatus, isShow) != isShow;
  if (hasChanged || force)
    Apply();
}

void AdBannerUICtrl::Apply() const
{
  SDKManager::Instance()->ShowOrHideBannerAD(m_currentBannerAdStatus, SDKTargetLayout::ADPOS_BOTTOM);
}

// While no banner should be visible, hides it again every 10 seconds, since some phones show it by
// themselves.
Routine AdBannerUICtrl::KeepHidden(AdBannerUICtrl* self)
{
  for (;;) {
    co_yield Seconds{10};
    if (!self->m_currentBannerAdStatus)
      self->Apply();
  }
}

}  // namespace vessa
