#include "ads/ADStateChecker.h"

#include "framework/events/Common.h"
#include "sdk/SDKManager.h"

namespace vessa {

static bool AskPhone(UICustomAdType type)
{
  static constexpr char anyPlace[] = "null";
  SDKManager& sdk = *SDKManager::Instance();
  switch (type) {
    case UICustomAdType::VideoAd:
      return sdk.IsCanPlayVideo(anyPlace);
    case UICustomAdType::adInterstitialAd:
      return sdk.IsCanShowInterstitialAD(anyPlace);
    case UICustomAdType::Banner:
      return sdk.IsCanShowBanner();
    default:
      return false;
  }
}

bool ADStateChecker::IsReady(UICustomAdType type)
{
  const bool isReady = AskPhone(type);
  std::optional<bool>& announced = m_announced.try_emplace(type, false).first->second;
  if (announced != isReady)
    announced.reset();
  return isReady;
}

void ADStateChecker::Check(UICustomAdType type, bool always)
{
  const bool isReady = AskPhone(type);
  std::optional<bool>& announced = m_announced.try_emplace(type, false).first->second;
  const bool hasChanged = std::exchange(announced, isReady) != isReady;
  if (hasChanged || always)
    GameResponse::Common::onAdReadyChanged.Raise(isReady, type);
}

}  // namespace vessa
