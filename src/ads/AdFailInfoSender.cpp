#include "ads/AdFailInfoSender.h"

#include <optional>

#include "analytics/AdEvents.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "framework/events/Common.h"
#include "framework/tools/ZephTools.h"
#include "sdk/SDKManager.h"

namespace vessa {

using namespace StatisticsHelper;

namespace {

// The phone's description of a failure, with the phone's own names.
struct AdFailedStruct {
  std::string adType, adId;
  int errorCode = 0;
  std::string errorMessage, failureInfo;
  int mediatedCode = 0;
  std::string mediatedMessage;
};
REFLECT(AdFailedStruct, adType, adId, errorCode, errorMessage, failureInfo, mediatedCode, mediatedMessage)

AdsLoadingFail_AdType GetAdType(const std::string& name)
{
  return name == "AD_REWARD_VIDEO" ? AdsLoadingFail_AdType::rv
         : name == "AD_BANNER"     ? AdsLoadingFail_AdType::banner
                                   : AdsLoadingFail_AdType::iv;
}

std::optional<AdFailure> Read(const std::string& text)
{
  AdFailedStruct info;
  if (!FromJson(text, info)) {
    Log::Error("The report of a failed ad can't be read: " + text.substr(0, 200));
    return {};
  }
  return AdFailure{.adType = GetAdType(info.adType),
                   .adId = info.adId,
                   .code = info.errorCode,
                   .errorMessage = info.errorMessage,
                   .adloadfailureInfo = info.failureInfo,
                   .mediatedErrorCode = info.mediatedCode,
                   .mediatedErrorMessage = info.mediatedMessage};
}

}  // namespace

void AdFailInfoSender::OnInit()
{
  SDKManager& phone = *SDKManager::Instance();
  phone.onAdLoadFailedInfo.Subscribe(this, &AdFailInfoSender::AddAdLoadFailed);
  phone.onAdPlayFailedInfo.Subscribe(this, &AdFailInfoSender::AddAdPlayFailed);
  GameResponse::Common::onSecondTick.Subscribe(this, &AdFailInfoSender::Tick);
}

std::string AdFailInfoSender::Texts::Take()
{
  if (waiting.empty())
    return {};
  const std::string text = std::move(waiting.front());
  waiting.pop_front();
  return handled.insert(text).second ? text : "";
}

void AdFailInfoSender::Tick()
{
  if (const std::string text = m_adLoadFailed.Take(); !text.empty()) {
    if (const auto failure = Read(text))
      Send_Ads_LoadingFail(*failure);
  }
  if (const std::string text = m_adPlayFailed.Take(); !text.empty()) {
    if (const auto failure = Read(text))
      Send_Ads_PlayFail(*failure, ZephTools::GetEnumName(PlayScene));
  }
}

}  // namespace vessa
