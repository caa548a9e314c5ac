#include <gtest/gtest.h>

#include <limits>

#include "app/GameManager.h"
#include "app/InnerLinkHelper.h"
#include "app/Modules.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "framework/ScreenOpeners.h"
#include "phone/LocalPhone.h"
#include "sample/SampleServer.h"
#include "sdk/GameVersion.h"
#include "sdk/SDKManager.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

struct GameStart : testing::Test {
  void Start(Application& app, const std::shared_ptr<SampleServer>& server = nullptr,
             const std::string& version = "")
  {
    RegisterModules();
    SDKManager::Instance()->GetOSVersion();  // creates the simulated phone
    if (!version.empty())
      LocalPhone::Current()->SetValue("GetAppVersion", version);
    if (server)
      HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    ASSERT_TRUE(app.Start("Game"));
    GameManager::Instance();
    ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown("GameMainWindow"); }));
  }

  const LastingFolder folder;
};

}  // namespace

TEST_F(GameStart, TreatsThePlayerAsNewOnlyOnce)
{
  {
    Application app({.dataFolder = folder.path});
    Start(app);
    EXPECT_TRUE(GlobalData::OfThisRun().isNewUser);
    EXPECT_TRUE(UIConfigHelper::GetSoundSwitch());
    EXPECT_TRUE(DataHelper::IsBuiltinPicData("cat"));
    EXPECT_GE(int(GlobalData::UserGroupId), 0);
    EXPECT_LE(int(GlobalData::UserGroupId), 99);
  }
  Application app({.dataFolder = folder.path});
  Start(app);
  EXPECT_FALSE(GlobalData::OfThisRun().isNewUser);
  EXPECT_EQ(GlobalData::activeDayCount, 1);
  EXPECT_EQ(GlobalData::appLaunchDailyCount, 2);
}

TEST_F(GameStart, AssignsAUserGroupEvenIfTheServerFails)
{
  const std::pair<SampleFault, const char*> answers[] = {
      {{.path = "groupId", .body = R"({"data": {"groupId": 42}})"}, "server"},
      {{.path = "groupId", .body = R"({"data": {"groupId": 100}})"}, "local"},
      {{.path = "groupId", .body = R"({"data": {"groupId": -5}})"}, "local"},
      {{.path = "groupId", .delay = std::numeric_limits<double>::infinity()}, "local"}};
  for (const auto& [answer, source] : answers) {
    Application app;
    const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
    server->AddFault(answer);
    Start(app, server);
    EXPECT_EQ(std::string(GlobalData::UserGroupIdSource), source);
    EXPECT_GE(int(GlobalData::UserGroupId), 0);
    EXPECT_LE(int(GlobalData::UserGroupId), 99);
  }
}

// A version counts as an update only if both version numbers can be compared.
TEST_F(GameStart, DetectsAnUpdateOnce)
{
  const std::tuple<const char*, bool> starts[] = {
      {"1.2.9", false}, {"1.3.0", true}, {"1.3.0", false}, {"nightly", false}, {"1.3.1", false}};
  for (const auto& [version, isUpdate] : starts) {
    SCOPED_TRACE(version);
    Application app({.dataFolder = folder.path});
    Start(app, nullptr, version);
    EXPECT_EQ(GameVersion::isUpdatedVersion, isUpdate);
    EXPECT_EQ(std::string(GlobalData::InstallGameVersion), "1.2.9");
  }
}

// A link that started the game is opened once, after the main window has appeared.
TEST_F(GameStart, OpensALinkOnceTheMainWindowAppears)
{
  Application app;
  RegisterModules();
  static int opened;
  opened = 0;
  InnerLinkHelper::Fill(BannerInnerGotoType::page_egg2024,
                        {.open = [](const std::string&, InnerLinkSourceType source) -> BaseWindow* {
                          ++opened;
                          EXPECT_EQ(source, InnerLinkSourceType::notification);
                          EXPECT_TRUE(UIManager::Instance()->IsWindowShown("GameMainWindow"));
                          return nullptr;
                        }});
  ASSERT_TRUE(app.Start("Game"));
  GameManager::Instance();
  SDKManager::Instance()->onTurnFromFirebaseNotication.Raise({.jumpUrl = "page:egg2024"});
  StepFor(app, 5);
  EXPECT_EQ(opened, 1);
}

// The server's list of gallery classes arrives after the link was opened. It must not change the class that
// the link has chosen.
TEST_F(GameStart, KeepsTheGalleryTabChosenByALink)
{
  Application app;
  RegisterModules();
  const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  server->AddFault({.path = "getGroupConfig", .delay = 6});
  ASSERT_TRUE(app.Start("Game"));
  GameManager::Instance();
  SDKManager::Instance()->onRecieveMsgFromAds.Raise({"page:tagid:90"});
  StepFor(app, 5);
  EXPECT_FALSE(ServerConfigHelper::IsReceivedConfig());
  StepFor(app, 5);
  EXPECT_TRUE(ServerConfigHelper::IsReceivedConfig());
  EXPECT_EQ(ScreenOpeners::GetGalleryClass(), 90);
}

TEST_F(GameStart, CountsActiveDaysAndLaunches)
{
  Application app;
  const auto check = [](int day, int active, int retention, int launches) {
    SCOPED_TRACE(day);
    GameManager::CheckActiveDay(DateTime(2026, 5, day, 12, 0, 0));
    EXPECT_EQ(GlobalData::activeDayCount, active);
    EXPECT_EQ(GlobalData::retentionDayCount, retention);
    EXPECT_EQ(GlobalData::appLaunchDailyCount, launches);
  };
  check(10, 1, 1, 1);
  check(10, 1, 1, 2);
  check(12, 2, 3, 1);
  check(9, 3, 2, 1);  // the device's clock was ahead and has been corrected
  EXPECT_EQ(DateTime(GlobalData::lastLoginDateTimeCache), DateTime(2026, 5, 8));
  check(9, 3, 2, 2);
  check(10, 4, 1, 1);
}

// After a crash, the saved date of the last visit can be newer than the saved number of days. The day must
// then be counted again.
TEST_F(GameStart, RecountsADayLostInACrash)
{
  {
    Application app({.dataFolder = folder.path});
    GameManager::CheckActiveDay(DateTime(2026, 5, 10, 12, 0, 0));
    GamePrefs::Save();
    GameManager::CheckActiveDay(DateTime(2026, 5, 12, 0, 0, 0));
  }
  Application app({.dataFolder = folder.path});
  EXPECT_EQ(GlobalData::activeDayCount, 1);
  for (const int launch : {1, 2}) {
    GameManager::CheckActiveDay(DateTime(2026, 5, 12, 8, 0, 0));
    EXPECT_EQ(GlobalData::activeDayCount, 2);
    EXPECT_EQ(GlobalData::appLaunchDailyCount, launch);
  }
  EXPECT_EQ(DateTime(GlobalData::lastLoginDateTimeCache), DateTime(2026, 5, 10));
}

TEST_F(GameStart, KeepsTheRegistrationDateOfOldVersions)
{
  const DateTime first(2024, 5, 1);
  DateTime registered;
  for (const bool isOldForm : {true, false}) {
    Application app({.dataFolder = folder.path});
    if (isOldForm)
      GamePrefs::SetString("user_register_date", std::to_string(first.Ticks()));
    EXPECT_TRUE(GlobalData::TryGetRegisterDateTime(registered));
    EXPECT_EQ(registered, first);
  }
}
