#include "paintview/PaintViewAdBannerReplaceComp.h"

#include "framework/events/Common.h"
#include "sdk/SDKManager.h"

namespace vessa {

void PaintViewAdBannerReplaceComp::OnWindowInit()
{
  Subscribe(GameResponse::Common::onAdReadyChanged, &PaintViewAdBannerReplaceComp::OnAdReadyChanged);
}

void PaintViewAdBannerReplaceComp::OnAdReadyChanged(bool, UICustomAdType type)
{
  if (type == UICustomAdType::Banner)
    Refresh();
}

void PaintViewAdBannerReplaceComp::Refresh()
{
  SDKManager& phone = *SDKManager::Instance();
  m_content->SetActive(phone.GetADBannerHeight() > 0 && !phone.IsCanShowBanner());
}

}  // namespace vessa
