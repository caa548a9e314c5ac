#include "sdk/SDKManager.h"

#include <atomic>
#include <mutex>

#include "engine/Application.h"
#include "engine/Device.h"
#include "engine/Log.h"
#include "sdk/GameUtilSDK.h"

namespace vessa {

constinit Event<> SDKManager::onWillShowSystemWindow;
CallbackSlot<> SDKManager::onDisplayAdFailed;
constinit Event<std::string> SDKManager::OnCampaignReceive;
constinit Event<> SDKManager::OnApplicationPauseCallFromAndroid;
constinit Event<> SDKManager::OnAndroidBackKeyDown;
constinit Event<std::map<std::string, std::string>> SDKManager::onSDKReceiveServerConfig;
constinit Event<int> SDKManager::OnAppReturnFront;

static std::mutex mutex;
static std::atomic<SDKManager*> instance = nullptr;
static int endedInRun = -1;

SDKManager* SDKManager::Instance()
{
  if (SDKManager* const present = instance)
    return present;
  const std::lock_guard lock(mutex);
  if (endedInRun == Application::GetRunNumber()) {
    engine::Log::Warning("SDK.SDKManager singleton already destroyed! returning null.");
    return nullptr;
  }
  if (!instance) {
    instance = new SDKManager;
    Application::AtEnd([] {
      endedInRun = Application::GetRunNumber();
      delete instance.exchange(nullptr);
    });
  }
  return instance;
}

void SDKManager::OpenWebView(const std::string& url, const std::string& /*title*/)
{
  OpenUrl(url);
}

void SDKManager::OpenUrl(const std::string& url)
{
  if (url.empty())
    return;
  CallWillShowSystemWindowEvent();
}

void SDKManager::TurnToFaceBook(const std::string& /*url*/) {}

void SDKManager::DealOpenExtraData(const std::map<std::string, std::string>& /*launchData*/) {}

std::string SDKManager::GetOSVersion()
{
  return Device::SystemName();
}

void SDKManager::Log(const std::string& log)
{
  engine::Log::Info(log);
}

bool SDKManager::IsLowDevice()
{
  return GameUtil::IsLowDevice();
}

void SDKManager::FecthCountryCode(Owner owner, Answer<std::string> callback)
{
  onFetchCountryCode.Set(std::move(owner), std::move(callback));
  DoFecthCountryCode();
}

void SDKManager::ApplayStoragePermission(Owner owner, Answer<bool> action)
{
  if (owner && action)
    action(false);
}

void SDKManager::ShareVideo(Owner owner, const std::string& videoPath, Answer<ShareResult> onResult)
{
  mShareVideoCallback.Set(std::move(owner), std::move(onResult));
  DoShareVideo(videoPath);
}

void SDKManager::SharePicture(Owner owner, const std::string& imagePath, Answer<ShareResult> onResult)
{
  mSharePictureCallback.Set(std::move(owner), std::move(onResult));
  DoSharePicture(imagePath);
}

void SDKManager::CheckIsAllowNotification(Answer<bool> onResult)
{
  if (onResult)
    onResult(true);
}

}  // namespace vessa
