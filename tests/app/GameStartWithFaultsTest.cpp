/*
 * Starts the whole game under bad conditions and expects it to reach its main window each time.
 * The conditions are a missing or silent server, unusable launch settings, damaged files in the
 * data folder, and a kill during the very first start. Apart from that killed run, every start
 * goes through Arrives, which steps the game until IsMainWindowShown holds or the time is up.
 * Modules are registered after the Application exists and before it starts.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <limits>
#include <sstream>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/kit/KillRuns.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Scenes.h"
#include "framework/ScreenOpeners.h"
#include "paint/CacheExtension.h"
#include "paint/PaintController.h"
#include "paintview/Panel_PaintView.h"
#include "sample/SampleServer.h"
#include "ui/windows/UIManager.h"

using namespace vessa;

namespace {

bool IsMainWindowShown()
{
  // The left side stops the expression while there is no manager, so Instance() is reached only
  // when one exists.
  return UIManager::InstanceNotAutoCreate() && UIManager::Instance()->IsWindowShown("GameMainWindow");
}

// Starts the game and expects the main window within the given time.
testing::AssertionResult Arrives(Application& app, float seconds = 5)
{
  if (!app.Start("Splash"))
    return testing::AssertionFailure() << "no first scene";
  if (!app.StepUntil(&IsMainWindowShown, seconds))
    return testing::AssertionFailure() << "no main window";
  return testing::AssertionSuccess();
}

// Collects the log lines of level Warning and above, one per line of text. It hears only what is
// logged during its lifetime, so it has to be created before the start that it watches.
struct Complaints : Tracked {
  Complaints() { Log::onLine.Subscribe(this, &Complaints::OnLine); }
  void OnLine(const LogLevel& level, const std::string& line)
  {
    if (level >= LogLevel::Warning)
      text += line + "\n";
  }
  std::string text;
};

}  // namespace

TEST(GameStartWithFaults, ReachesTheMainWindowWithoutNetworkOrServer)
{
  // Each pass builds its own Application. The first has no network, while the second has one but
  // gets no answer.
  for (const bool isOffline : {true, false}) {
    Application app;
    RegisterModules();
    HttpClient::SetOffline(isOffline);
    const auto server = std::make_shared<SampleServer>(*SampleContent::Load(&SampleContent::ReadShipped));
    // With an infinite delay, a request neither succeeds nor fails, so the start must not depend
    // on getting any result.
    server->AddFault({.delay = std::numeric_limits<double>::infinity()});
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
    EXPECT_TRUE(Arrives(app)) << isOffline;
  }
}

TEST(GameStartWithFaults, SurvivesInvalidLaunchParameters)
{
  Application app;
  // The settings are in place before the modules are registered, so whatever reads them during the
  // start meets the bad values. Among them are words instead of a number and JSON that breaks off
  // inside an array.
  Settings::Set("enter-type", "minus one");
  Settings::Set("push-data", "{\"notify_id\": [");
  Settings::Set("open-deeplink", "market://\x01%%%{0}");
  Settings::Set("language", "xx");
  RegisterModules();
  EXPECT_TRUE(Arrives(app));
}

TEST(GameStartWithFaults, SurvivesDamagedFiles)
{
  // The first game fills this folder with real files. Its block ends before they are read, so that
  // game is gone by then.
  const LastingFolder folder;
  {
    Application app({.dataFolder = folder.path});
    RegisterModules();
    ASSERT_TRUE(Arrives(app));
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    DataHelper::RecordFavouritePic("cat");
    ScreenOpeners::StartPicture("cat", false);
    ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_PaintView"); }));
    StepFor(app, 1);
    PaintController& picture = *PaintController::Instance();
    PaintViewHost::Instance()->GetBlockPanel().SelectFirstItem(true);
    StepFor(app, 1);
    // Tapping a room of the selected group puts real progress into the files that are damaged
    // later.
    const RoomPtr room =
        picture.GetCurrentPaintTextureData()->GetRoomGroup(picture.GetCurrentSelectedGroupID())->rooms[0];
    app.Tap(picture.RoomToScreenPos(*room));
    app.SendKey("Escape");
    ASSERT_TRUE(app.StepUntil(&IsMainWindowShown));
    app.SetPaused(true);
    app.Step();
  }
  for (const char* file : {"preferences.json", "PlayerSave/user.player", "PicTex/cat_PL.png",
                           "NetConfig/__NetAssetDataJsonKey.ncfg"}) {
    const std::string whole =
        (std::ostringstream() << std::ifstream(folder.path + "/" + file, std::ios::binary).rdbuf()).str();
    // The three damages are an empty file, the first half and 500 bytes of the value 7. A file of
    // 1001 bytes, for example, is cut to 500.
    for (const std::string& damaged :
         {std::string(), whole.substr(0, whole.size() / 2), std::string(500, '\7')}) {
      SCOPED_TRACE(std::string(file) + " " + std::to_string(damaged.size()));
      // Every damage gets a fresh copy, so exactly one file is broken at a time.
      const LastingFolder copy(folder.path);
      std::ofstream(copy.path + "/" + file, std::ios::binary) << damaged;
      Application app({.dataFolder = copy.path});
      const Complaints complaints;
      RegisterModules();
      EXPECT_TRUE(Arrives(app));
      // Loads a thumbnail in the same way as the lists.
      auto& thumbnail = Scenes::Root().AddChild("thumbnail").Add<TextureImage>();
      CacheExtension::LoadPictureSmart(&thumbnail, {.picNameID = "cat"}, [](auto, const auto&) {});
      StepFor(app, 1);
      EXPECT_FALSE(GlobalData::OfThisRun().isNewUser);
      // A file that isn't empty must be named in a warning or error by its path within the data
      // folder. An empty one may pass silently.
      EXPECT_TRUE(damaged.empty() || complaints.text.find(file) != std::string::npos);
    }
  }
}

// The first start is killed at a random moment. The next start must treat the player as new, unless the first
// one has already written his save file.
TEST(KilledFirstStart, StillCountsThePlayerAsNew)
{
  const int times = std::getenv("FULL_TESTS") ? 30 : 3;
  for (int i = 1; i <= times; ++i) {
    // The seed depends on i, so the runs differ from each other but are the same each time the
    // test is repeated.
    KillRuns runs({.times = 1, .seed = i * 1000, .longestSeconds = 0.2f});
    runs.Play([](Application& app, KillRuns::Child&) {
      RegisterModules();
      app.Start("Splash");
      for (;;)
        app.Step();
    });
    runs.Check([](Application& app, int) {
      // This is read before the start, because the start may write the file itself.
      const bool hasSavedAll = Files::Exists("PlayerSave/user.player");
      RegisterModules();
      EXPECT_TRUE(Arrives(app));
      EXPECT_TRUE(GlobalData::OfThisRun().isNewUser || hasSavedAll);
      EXPECT_TRUE(UIConfigHelper::GetSoundSwitch() && UIConfigHelper::GetBgmSwitch());
      EXPECT_TRUE(GamePrefs::GetBool(GamePrefsKey::IsNeedShowNewUserGuide));
      EXPECT_EQ(GlobalData::activeDayCount, 1);
    });
  }
}
