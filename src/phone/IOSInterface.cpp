#include "phone/IOSInterface.h"

#include <unordered_map>

#include "engine/app/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Version.h"
#include "sdk/GameUtilSDK.h"

namespace vessa {

std::unique_ptr<NativeSide> MakeNativeSide()
{
  if (GameUtil::IsIOS())
    return std::make_unique<IOSInterface>();
  return std::make_unique<LocalPhone>();
}

static std::unordered_map<std::string, NativeValue> MakeAnswers()
{
  std::unordered_map<std::string, NativeValue> answers;
  const auto add = [&](const NativeValue& answer, std::initializer_list<const char*> methods) {
    for (const char* const method : methods)
      answers[method] = answer;
  };
  add(false, {"InitSDK", "CanGetIDFA", "CanUseSystemDarkMode", "IsSystemDarkMode", "IsInterstitialReady",
              "IsBannerReady", "IsRewardVideoReady", "IsOpenAdReady", "IsGDPRUser", "WriteAllBytes",
              "IsEnterFromLocalNotification", "IsEnterFromRemoteNotification", "IsInstallApp", "OpenApp",
              "NeedProcessADPermission", "CheckAdvertisingTrackingEnabled", "CanRequestADPermission",
              "IsGrantADPermission"});
  add(std::int64_t(-1), {"GetFreeStorageSpace", "GetTotalStorageSpace"});
  add(-1, {"GetADBannerHeight"});
  add(std::string(), {"GetIDFA", "GetAppOpenURLParam", "GetAppPushLaunchParam"});
  add(std::string("no ios sdk"), {"GetSDKVersion", "GetSDKUserID", "GetSDKfpid"});
  add(Version(), {"GetAppVersion"});
  add({}, {"GetConfigConstant",
           "GetRewardReadyAds",
           "GetInterstitialReadyAds",
           "GetOpenADReadyAds",
           "StartAD",
           "SetPersonalizedAds",
           "ShowInterstitialAD",
           "ShowADBannar",
           "HideADBannar",
           "ShowRewardVideo",
           "HiddenAllAds",
           "ShowOpenAd",
           "SetAutoLoadAdEnable",
           "LoadInterstitialAD",
           "LoadVideoAD",
           "LoadOpenAD",
           "TriggerDebugMsg",
           "ShowUMPConsentView",
           "SetB2BFlag",
           "SetAdLocalConfig",
           "SendFlurryEvent",
           "SendFirebaseEvent",
           "SendRecomentEvent",
           "SendErrorExceptionEvent",
           "setThinkingDataTimestamp",
           "SetUserProperty",
           "SetAddedProperty",
           "SetOnceProperty",
           "FetchCountryCode",
           "DeviceVibrate",
           "SaveToPhotoAlbum",
           "SaveVideoToAlbum",
           "SharePicture",
           "ShareVideo",
           "ShowImagePicker",
           "StartRecordVideoFrame",
           "UpdateRecordVideoFrame",
           "StopRecordVideoFrame",
           "CreateVideo",
           "ShowAlertView",
           "OnEngineGameInitFinish",
           "RequestADPermission",
           "DoTest"});
  return answers;
}

Result<NativeValue> IOSInterface::Call(const std::string& method, const NativeArguments& arguments)
{
  static const std::unordered_map<std::string, NativeValue> answers = MakeAnswers();
  const std::string* const text = arguments.empty() ? nullptr : std::get_if<std::string>(&arguments[0]);
  if (method == "Log" && text)
    return Log::Info(*text), NativeValue();
  if (method == "OpenWebView" && text)
    return Device::OpenAddress(*text), NativeValue();
  const auto answer = answers.find(method);
  return answer == answers.end() ? m_phone.Call(method, arguments) : answer->second;
}

}  // namespace vessa
