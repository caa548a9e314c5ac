/*
 * Checks what SDKManager passes on to a simulated phone and how it treats the answers. Most tests
 * prepare the phone's values, call `sdk`, and then compare the recorded calls, the logged errors
 * or the addresses that would be opened. TakeCalls returns the calls recorded so far, so the tests
 * look at it after the calls in question. The last two tests create their own Application, to
 * check the defaults on a desktop and how long the manager lives.
 */
#include <cstdlib>
#include <filesystem>

#include "engine/base/PerRun.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/scene/Scenes.h"
#include "sdk/GameVersion.h"
#include "tests/sdk/PhoneTest.h"

using namespace vessa;

namespace {

using PhoneBridge = PhoneTest;

// Callers must name T, since there is no argument to deduce it from.
template <class T>
auto Ignore()
{
  return [](const T&) {};
}

TEST_F(PhoneBridge, CallsOnlyMethodsThatThePhoneHas)
{
  phone.SetAnswer("SelectGallery", PhoneAnswer::Cancelled);  // otherwise the call would open PhotoPicker
  const JsonValue dict = JsonValue::Object{{"key", 1}};
  // The results are ignored on purpose: a call that the phone can't match has to show up in
  // `errors`, which is compared at the end. A new method of the bridge is covered only if it gets
  // a line here.
  sdk.OpenWebView("https://vessa.test", "Vessa");
  sdk.GetRecomentArgs();
  sdk.MarkGameInitFinish("{}");
  sdk.GetOSVersion();
  sdk.GetEnterType();
  sdk.GetEnterArgs();
  sdk.GetInstallTime();
  sdk.GetAdjustInfo();
  sdk.Log("line");
  sdk.GetFreeStorageSpace();
  sdk.GetTotalStorageSpace();
  sdk.GetFreeMemorySpace();
  sdk.GetDeviceAvailablePath();
  sdk.IsTablet();
  sdk.CanUseSystemDarkMode();
  sdk.IsSystemDarkMode();
  sdk.HasVibrator();
  sdk.DeviceVibrate(DeviceVibrateLevel::level2);
  sdk.GetPXByDP(50);
  sdk.ChangeIcon(1);
  sdk.ShowSystemMsgWindow("title", "content");
  sdk.DoSaveWhenApplicationPause();
  sdk.MarkIsDoFocusSave(true);
  sdk.GetAppVersion();
  sdk.GetSDKVersion();
  sdk.GetSDKUserID();
  sdk.GetGAID();
  sdk.GetFPID();
  sdk.FecthCountryCode(this, Ignore<std::string>());
  sdk.CheckStoragePermission();
  sdk.ApplayStoragePermission(this, Ignore<bool>());
  sdk.IsGoToSetting();
  sdk.GoToSystemSetting(GoToSystemSettingType::Storage);
  sdk.SetPersonalizedAds(true);
  sdk.SetSqliteString("key", "text");
  sdk.GetSqliteString("key", "");
  sdk.WriteFileByNative("path", "bytes");
  sdk.UploadFile("path", "path");
  sdk.SetB2BFlag(true);
  sdk.SetTGATimestamp(1);
  sdk.isCanCreateVideo();
  sdk.CreateVideo("frames", "video.mp4", 30, "{}");
  sdk.StartRecordFrame("video.mp4", 100, 100, 30);
  sdk.UpdateRecordFrame("frame.jpg");
  sdk.StopRecordAction();
  sdk.ShareVideo(this, "video.mp4", Ignore<ShareResult>());
  sdk.SharePicture(this, "picture.png", Ignore<ShareResult>());
  sdk.SaveToPhotoAlbum("name", "bytes");
  sdk.SaveVideoToAlbum("video.mp4");
  sdk.ShowImagePicker(110, 110, "folder");
  sdk.SetWallPaper("bytes");
  sdk.IsInstallApp(AppType::Dabwell);
  sdk.SendEMail("support@vessa.test", "title", "content");
  sdk.TurnToRate();
  sdk.TryGetAppOpenURLParam();
  sdk.TryGetAppPushLaunchParam("notify_id");
  sdk.GetFacebookDPInfo();
  sdk.GetDeepLinkInfo();
  sdk.CheckIsAllowNotification({});
  sdk.GetPushState();
  sdk.CanApplyPushPermission();
  sdk.RegisterPush();
  sdk.OpenPush("[]");
  sdk.SendReturnGameByPullMsg();
  sdk.StartAdLogic();
  sdk.GetVideoAdsReadyInfo();
  sdk.GetInterstitialAdsReadyInfo();
  sdk.GetOpenAdsReadyInfo();
  sdk.IsCanPlayVideo("null");
  sdk.IsCanShowInterstitialAD("null");
  sdk.IsCanShowOpenAd();
  sdk.ShowOpenAd();
  sdk.IsCanShowBanner();
  for (const bool isShown : {true, false}) {
    sdk.ShowOrHideBannerAD(isShown, SDKTargetLayout::ADPOS_BOTTOM);
    sdk.ShowOrHideBNativeBannerAD(isShown, SDKTargetLayout::ADPOS_TOP_LEFT);
  }
  sdk.GetADBannerHeight();
  sdk.HiddenAllAds();
  sdk.SetAutoLoadAdEnable(true);
  sdk.LoadVideoAd();
  sdk.LoadInterstitialAd();
  sdk.LoadOpenAd();
  sdk.OpenSendAdFailInfoEvent();
  sdk.CloseSendAdFailInfoEvent();
  sdk.SetAdLocalConfig(true, "1", "2", "3");
  sdk.TriggerDebugMsg("message");
  sdk.IsGDPRUser();
  sdk.ShowUMPConsentView();
  sdk.SendFlurryEvent("event", dict);
  sdk.SendProperty("key", "value", SDKPropertyType::SetUserProperty);
  sdk.SendLaunchEvent("key", dict, "value");
  sdk.SendRecomentEvent("event", {});
  sdk.SendErrorExceptionEvent("event", dict);
  sdk.SendFirebaseEvent("event", dict);
  sdk.SendFacebookEvent("event", dict);
  sdk.SendFacebookEvent("event", 1.5, dict);
  sdk.SendEngineException("condition", "file", "trace", "info");
  sdk.SendEngineExceptionBatch("lines");
  sdk.Logout(LogoutPlatformType::Firebase);
  sdk.ShowInterstitialAD("null", 0, 0);
  sdk.ShowRewardVideo("null");
  sdk.Login(LoginPlatformType::Google, "users");
  sdk.Login(LoginPlatformType::Apple, "users");
  // Must stay the last call, because the check below expects it at the end of the phone's list.
  sdk.ForceExit();
  EXPECT_EQ(errors, std::vector<std::string>());
  EXPECT_EQ(phone.TakeCalls().back().method, "ForceExit");
}

TEST_F(PhoneBridge, RejectsUnknownMethodsAndWrongArguments)
{
  EXPECT_NE(phone.Call("Fly", {}).error, "");
  EXPECT_NE(phone.Call("GetPXByDP", {}).error, "");
  // A text isn't converted to a number, so "50" is refused where 50 is accepted.
  EXPECT_NE(phone.Call("GetPXByDP", {std::string("50")}).error, "");
  EXPECT_EQ(std::get<int>(*phone.Call("GetPXByDP", {50})), 150);
}

TEST_F(PhoneBridge, RequestsConstantValuesOnlyOnce)
{
  for (int i = 0; i < 2; ++i) {
    sdk.GetPXByDP(50);
    sdk.GetAppVersion();
    sdk.IsTablet();
    sdk.StartAdLogic();
  }
  // Two passes make eight calls, but only the four of the first pass may reach the phone.
  EXPECT_EQ(phone.TakeCalls().size(), 4u);
}

TEST_F(PhoneBridge, ReadsTheListsOfReadyAds)
{
  // Parts that aren't numbers are skipped, so "3,x,5" gives 3 and 5, and "x" gives an empty list.
  // An empty text gives no list at all, which is a different result.
  const std::vector<std::pair<std::string, std::optional<std::vector<int>>>> cases = {
      {"3,x,5", {{3, 5}}}, {"x", std::vector<int>()}, {"", {}}};
  for (const auto& [text, slots] : cases) {
    phone.SetValue("GetRewardVideoReadyInfo", text);
    EXPECT_EQ(sdk.GetVideoAdsReadyInfo(), slots) << text;
  }
}

TEST_F(PhoneBridge, PreventsSavingOnFocusLossUntilAllWindowsAllowIt)
{
  std::string sent;
  // Each false adds a hold and each true removes one, and saving is allowed at zero. The holds go
  // 0, 1, 2, 1, 0, so the fourth call still sends "no". The first true must not push the number
  // below zero, or the next false would send "yes".
  for (const bool doSave : {true, false, false, true, true})
    sdk.MarkIsDoFocusSave(doSave);
  for (const auto& call : phone.TakeCalls())
    sent += std::get<bool>(call.arguments[0]) ? "yes " : "no ";
  EXPECT_EQ(sent, "yes no no no yes ");
}

TEST_F(PhoneBridge, SkipsCallsWithInvalidArguments)
{
  sdk.GoToSystemSetting(GoToSystemSettingType::Notification);
  sdk.IsInstallApp(AppType(99));
  sdk.WriteFileByNative("", "bytes");
  sdk.Login(LoginPlatformType::Unknown, "users");
  sdk.SaveVideoToAlbum("");
  sdk.OpenWebView("", "");
  EXPECT_TRUE(phone.TakeCalls().empty());
  // An empty text doesn't stop this call, unlike those above. It is sent with both numbers as 0
  // instead of 5.
  sdk.ShowInterstitialAD("", 5, 5);
  EXPECT_EQ(phone.TakeCalls()[0].arguments, (NativeArguments{std::string(), 0, 0}));
}

// Counts how often a window of the phone's system is about to open.
struct Openings : Tracked {
  Openings() { SDKManager::onWillShowSystemWindow.Subscribe(this, &Openings::Count); }
  void Count() { ++count; }
  int count = 0;
};

TEST_F(PhoneBridge, OpensOnlyWebMailAndStoreAddresses)
{
  Openings openings;
  for (const std::string refused : {"", "file:///etc/passwd", "-a", "javascript:alert(1)", "vessa.test"})
    sdk.OpenUrl(refused);
  EXPECT_EQ(openings.count, 0);
  for (const std::string opened : {"https://vessa.test", "mailto:a@vessa.test", "market://details"})
    sdk.OpenUrl(opened);
  EXPECT_EQ(openings.count, 3);
}

// Records the web address or folder that the game would open on a desktop.
struct OpenedAddress : Tracked {
  OpenedAddress() { Log::onLine.Subscribe(this, &OpenedAddress::Note); }
  // "Would open " has 11 characters, so only the address is kept. A later line replaces an earlier
  // one.
  void Note(LogLevel, const std::string& line)
  {
    if (line.starts_with("Would open "))
      text = line.substr(11);
  }
  // Stays empty as long as nothing is opened.
  std::string text;
};

TEST_F(PhoneBridge, OpensAnExistingFolderAsStorageSettings)
{
  const LastingFolder home;
  // Copies the value into a string, because setenv may change the text that getenv points to.
  const std::string former = std::getenv("HOME"), pictures = home.path + "/Pictures";
  // Points the home folder at an empty one, so that the result doesn't depend on the folders of
  // the machine.
  setenv("HOME", home.path.c_str(), 1);
  OpenedAddress opened;
  sdk.GoToSystemSetting(GoToSystemSettingType::Storage);
  EXPECT_EQ(opened.text, home.path);
  std::filesystem::create_directory(pictures);
  sdk.GoToSystemSetting(GoToSystemSettingType::Storage);
  EXPECT_EQ(opened.text, pictures);
  // The environment belongs to the whole process, so later tests need the old value back.
  setenv("HOME", former.c_str(), 1);
}

TEST_F(PhoneBridge, OpensSocialLinksInTheirAppIfInstalled)
{
  // The parts between the bars are a page number, a name and a web address. The app is opened only
  // if it is installed and the page number equals the one in the settings; otherwise the web
  // address is used.
  const std::string link = Settings::Get("social-page") + "|pellora|https://social.vessa.test/vessa";
  const auto open = [&](const std::string& url) {
    // A new recorder for each call, so that an address from an earlier call can't be returned.
    OpenedAddress opened;
    sdk.TurnToFaceBook(url);
    return opened.text;
  };
  EXPECT_EQ(open(link), "https://social.vessa.test/vessa");
  EXPECT_EQ(open("7|pellora|"), "");
  phone.SetValue("IsInstallApp", true);
  EXPECT_EQ(open(link), "social://page/" + Settings::Get("social-page"));
  EXPECT_EQ(open("7|pellora|https://vessa.test"), "https://vessa.test");
  EXPECT_TRUE(errors.empty());
  // A text without bars and an empty text open nothing, and each adds one error to the list that
  // was empty until here.
  EXPECT_EQ(open("https://vessa.test") + open(""), "");
  EXPECT_EQ(errors.size(), 2u);
}

TEST(PhoneBridgeWithoutPhone, ReturnsDefaultValues)
{
  Application app;
  Settings::Set("platform", "Desktop");
  SDKManager& sdk = *SDKManager::Instance();
  sdk.SetSqliteString("key", "text");
  // Without a phone the text isn't stored, and the result is empty instead of the fallback.
  EXPECT_EQ(sdk.GetSqliteString("key", "fallback"), "");
  EXPECT_EQ(sdk.GetAppVersion(), "1.0.0.editor_ver");
  EXPECT_EQ(sdk.GetFreeStorageSpace(), -1);
  EXPECT_FALSE(sdk.IsCanPlayVideo("null"));
  // The version text used on a desktop can't be compared, so callers get Error and neither Equal
  // nor Bigger.
  EXPECT_EQ(GameVersion::CompareVersion(sdk.GetAppVersion(), "1.0.0"), VersionCompareResult::Error);
}

// Stores a text while the program is ending.
class Diary : public Component {
public:
  // Runs while the game is being taken down, so the manager must still exist and still be able to
  // store.
  void OnDestroyed() override { SDKManager::Instance()->SetSqliteString("diary", "written"); }
};

TEST(PhoneBridgeLifetime, LastsUntilTheGameEnds)
{
  // Both runs share this folder, which is how the second one can read what the first one wrote
  // while ending.
  const std::string folder = testing::TempDir() + "bridge";
  {
    Application app({.dataFolder = folder});
    SDKManager::Instance()->GetChannel();
    Scenes::Root().AddChild("diary").Add<Diary>();
    app.Step();
    // Registered now but run at the end of the application, when the manager must still be there.
    // After the block it must be gone.
    AtRunEnd([] { EXPECT_NE(SDKManager::Instance(), nullptr); });
  }
  EXPECT_EQ(SDKManager::Instance(), nullptr);
  {
    Application app({.dataFolder = folder});
    EXPECT_EQ(SDKManager::Instance()->GetSqliteString("diary", ""), "written");
  }
  // Removed only after the second application has ended, as that one still uses the folder.
  std::filesystem::remove_all(folder);
}

}  // namespace
