#include "app/GameManager.h"

#include <algorithm>

#include "analytics/LaunchEvents.h"
#include "app/DataSaver.h"
#include "app/GameMainWindow.h"
#include "app/LaunchReport.h"
#include "app/Panel_PreLoading.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Resources.h"
#include "framework/GameSystem.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "framework/events/Common.h"
#include "framework/events/Finish.h"
#include "framework/events/Load.h"
#include "framework/events/Opening.h"
#include "framework/events/Settings.h"
#include "framework/sound/SoundManager.h"
#include "loading/DataManager.h"
#include "net/NetConfigDataLoader.h"
#include "net/NetDataManager.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/GameVersion.h"
#include "sdk/SDKManager.h"
#include "ui/screen/GameSoundHelp.h"
#include "ui/windows/UIManager.h"

namespace vessa {

// 0 from the first start until all data was loaded once. If the first start is interrupted, the player still
// counts as new at the next start. The default is 1 for players of older versions, which didn't store it.
static constexpr GlobalData::Number firstStartDone{"_FirstStartDone", 1};
// Last day that was added to activeDayCount, in days since the year 1; 0 if only older versions have counted.
// Stored as a number, since all numbers are saved together in one file. A date would be saved separately as a
// text, so a kill could leave a new date with an old activeDayCount.
static constexpr GlobalData::Number countedDay{"_CountedDay"};

void GameManager::OnInit()
{
  StartUp::Run();
  using namespace UIBridge;
  Subscribe(onClickEnterGame, &GameManager::OnClickEnterGame);
  Subscribe(onClickRePaint, &GameManager::OnClickRePaint);
  Subscribe(onClickDeleteMyPaint, &GameManager::OnClickDeleteMyPaint);
  Subscribe(onReadyWatchVideoToEnterPic, &GameManager::OnReadyWatchVideo);
  Subscribe(onFinishWatchVideoToEnterPic, &GameManager::OnFinishWatchVideo);
  Subscribe(onRequestExitLoadingView, &GameManager::OnRequestExitLoadingView);
  Subscribe(onEnterDeepLinkPicArgs, &GameManager::OnEnterDeepLinkPic);
  Subscribe(onApplicationQuitBtnClick, &GameManager::OnQuit);
  Subscribe(SDKManager::Instance()->onApplicationReceiveMemoryWarning, &GameManager::OnMemoryWarning);
  UIManager::Instance()->ShowWindow<Panel_PreLoading>(nullptr, false);
  Run(LoadData());
}

static int ToDayNumber(DateTime time)
{
  return (time - DateTime::Min()).Days();
}

void GameManager::CheckActiveDay(DateTime checkTime)
{
  using namespace GlobalData;
  const int lastCounted = countedDay != 0 ? countedDay : ToDayNumber(lastLoginDateTime);
  countedDay = ToDayNumber(checkTime);
  const bool isFirstRun = activeDayCount == 0;
  if (isFirstRun)
    firstStartDone = 0;
  OfThisRun().isNewUser = firstStartDone == 0;
  if (isFirstRun) {
    SetRegisterDateTime(checkTime);
    lastLoginDateTime = checkTime;
    lastLoginDateTimeCache = checkTime;
    retentionDayCount = 1;
    activeDayCount = 1;
    appLaunchDailyCount = 1;
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, true);
    GameSoundHelp::PresetNewUser();
    return;
  }
  DateTime registered;
  if (!TryGetRegisterDateTime(registered))
    SetRegisterDateTime(checkTime.AddDays(1 - activeDayCount));
  const DateTime lastLogin = lastLoginDateTime, today = checkTime.Date();
  if (lastLogin.Date() != today) {
    // A last login in the future came from a wrong clock, so yesterday is stored instead.
    lastLoginDateTimeCache = std::min(lastLogin, today.AddDays(-1));
    lastLoginDateTime = checkTime;
  }
  if (lastCounted != countedDay) {
    activeDayCount = activeDayCount + 1;
    appLaunchDailyCount = 0;
  }
  CountRetentionDays(checkTime);
  appLaunchDailyCount = appLaunchDailyCount + 1;
}

static void CheckGameVersion()
{
  using namespace GlobalData;
  const std::string current = SDKManager::Instance()->GetAppVersion();
  const std::string previous = lastLoginGameVersion;
  if (std::string(InstallGameVersion).empty())
    InstallGameVersion = previous.empty() ? current : previous;
  if (!OfThisRun().isNewUser && !previous.empty() &&
      GameVersion::CompareVersion(previous) == VersionCompareResult::Smaller) {
    StatisticsHelper::Send_AppUpdate(previous, current);
    GameVersion::isUpdatedVersion = true;
    GameVersion::preVersionStr = previous;
    lastUpdateGameVersion = previous;
    HaveUseUpAllProps = true;
  }
  lastLoginGameVersion = current;
}

static void SendAppLaunchEvent()
{
  using namespace StatisticsHelper;
  SDKManager* const sdk = SDKManager::Instance();
  if (GlobalData::OfThisRun().isNewUser)
    Send_AppFirstLaunch(Action_AppFirstLaunch::first_open);
  Send_AppLaunch(Action_AppLaunch::app_launch, Get_Source_AppLaunch_ByEnterType(sdk->GetEnterType()),
                 sdk->GetFreeStorageSpace());
}

Routine GameManager::LoadData()
{
  GameResponse::Common::onDataInitStart.Raise({});
  const auto isWindowReady = std::make_shared<bool>(false);
  Resources::Preload(GameMainWindow::GetTemplates(), this, [isWindowReady] { *isWindowReady = true; });
  co_yield CheckUserGroupId();
  InitSDK();
  SendAppLaunchEvent();
  co_yield Frames{1};
  SoundManager::Instance();
  co_yield Frames{1};
  CheckGameVersion();
  co_yield Frames{1};
  DataManager::Instance()->LoadData(
      [](float progress) { GameResponse::Load::onInitDataLoadProgress.Raise({.progress = progress}); });
  co_yield Until{[] { return DataManager::Instance()->IsDone(); }};
  NetDataManager::Instance()->LoadData();
  co_yield Until{[&isWindowReady] { return NetDataManager::Instance()->IsDone() && *isWindowReady; }};
  // Each of the next steps has a frame of its own, because it takes about as long as a whole frame may.
  co_yield Frames{1};
  UIManager::Instance()->PreLoadWindow<GameMainWindow>();
  co_yield Frames{1};
  GameMainWindow::instance->PrepareToShow();
  co_yield Frames{1};
  FinishDataLoad();
  const bool isNew = GlobalData::OfThisRun().isNewUser;
  SDKManager::Instance()->MarkGameInitFinish(isNew ? R"({"IsNew":"1"})" : R"({"IsNew":"0"})");
}

static void SetGroup(NetLoadResponseType result, int groupId)
{
  const bool isFromServer = result == NetLoadResponseType::Success && groupId >= 0 && groupId <= 99;
  const int group = isFromServer ? groupId : Random::Range(0, 100);
  if (isFromServer)
    Log::Warning("收到服务器GroupId: " + std::to_string(group));
  else if (result == NetLoadResponseType::Success)
    Log::Error("收到服务器GroupId, 但是值无效: " + std::to_string(groupId));
  else
    Log::Warning("没有收到服务器GroupId, 由本地随机生成: " + std::to_string(group));
  GlobalData::UserGroupId = group;
  GlobalData::UserGroupIdSource = isFromServer ? "server" : "local";
  GamePrefs::Save();
}

Routine GameManager::CheckUserGroupId()
{
  if (GlobalData::UserGroupId != -1)
    co_return;
  NetConfigDataLoader::RequestGroupId(this, &SetGroup);
  co_yield Until{[] { return GlobalData::UserGroupId != -1; }};
}

void GameManager::InitSDK()
{
  SDKManager* const sdk = SDKManager::Instance();
  const bool waitsWithAds = GlobalData::OfThisRun().isNewUser && ServerConfigHelper::GetMaxSDKInitABTest();
  sdk->InitSDKManager({.GroupId = GlobalData::UserGroupId, .IsInitAD = waitsWithAds ? 0 : 1});
  sdk->FecthCountryCode(this, [](const std::string& code) {
    if (!code.empty())
      GlobalData::CountryCode = code;
  });
}

// Opens the link that started the game: the link of a notification, or on iOS also an address that another
// app has opened.
static void OpenLaunchLink()
{
  SDKManager& sdk = *SDKManager::Instance();
  if (GameUtil::IsIOS())
    sdk.TurnFromFbCallBack(sdk.TryGetAppOpenURLParam());
  static constexpr char key[] = "open_deeplink";
  const std::string link = sdk.TryGetAppPushLaunchParam(key);
  sdk.DealOpenExtraData(link.empty() ? std::map<std::string, std::string>()
                                     : std::map<std::string, std::string>{{key, link}});
}

void GameManager::FinishDataLoad()
{
  GlobalData::OfThisRun().dataInitFinished = true;
  GameResponse::Common::onDataInitFinish.Raise({});
  // Saves the data at once on a first start and on a new day. The preferences are saved last, so a player who
  // no longer counts as new has everything that new players get.
  if (firstStartDone == 0 || GlobalData::isDailyFirstEnter()) {
    firstStartDone = 1;
    DataSaver::Instance()->SaveData();
  }
  ScreenOpeners::CheckLoadEndingFrame();
  LaunchReport::Send();
  After(0.3f, &OpenLaunchLink);
}

void GameManager::OnClickEnterGame(const ClickEnterGameArgs& args)
{
  ScreenOpeners::StartPicture(args.nameId, false);
}

void GameManager::OnClickRePaint(const ClickRePaintArgs& args)
{
  ScreenOpeners::StartPictureAnew(args.nameId);
}

void GameManager::OnClickDeleteMyPaint(const ClickDeleteMyPaintArgs& args)
{
  DataHelper::DeletePicSaveData(args.picName, true);
}

void GameManager::OnReadyWatchVideo(const ReadyWatchVideoToEnterPicArgs& args)
{
  ScreenOpeners::StartPicture(args.picName, true);
}

void GameManager::OnFinishWatchVideo(const FinishWatchVideoToEnterPicArgs& args)
{
  if (!args.isWatchVideoSuccess)
    ScreenOpeners::StopPicture(args.picName);
  else if (!ScreenOpeners::EnterPreparedPicture(args.picName))
    ScreenOpeners::StartPicture(args.picName, false);  // loading failed during the video, so start again
}

// Called when the player leaves the loading window. Stops opening the picture, even if it is nearly ready.
void GameManager::OnRequestExitLoadingView(const RequestExitLoadingViewArgs& args)
{
  ScreenOpeners::StopPicture(args.picName);
  if (args.onResultReply)
    args.onResultReply(true);
}

void GameManager::OnEnterDeepLinkPic(const EnterDeepLinkPicArgs& args)
{
  ScreenOpeners::StartPicture(args.picName, false);
}

void GameManager::OnMemoryWarning()
{
  Log::Warning("The device is short of memory");
}

void GameManager::OnQuit()
{
  GameSystem::Instance()->QuitGame();
}

}  // namespace vessa
