/*
 * Registers handlers for the phone's calls about facts, texts, reports, notices and requests, each
 * under its name and the letters of its parameters. Facts come from fixed values, the device or
 * the settings, and reports become lines in m_reports. Requests open an address, show a screen or
 * run through Work() and answer with a native message. The user id, the install time, the push
 * schedule and the permission for notices lie in m_texts together with the game's texts, so the
 * game's keys must not begin with "phone.".
 */
#include <algorithm>

#include "config/Texts.h"
#include "engine/Application.h"
#include "engine/Clock.h"
#include "engine/Codec.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/HttpRequest.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "engine/Version.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/PhoneMethods.h"
#include "sdk/SDKManager.h"
#include "ui/MessageBox.h"

// What the phone can do.
namespace vessa {

using Arguments = NativeArguments;

// What it is, and what it only takes note of.
void LocalPhone::AddFacts()
{
  // The values are worked out once, when AddFacts() runs. Only what can't change while the program
  // runs belongs here.
  const std::pair<const char*, NativeValue> facts[] = {
      {"hasVibrator()", false},
      {"IsTablet()", false},
      {"CanUseSystemDarkMode()", false},
      {"IsSystemDarkMode()", false},
      {"CheckStoragePermission()", true},
      {"IsGoToSetting()", false},
      {"IsGDPRUser()", false},
      {"CanCreateVideo()", true},
      {"ChangeIcon(i)", false},    // a changed icon ends the program when it quits
      {"WriteFile(tt)", false},    // the same disk has just refused
      {"IsInstallApp(t)", false},  // who has one of the others gets no guide
      {"GetAppVersion()", Version()},
      {"GetSDKVersion()", std::string("local")},
      {"GetChannel()", std::string("google")},
      {"GetOSVersion()", Device::SystemName()},
      {"GetAvailablePath()", Files::DataFolder()},
  };
  // Each handler copies its fact, because the table is gone when AddFacts() returns.
  for (const auto& [signature, fact] : facts)
    Add(signature, [fact](const Arguments&) { return fact; });
  for (const char* const unknown :
       {"GetEnterArgs()", "GetGAID()", "GetFPID()", "GetFbBuffer()", "GetDetailInfoFromFacebook()"})
    Add(unknown, [](const Arguments&) { return std::string(); });
  for (const char* const noted :
       {"InitGameSDK(t)", "GameInitFinish(t)", "SetB2BFlag(b)", "SetTGATimestamp(l)", "SetPersonalizedAds(b)",
        "vibrator(i)", "DoSaveWhenApplicationPause()", "uploadFile(tt)", "startRecordFrame(ti)",
        "updateFrame(t)", "stopRecord()"})
    Add(noted, [](const Arguments&) {});

  // Free space and memory change, so these are measured anew with each call.
  Add("GetFreeStorageSpace()", [](const Arguments&) { return Device::FreeStorage(); });
  Add("GetDeviceTotalBytes()", [](const Arguments&) { return Device::TotalStorage(); });
  Add("GetFreeMemorySpace()", [](const Arguments&) { return Device::FreeMemory(); });
  // The screen counts as 640 units high, whatever its real size. On a screen 1280 pixels high, 10
  // units give 10 * 1280 / 640 = 20 pixels. Fractions are cut off: with 1080 pixels, 5 units give
  // 8.
  Add("GetPXByDP(i)",
      [](const Arguments& dp) { return int(std::get<int>(dp[0]) * Application::GetScreenSize().y / 640); });
  Add("GetEnterType()", [](const Arguments&) { return int(Settings::GetNumber("enter-type")); });
  Add("GetAdjustInfo()", [](const Arguments&) { return Settings::Get("install-attribution"); });
  Add("getDeepLinkInfo()", [](const Arguments&) { return Settings::Get("open-deeplink"); });
  Add("GetStringDataFromLaunchBundle(t)", [](const Arguments& key) {
    // This key has a setting of its own. Other keys are looked up in the JSON object of the
    // setting "push-data", and a key that isn't there gives an empty text.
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
  // The id is made from random bytes when it is first asked for, and then kept. Later calls have
  // to find the saved one, or the player would become somebody else.
  constexpr const char* key = "phone.user-id";
  if (!m_texts.Get(key))
    m_texts.Set(key, Md5::Hex(AesCbc::RandomIv()));
  return *m_texts.Get(key);
}

// This is the time of the first question, not of a real installation. It is kept as a whole number
// in text form: a DeviceTime() of 12.5 is saved as "12500".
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
  // The second argument is the default for a key that was never set. A saved empty text is
  // returned as it is.
  Add("GetString(tt)",
      [this](const Arguments& text) { return m_texts.Get(Text(text, 0)).value_or(Text(text, 1)); });
  // Replaces the whole schedule, while RegisterPush() adds to it.
  Add("OpenPush(t)",
      [this](const Arguments& schedule) { m_texts.Set("phone.push-schedule", Text(schedule, 0)); });
  Add("GetUserId()", [this](const Arguments&) { return GetUserId(); });
  Add("GetInstallTime()", [this](const Arguments&) { return GetInstallTime(); });
  Add("GetRecomentdation()", [this](const Arguments&) {
    return ToJson(RecomentdationArgs{GetUserId(), Device::Country(), Device::Model(), "Android"});
  });
}

// Joins the name and the arguments with spaces: SendProperty with "level", "3" and 1 becomes
// "SendProperty level 3 1". It takes texts, doubles and ints only; for any other type std::get
// throws.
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
  // A report must stay on one line, even if an argument contains line breaks.
  std::ranges::replace(line, '\n', ' ');
  return line;
}

void LocalPhone::AddReports()
{
  for (const std::string signature :
       {"SendAnalyticsEvent(tt)", "SendProperty(tti)", "SendLaunchEvent(t)", "SendRecommentEvent(tt)",
        "SendException(tt)", "SendFirebaseEvent(tt)", "SendFacebookEvent(tt)", "SendFacebookEvent(tdt)",
        "SendEngineException(tttt)", "SendEngineExceptionBatch(t)", "SendAdjustEvent(tt)"}) {
    // The name ends before the bracket, so both forms of SendFacebookEvent are reported under the
    // same name.
    const std::string name = signature.substr(0, signature.find('('));
    Add(signature, [this, name](const Arguments& arguments) { m_reports.Add(MakeLine(name, arguments)); });
  }
  Add("Log(t)", [](const Arguments& line) { Log::Info(Text(line, 0)); });
  Add("ShowSystemMsgWindow(tt)",
      [](const Arguments& message) { Log::Info(Text(message, 0) + ": " + Text(message, 1)); });
}

// Whether it shows the game's notices: as the settings say, until the player has allowed them.
void LocalPhone::AddNotifications()
{
  // Besides "allowed" and "ask" the state can be any other text. Then notices are off and the game
  // can't ask for them either.
  Add("GetPushState()", [this](const Arguments&) { return GetNotifications() == "allowed"; });
  Add("CanApplyNotificationPermission()", [this](const Arguments&) { return GetNotifications() == "ask"; });
  Add("RequestNotificationPermission()", [this](const Arguments&) { AllowNotifications(); });
}

// The player's saved answer goes before the setting, so changing the setting has no effect once
// notices are allowed.
std::string LocalPhone::GetNotifications()
{
  return m_texts.Get("phone.notifications").value_or(Settings::Get("notifications"));
}

void LocalPhone::AllowNotifications()
{
  // Only Finished is saved. After any other answer the state stays as it was, so with "ask" the
  // game may ask again.
  ShowScreen("RequestNotificationPermission", "PhoneNotices", {PhoneAnswer::Finished, 1.5f},
             [this](PhoneAnswer answer) {
               if (answer == PhoneAnswer::Finished)
                 m_texts.Set("phone.notifications", "allowed");
             });
}

void LocalPhone::AddRequests()
{
  Add("MarkIsDoFocusSave(b)",
      [this](const Arguments& doSave) { m_savesWithoutFocus = std::get<bool>(doSave[0]); });
  Add("ForceExit()", [](const Arguments&) { Application::Quit(); });
  // Room is made in the file manager, where videos and pictures lie.
  Add("GoToSetting(i)", [this](const Arguments& type) {
    // Every type except Storage leads to the question about notices.
    if (GoToSystemSettingType(std::get<int>(type[0])) == GoToSystemSettingType::Storage)
      Device::OpenAddress(Device::PicturesFolder());
    else
      AllowNotifications();
  });
  Add("OpenWebView(tt)", [](const Arguments& page) { Device::OpenAddress(Text(page, 0)); });
  Add("TurnToRate()", [](const Arguments&) { Device::OpenAddress(Settings::Get("store-page")); });
  Add("SendAndroidEMail(ttt)", [](const Arguments& mail) {
    // Subject and body are encoded, since a character such as '&' in them would otherwise start a
    // new part of the address. The receiver is inserted unchanged.
    Device::OpenAddress("mailto:" + Text(mail, 0) + "?subject=" + UrlEncode(Text(mail, 1)) +
                        "&body=" + UrlEncode(Text(mail, 2)));
  });

  Add("FetchCountryCode()", [this](const Arguments&) {
    // The message is sent in every case in which Work() reports an answer. Unless that is
    // Finished, the country is empty.
    Work("FetchCountryCode", {}, [](PhoneAnswer answer) {
      const std::string country = answer == PhoneAnswer::Finished ? Device::Country() : "";
      SDKManager::SendNativeMessage("OnFetchCountryCodeResult", country);
    });
  });
  Add("ApplyStoragePermission()", [this](const Arguments&) {
    // The handler of this message takes only "1" as permission; any other text counts as a
    // refusal.
    Work("ApplyStoragePermission", {},
         [](PhoneAnswer answer) { SDKManager::SendNativeMessage("c", Choose(answer, "1", "0", "")); });
  });
  Add("ShowUMPConsentView()", [this](const Arguments&) {
    Work("ShowUMPConsentView", {}, [](PhoneAnswer answer) {
      SDKManager::SendNativeMessage("onUMPConsentComplete", Choose(answer, "1", "0", "0"));
    });
  });
}

// The player may want to go there by himself.
void LocalPhone::OnNothingOpens(const std::string& address)
{
  // Folders are told from links by the leading slash.
  const bool isFolder = address.starts_with('/');
  const std::string text =
      DataHelper::GetLocalizationText(isFolder ? "You find it here" : "Nothing opens this");
  // What follows the '?' is not shown, so a mail address appears without its long subject and
  // body. Without a '?' find() returns npos, and substr() keeps the whole address.
  MessageBox::ShowWith1ButtonOnlyContent(this, text + "\n" + address.substr(0, address.find('?')));
}

// Texts and notices, as the second platform asks for them.
void LocalPhone::AddOthersOfIOS()
{
  Add("PlayerPrefs_SetString(tt)",
      [this](const Arguments& text) { m_texts.Set(Text(text, 0), Text(text, 1)); });
  // A key that isn't there gives an empty value instead of a text, so the caller can tell it from
  // a saved empty text. GetString() takes a default for this case.
  Add("PlayerPrefs_GetString(t)", [this](const Arguments& key) {
    const auto text = m_texts.Get(Text(key, 0));
    return text ? NativeValue(*text) : NativeValue();
  });
  Add("PlayerPrefs_Save()", [](const Arguments&) {});
  Add("CheckIsAllowNotification()", [this](const Arguments&) {
    const bool isAllowed = GetNotifications() == "allowed";
    // The answer is returned and, on IOS, also sent as a message. Only the table of that platform
    // has a handler for it; elsewhere it would be logged as unknown.
    if (GameUtil::IsIOS())
      Send("OnCheckIsAllowNotificationMessage", isAllowed ? "1" : "0");
    return isAllowed;
  });
  // The type of setting is ignored: each one leads to the question about notices.
  Add("GoToSystemSetting(i)", [this](const Arguments&) { AllowNotifications(); });
  Add("ClearPush()", [this](const Arguments&) { m_texts.Set("phone.push-schedule", ""); });
  Add("RegisterPush(ttdb)", [this](const Arguments& push) {
    // Adds one entry to those that are already there: "A", "B" and 1.5 add " B 1.5; " after "push
    // A". The bool push[3] is left out, since MakeLine() would throw for it.
    m_texts.Set("phone.push-schedule", m_texts.Get("phone.push-schedule").value_or("") +
                                           MakeLine("push", {push[0], push[1], push[2]}) + "; ");
  });
}

}  // namespace vessa
