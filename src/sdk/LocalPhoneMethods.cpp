#include <algorithm>

#include "engine/Application.h"
#include "engine/Clock.h"
#include "engine/Codec.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/HttpRequest.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "engine/Version.h"
#include "sdk/PhoneDocuments.h"
#include "sdk/PhoneMethods.h"
#include "sdk/SDKManager.h"

// What the phone can do.
namespace vessa {

using Arguments = NativeArguments;

// What it is, and what it only takes note of.
void LocalPhone::AddFacts()
{
  const std::pair<const char*, NativeValue> facts[] = {
      {"hasVibrator()", false},
      {"IsTablet()", false},
      {"CanUseSystemDarkMode()", false},
      {"IsSystemDarkMode()", false},
      {"CheckStoragePermission()", true},
      {"IsGoToSetting()", false},
      {"CheckIsAllowNotification()", true},
      {"GetPushState()", true},
      {"CanApplyNotificationPermission()", false},
      {"IsGDPRUser()", false},
      {"CanCreateVideo()", true},
      {"ChangeIcon(i)", false},    // a changed icon ends the program when it quits
      {"WriteFile(tt)", false},    // the same disk has just refused
      {"IsInstallApp(t)", false},  // who has one of the others gets no guide
      {"logoutClient(i)", true},
      {"GetAppVersion()", Version()},
      {"GetSDKVersion()", std::string("local")},
      {"GetChannel()", std::string("google")},
      {"GetOSVersion()", Device::SystemName()},
      {"GetAvailablePath()", Files::DataFolder()},
  };
  for (const auto& [signature, fact] : facts)
    Add(signature, [fact](const Arguments&) { return fact; });
  for (const char* const unknown :
       {"GetEnterArgs()", "GetGAID()", "GetFPID()", "GetFbBuffer()", "GetDetailInfoFromFacebook()"})
    Add(unknown, [](const Arguments&) { return std::string(); });
  for (const char* const noted :
       {"InitGameSDK(t)", "GameInitFinish(t)", "SetB2BFlag(b)", "SetTGATimestamp(l)", "SetPersonalizedAds(b)",
        "vibrator(i)", "DoSaveWhenApplicationPause()", "uploadFile(tt)", "startRecordFrame(ti)",
        "updateFrame(t)", "stopRecord()", "RequestNotificationPermission()"})
    Add(noted, [](const Arguments&) {});

  Add("GetFreeStorageSpace()", [](const Arguments&) { return Device::FreeStorage(); });
  Add("GetDeviceTotalBytes()", [](const Arguments&) { return Device::TotalStorage(); });
  Add("GetFreeMemorySpace()", [](const Arguments&) { return Device::FreeMemory(); });
  Add("GetPXByDP(i)",
      [](const Arguments& dp) { return int(std::get<int>(dp[0]) * Application::GetScreenSize().y / 640); });
  Add("GetEnterType()", [](const Arguments&) { return int(Settings::GetNumber("enter-type")); });
  Add("GetAdjustInfo()", [](const Arguments&) { return Settings::Get("install-attribution"); });
  Add("getDeepLinkInfo()", [](const Arguments&) { return Settings::Get("open-deeplink"); });
  Add("GetStringDataFromLaunchBundle(t)", [](const Arguments& key) {
    if (Text(key, 0) == "open_deeplink")
      return Settings::Get("open-deeplink");
    JsonValue pushData;
    FromJson(Settings::Get("push-data"), pushData);
    return pushData.Has(Text(key, 0)) ? pushData[Text(key, 0)].ToText() : "";
  });
}

// The phone's own texts lie beside those of the game.
std::string LocalPhone::GetUserId()
{
  constexpr const char* key = "phone.user-id";
  if (!m_texts.Get(key))
    m_texts.Set(key, Md5::Hex(AesCbc::RandomIv()));
  return *m_texts.Get(key);
}

std::int64_t LocalPhone::GetInstallTime()
{
  constexpr const char* key = "phone.install-time";
  if (!m_texts.Get(key))
    m_texts.Set(key, std::to_string(std::int64_t(Clock::DeviceTime() * 1000)));
  return std::atoll(m_texts.Get(key)->c_str());
}

void LocalPhone::AddTexts()
{
  Add("SetString(tt)", [this](const Arguments& text) { m_texts.Set(Text(text, 0), Text(text, 1)); });
  Add("GetString(tt)",
      [this](const Arguments& text) { return m_texts.Get(Text(text, 0)).value_or(Text(text, 1)); });
  Add("OpenPush(t)",
      [this](const Arguments& schedule) { m_texts.Set("phone.push-schedule", Text(schedule, 0)); });
  Add("GetUserId()", [this](const Arguments&) { return GetUserId(); });
  Add("GetInstallTime()", [this](const Arguments&) { return GetInstallTime(); });
  Add("GetRecomentdation()", [this](const Arguments&) {
    return ToJson(RecomentdationArgs{GetUserId(), Device::Country(), Device::Model(), "Android"});
  });
}

static std::string MakeLine(std::string line, const Arguments& arguments)
{
  for (const NativeValue& argument : arguments) {
    if (const auto* const text = std::get_if<std::string>(&argument))
      line += " " + *text;
    else if (const auto* const number = std::get_if<double>(&argument))
      line += " " + ToJson(*number);
    else
      line += " " + std::to_string(std::get<int>(argument));
  }
  std::ranges::replace(line, '\n', ' ');
  return line;
}

void LocalPhone::AddReports()
{
  for (const std::string signature :
       {"SendAnalyticsEvent(tt)", "SendProperty(tti)", "SendLaunchEvent(t)", "SendRecommentEvent(tt)",
        "SendException(tt)", "SendFirebaseEvent(tt)", "SendFacebookEvent(tt)", "SendFacebookEvent(tdt)",
        "SendEngineException(tttt)", "SendEngineExceptionBatch(t)"}) {
    const std::string name = signature.substr(0, signature.find('('));
    Add(signature, [this, name](const Arguments& arguments) { m_reports.Add(MakeLine(name, arguments)); });
  }
  Add("Log(t)", [](const Arguments& line) { Log::Info(Text(line, 0)); });
  Add("ShowSystemMsgWindow(tt)",
      [](const Arguments& message) { Log::Info(Text(message, 0) + ": " + Text(message, 1)); });
}

void LocalPhone::AddRequests()
{
  Add("MarkIsDoFocusSave(b)",
      [this](const Arguments& doSave) { m_savesWithoutFocus = std::get<bool>(doSave[0]); });
  Add("ForceExit()", [](const Arguments&) { Application::Quit(); });
  // Room is made in the file manager, where videos and pictures lie.
  Add("GoToSetting(i)", [](const Arguments& type) {
    if (GoToSystemSettingType(std::get<int>(type[0])) == GoToSystemSettingType::Storage)
      Device::OpenAddress("file://" + Device::PicturesFolder());
  });
  Add("OpenWebView(tt)", [](const Arguments& page) { Device::OpenAddress(Text(page, 0)); });
  Add("TurnToRate()", [](const Arguments&) { Device::OpenAddress(Settings::Get("store-page")); });
  Add("SendAndroidEMail(ttt)", [](const Arguments& mail) {
    Device::OpenAddress("mailto:" + Text(mail, 0) + "?subject=" + UrlEncode(Text(mail, 1)) +
                        "&body=" + UrlEncode(Text(mail, 2)));
  });

  Add("FetchCountryCode()", [this](const Arguments&) {
    Work("FetchCountryCode", {}, [](PhoneAnswer answer) {
      const std::string country = answer == PhoneAnswer::Finished ? Device::Country() : "";
      SDKManager::SendNativeMessage("OnFetchCountryCodeResult", country);
    });
  });
  Add("ApplyStoragePermission()", [this](const Arguments&) {
    Work("ApplyStoragePermission", {},
         [](PhoneAnswer answer) { SDKManager::SendNativeMessage("c", Choose(answer, "1", "0", "")); });
  });
  Add("ShowUMPConsentView()", [this](const Arguments&) {
    Work("ShowUMPConsentView", {}, [](PhoneAnswer answer) {
      SDKManager::SendNativeMessage("onUMPConsentComplete", Choose(answer, "1", "0", "0"));
    });
  });
  for (const std::string platform : {"Google", "Facebook"}) {
    const std::string method = "login" + platform;
    Add(method + "(t)", [this, platform, method](const Arguments&) {
      ShowScreen(method, {}, [this, platform](PhoneAnswer answer) {
        JsonValue result = JsonValue::Object{{"LoginResult", Choose(answer, "Success", "Failed", "Cancel")},
                                             {"LoginPlatform", platform}};
        if (answer == PhoneAnswer::Finished)
          result.Set("UserName", "Player").Set("UserId", GetUserId());
        SDKManager::SendNativeMessage("OnLoginResultMessage", ToJson(result));
      });
    });
  }
}

void LocalPhone::AddDocuments()
{
  // Changes something, or gives something, and tells of it.
  using Make = std::function<std::string(const Arguments&, bool isFinished)>;
  const auto add = [this](const std::string& signature, const std::string& message, Make make) {
    const std::string method = signature.substr(0, signature.find('('));
    Add(signature, [=, this](const Arguments& arguments) {
      Work(method, {}, [=](PhoneAnswer answer) {
        SDKManager::SendNativeMessage(message, make(arguments, answer == PhoneAnswer::Finished));
      });
    });
  };
  const auto describe = [](const std::string& key, bool isFinished, const JsonValue& data) {
    return ToJson(JsonValue(JsonValue::Object{
        {"fireKey", key}, {"fireFlag", isFinished ? "Success" : "Failed"}, {"fireData", data}}));
  };
  add("getFirebaseDocData(tt)", "OnGetStoreData", [=](const Arguments& place, bool isFinished) {
    return describe(Text(place, 1), isFinished, PhoneDocuments::Read(Text(place, 0)));
  });
  add("getFirebaseSubCollectionData(tt)", "OnGetStorePicListData",
      [=](const Arguments& place, bool isFinished) {
        return describe(Text(place, 1), isFinished,
                        PhoneDocuments::Read(Text(place, 0) + "." + Text(place, 1)));
      });
  add("getLoginUserInfo()", "OnGetUserInfo", [this](const Arguments&, bool isFinished) {
    return ToJson(JsonValue(JsonValue::Object{{"LoginResult", isFinished ? "Success" : "Failed"},
                                              {"UserName", "Player"},
                                              {"UserId", GetUserId()}}));
  });
  const auto merge = [](const std::string& document, const std::string& members, bool isFinished) {
    JsonValue json;
    const bool isMerged = isFinished && FromJson(members, json) && json.IsObject();
    if (isMerged)
      PhoneDocuments::Merge(document, json);
    return isMerged ? "true" : "false";
  };
  add("updateOrAddDocData(ttt)", "OnUpdateOrAddData", [=](const Arguments& field, bool isFinished) {
    JsonValue envelope;
    FromJson(Text(field, 2), envelope);
    const JsonValue members = JsonValue::Object{{Text(field, 1), envelope["data"]}};
    return merge(Text(field, 0), ToJson(members), isFinished);
  });
  add("batchUpdateOrAddDocData(ttt)", "OnUpdateOrAddData", [=](const Arguments& batch, bool isFinished) {
    return merge(Text(batch, 0), Text(batch, 1), isFinished);
  });
  add("batchSetSubCollectionData(tttt)", "OnBatchSetSubCollectionData",
      [=](const Arguments& batch, bool isFinished) {
        const std::string document = Text(batch, 1) + "." + Text(batch, 2);
        return ToJson(JsonValue(JsonValue::Object{{"key", Text(batch, 0)},
                                                  {"result", merge(document, Text(batch, 3), isFinished)}}));
      });
  add("deleteFirebaseDocKey(tt)", "OnDelStoreDataKey", [](const Arguments& field, bool isFinished) {
    if (isFinished)
      PhoneDocuments::Remove(Text(field, 0), Text(field, 1));
    return isFinished ? "true" : "false";
  });
  for (const char* const noted : {"addFireDataListener(t)", "removeFireDataListener(t)",
                                  "addTargetKeyListener(tt)", "removeTargetKeyListener(tt)"})
    Add(noted, [](const Arguments&) {});
}

}  // namespace vessa
