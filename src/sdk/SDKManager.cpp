#include "sdk/SDKManager.h"

#include <algorithm>
#include <atomic>
#include <mutex>

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/SplitList.h"
#include "engine/files/Settings.h"
#include "sdk/CloudCalls.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDK_Android.h"
#include "sdk/SDK_IOS.h"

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

SDKManager::SDKManager() : m_cloud(std::make_unique<CloudCalls>()) {}

SDKManager::~SDKManager()
{
  onDisplayAdFailed.Clear();
}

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
    const std::string platform = Settings::Get("platform");
    instance = platform == "Android" ? new SDK_Android : platform == "IOS" ? new SDK_IOS : new SDKManager;
    instance.load()->FindNativeSide();
    AtRunEnd([] {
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

// Whether the game may open this kind of address. Addresses come from banners, notifications and links, so
// unknown kinds are refused.
bool SDKManager::CanOpen(const std::string& url)
{
  const std::string_view scheme = std::string_view(url).substr(0, url.find(':'));
  const std::string allowed = "http, https, mailto, " + Settings::Get("link-schemes");
  const bool isAllowed = url.size() > scheme.size() && std::ranges::count(SplitList(allowed), scheme) > 0;
  if (!isAllowed && !url.empty())
    engine::Log::Warning("An address isn't opened, as its scheme is not in the setting 'link-schemes': " +
                         url.substr(0, 200));
  return isAllowed;
}

void SDKManager::OpenUrl(const std::string& url)
{
  if (!CanOpen(url))
    return;
  CallWillShowSystemWindowEvent();
  Device::OpenAddress(url);
}

void SDKManager::TurnToFaceBook(const std::string& url)
{
  constexpr std::string_view separator = "|pellora|";
  if (url.empty())
    return engine::Log::Error("SDKManager: TurnToFaceBook(): url is empty !");
  const std::size_t at = url.find(separator);
  if (at == url.npos)
    return engine::Log::Error("SDKManager: TurnToFaceBook(): url is incorrect! url = " + url);
  const std::string page = url.substr(0, at);
  const std::size_t address = at + separator.size();
  std::string target = url.substr(address, url.find(separator, address) - address);
  if (!GameUtil::IsIOS() && IsInstallApp(AppType::Facebook) && page == Settings::Get("social-page"))
    target = Format(Settings::Get("social-page-link"), page);
  if (target.empty())
    return;
  OpenUrl(target);
  engine::Log::Info("open fb by url = " + target);
}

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
