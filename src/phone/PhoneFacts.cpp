#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/base/Clock.h"
#include "engine/base/Codec.h"
#include "engine/base/Version.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpRequest.h"
#include "phone/PhoneMethods.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"

// Methods of the local phone that return facts about the device, store texts or open other programs.
namespace vessa {

using Arguments = NativeArguments;

// Adds methods that return facts about the device and about how the game was started, and methods that have
// no effect on a desktop.
static void AddFacts(LocalPhone& phone)
{
  const std::pair<const char*, NativeValue> facts[] = {
      {"hasVibrator()", false},
      {"IsTablet()", false},
      {"CanUseSystemDarkMode()", false},
      {"IsSystemDarkMode()", false},
      {"CheckStoragePermission()", true},
      {"IsGoToSetting()", false},
      {"IsGDPRUser()", false},
      {"CanCreateVideo()", true},
      {"ChangeIcon(i)", false},    // true would mean that the phone ends the game to change its icon
      {"WriteFile(tt)", false},    // called only after writing to the same disk has failed
      {"IsInstallApp(t)", false},  // true would mean that new players get no tutorial
      {"GetAppVersion()", Version()},
      {"GetSDKVersion()", std::string("local")},
      {"GetChannel()", std::string("google")},
      {"GetOSVersion()", Device::SystemName()},
      {"GetAvailablePath()", Files::DataFolder()},
  };
  for (const auto& [signature, fact] : facts)
    phone.Add(signature, [fact](const Arguments&) { return fact; });
  for (const char* const unknown :
       {"GetEnterArgs()", "GetGAID()", "GetFPID()", "GetFbBuffer()", "GetDetailInfoFromFacebook()"})
    phone.Add(unknown, [](const Arguments&) { return std::string(); });
  for (const char* const noted :
       {"InitGameSDK(t)", "GameInitFinish(t)", "SetB2BFlag(b)", "SetTGATimestamp(l)", "SetPersonalizedAds(b)",
        "vibrator(i)", "DoSaveWhenApplicationPause()", "uploadFile(tt)", "startRecordFrame(ti)",
        "updateFrame(t)", "stopRecord()"})
    phone.Add(noted, [](const Arguments&) {});

  phone.Add("GetFreeStorageSpace()", [](const Arguments&) { return Device::FreeStorage(); });
  phone.Add("GetDeviceTotalBytes()", [](const Arguments&) { return Device::TotalStorage(); });
  phone.Add("GetFreeMemorySpace()", [](const Arguments&) { return Device::FreeMemory(); });
  phone.Add("GetPXByDP(i)", [](const Arguments& dp) {
    return int(std::get<int>(dp[0]) * Application::GetScreenSize().y / 640);
  });
  phone.Add("GetEnterType()", [](const Arguments&) { return int(Settings::GetNumber("enter-type")); });
  phone.Add("GetAdjustInfo()", [](const Arguments&) { return Settings::Get("install-attribution"); });
  phone.Add("getDeepLinkInfo()", [](const Arguments&) { return Settings::Get("open-deeplink"); });
  phone.Add("GetStringDataFromLaunchBundle(t)", [](const Arguments& key) {
    if (Text(key, 0) == "open_deeplink")
      return Settings::Get("open-deeplink");
    JsonValue pushData;
    FromJson(Settings::Get("push-data"), pushData);
    return pushData.Has(Text(key, 0)) ? pushData[Text(key, 0)].ToText() : "";
  });
}

// GetUserId() and GetInstallTime() create their value once and store it among the game's texts.
static std::string GetUserId(LocalPhone& phone)
{
  constexpr const char* key = "phone.user-id";
  if (!phone.Texts().Get(key))
    phone.Texts().Set(key, Md5::Hex(AesCbc::RandomIv()));
  return *phone.Texts().Get(key);
}

static std::int64_t GetInstallTime(LocalPhone& phone)
{
  constexpr const char* key = "phone.install-time";
  if (!phone.Texts().Get(key))
    phone.Texts().Set(key, std::to_string(std::int64_t(Clock::DeviceTime() * 1000)));
  return std::atoll(phone.Texts().Get(key)->c_str());
}

static void AddTexts(LocalPhone& phone)
{
  phone.Add("SetString(tt)",
            [&phone](const Arguments& text) { phone.Texts().Set(Text(text, 0), Text(text, 1)); });
  phone.Add("GetString(tt)", [&phone](const Arguments& text) {
    return phone.Texts().Get(Text(text, 0)).value_or(Text(text, 1));
  });
  phone.Add("OpenPush(t)", [&phone](const Arguments& schedule) {
    phone.Texts().Set("phone.push-schedule", Text(schedule, 0));
  });
  phone.Add("GetUserId()", [&phone](const Arguments&) { return GetUserId(phone); });
  phone.Add("GetInstallTime()", [&phone](const Arguments&) { return GetInstallTime(phone); });
  phone.Add("GetRecomentdation()", [&phone](const Arguments&) {
    return ToJson(RecomentdationArgs{GetUserId(phone), Device::Country(), Device::Model(), "Android"});
  });

  // Methods with which the platform "IOS" stores texts.
  phone.Add("PlayerPrefs_SetString(tt)",
            [&phone](const Arguments& text) { phone.Texts().Set(Text(text, 0), Text(text, 1)); });
  phone.Add("PlayerPrefs_GetString(t)", [&phone](const Arguments& key) {
    const auto text = phone.Texts().Get(Text(key, 0));
    return text ? NativeValue(*text) : NativeValue();
  });
  phone.Add("PlayerPrefs_Save()", [](const Arguments&) {});
}

static void AddRequests(LocalPhone& phone)
{
  phone.Add("ForceExit()", [](const Arguments&) { Application::Quit(); });
  phone.Add("OpenWebView(tt)", [](const Arguments& page) { Device::OpenAddress(Text(page, 0)); });
  phone.Add("TurnToRate()", [](const Arguments&) { Device::OpenAddress(Settings::Get("store-page")); });
  phone.Add("SendAndroidEMail(ttt)", [](const Arguments& mail) {
    Device::OpenAddress("mailto:" + Text(mail, 0) + "?subject=" + UrlEncode(Text(mail, 1)) +
                        "&body=" + UrlEncode(Text(mail, 2)));
  });

  phone.Add("FetchCountryCode()", [&phone](const Arguments&) {
    phone.Work("FetchCountryCode", {}, [](PhoneAnswer answer) {
      const std::string country = answer == PhoneAnswer::Finished ? Device::Country() : "";
      SDKManager::SendNativeMessage("OnFetchCountryCodeResult", country);
    });
  });
  phone.Add("ApplyStoragePermission()", [&phone](const Arguments&) {
    phone.Work("ApplyStoragePermission", {},
               [](PhoneAnswer answer) { SDKManager::SendNativeMessage("c", Choose(answer, "1", "0", "")); });
  });
  phone.Add("ShowUMPConsentView()", [&phone](const Arguments&) {
    phone.Work("ShowUMPConsentView", {}, [](PhoneAnswer answer) {
      SDKManager::SendNativeMessage("onUMPConsentComplete", Choose(answer, "1", "0", "0"));
    });
  });
}

void AddPhoneFacts(LocalPhone& phone)
{
  AddFacts(phone);
  AddTexts(phone);
  AddRequests(phone);
}

}  // namespace vessa
