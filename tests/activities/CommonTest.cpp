#include "app/Entrances.h"
#include "engine/Clock.h"
#include "framework/TimeManager.h"
#include "packages/GamePackageLoader.h"
#include "tests/activities/ActivitySite.h"
#include "tests/activities/TestEvent.h"
#include "tests/play/Player.h"

using namespace vessa;

namespace {

const DateTime noon(2026, 3, 2, 12, 0, 0);

// A player with the test event, which begins and ends as the server says.
struct HenRun {
  explicit HenRun(const ActivitySite& site)
      : player({}, [&] {
          Clock::SetDeviceTime(noon.ToUnixSeconds(), 0);
          site.Connect();
          AddHenEvent();
        })
  {
  }
  static bool IsOpen() { return ActivityKinds::Find<HenEvent>(); }
  void WaitUntil(DateTime time)
  {
    player.WaitFor([&] { return TimeManager::Instance()->GetTime() >= time; }, 100);
  }

  Player player;
};

}  // namespace

TEST(Activities, OpenAndCloseOnTheSecond)
{
  const DateTime start = noon.AddSeconds(20), end = noon.AddSeconds(40);
  for (const bool isWindowOpen : {false, true}) {
    SCOPED_TRACE(isWindowOpen);
    ActivitySite site;
    site.ServeHen();
    site.Name({{.type = "egg", .start = start, .end = end}});
    HenRun run(site);
    run.WaitUntil(start.AddSeconds(-1));
    EXPECT_FALSE(run.IsOpen());
    EXPECT_FALSE(Entrances::Find("HenEntrance"));
    run.WaitUntil(start);
    EXPECT_TRUE(run.player.WaitFor([&] { return GamePackageLoader::Instance()->GetPackage("egg"); }));
    run.player.Wait(1);
    EXPECT_TRUE(run.IsOpen());
    EXPECT_TRUE(Entrances::Find("HenEntrance"));
    EXPECT_TRUE(run.player.App().Find("HenCard"));
    if (isWindowOpen) {
      run.player.Touch("HenEntrance");
      EXPECT_TRUE(run.player.WaitForWindow("HenWindow"));
    }
    run.WaitUntil(end.AddSeconds(-1));
    EXPECT_TRUE(run.IsOpen());
    EXPECT_EQ(UIManager::Instance()->IsWindowShown("HenWindow"), isWindowOpen);
    run.WaitUntil(end.AddSeconds(1));
    EXPECT_FALSE(run.IsOpen());
    EXPECT_FALSE(Entrances::Find("HenEntrance"));
    EXPECT_FALSE(run.player.App().Find("HenCard"));
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown("HenWindow"));
    run.player.Wait(3);
    EXPECT_FALSE(GamePackageLoader::Instance()->GetPackage("egg"));
  }
}

TEST(Activities, OpenWithAPackageThatComesLate)
{
  ActivitySite site;
  site.ServeHen();
  site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(1)}});
  site.server->AddFault({.path = "egg/v1/files.aba", .times = 10, .status = 404});  // five for each try
  HenRun run(site);
  EXPECT_FALSE(run.IsOpen());
  EXPECT_TRUE(run.player.WaitFor([&] { return run.IsOpen(); }, 60));
}

TEST(Activities, GiveAnEventAllSharedPieces)
{
  ActivitySite site;
  site.ServeHen();
  site.Name({{.type = "egg", .start = noon, .end = noon.AddDays(3)}});
  HenRun run(site);
  Player& player = run.player;
  ASSERT_TRUE(player.WaitFor([&] { return run.IsOpen(); }));
  player.Wait(0.1f);
  const HenSaveData& save = ActivityKinds::Find<HenEvent>()->save;
  player.Touch("HenEntrance");
  ASSERT_TRUE(player.WaitForWindow("HenWindow"));
  const auto text = [&](const char* path) { return player.App().Find(path)->Get<Text>()->GetText(); };
  EXPECT_EQ(text("HenWindow/timeTxt"), "2d 23h");
  EXPECT_EQ(text("HenWindow/propCount"), "1");

  player.Touch("HenWindow/addProp_btn");
  ASSERT_TRUE(player.WaitForWindow("Panel_GetTokens"));
  EXPECT_EQ(text("Panel_GetTokens/note"), "You have 1");
  player.Touch("Panel_GetTokens/claim");
  player.Wait(0.2f);
  EXPECT_EQ(save.corn, 4);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_GetTokens"));
  EXPECT_EQ(text("HenWindow/propCount"), "1") << "+3 still flies";
  player.Wait(1);
  EXPECT_EQ(text("HenWindow/propCount"), "4");
  player.GoBack();
  EXPECT_TRUE(player.WaitForWindow("GameMainWindow"));
}
