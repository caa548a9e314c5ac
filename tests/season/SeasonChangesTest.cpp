#include "app/Entrances.h"
#include "engine/net/HttpClient.h"
#include "framework/time/TimeManager.h"
#include "net/ServerRecords.h"
#include "season/SeasonSpecialFlowerWindow.h"
#include "tests/season/Gardener.h"

using namespace vessa;

namespace {

struct Visitor : Gardener {
  Visitor() : Gardener(DateTime(2026, 12, 31, 15, 0, 0))
  {
    BeginInGarden();
    Record().AddNpkCount(100, GetNpkWay::editor);
  }
  // Announces a running season as the server does.
  void Announce(int season, const std::string& package)
  {
    constexpr char pattern[] = "yyyy-MM-dd-HH-mm-ss";
    const DateTime now = TimeManager::Instance()->GetTime();
    Season().OnGetNetData({.length = 1,
                           .list = {{.start = now.AddDays(-1).ToString(pattern),
                                     .end = now.AddDays(1).ToString(pattern),
                                     .type = "season",
                                     .content = {season, package, package}}}});
  }
  static void EndSeasonSoon() { TimeManager::Instance()->SetTime(DateTime(2026, 12, 31, 23, 58, 58)); }
  void ExpectGardenToBeClosed()
  {
    EXPECT_TRUE(GoHome());
    EXPECT_TRUE(WaitFor([] { return !Entrances::Find("SeasonEntrance"); }));
    EXPECT_FALSE(UIManager::Instance()->GetWindow("SeasonMainWindow"));
    Touch("GameMainWindow/item_Daily");
    Touch("GameMainWindow/item_Gallery");
  }
};

}  // namespace

TEST(Garden, FlowerStillGrowsIfTheSeasonEndsWhileWatering)
{
  Visitor player;
  const int level = player.Record().GetFlowerData(81)->Level;
  Visitor::EndSeasonSoon();
  player.Wait(1);
  player.App().Tap("btnWatering");
  player.Wait(6);
  EXPECT_EQ(player.Record().GetFlowerData(81)->Level, level + 1);
  player.ExpectGardenToBeClosed();
}

// The season ends in the moment in which the player has chosen a flower and is asked to confirm that.
TEST(Garden, ClosesTheChoiceOfASpecialFlowerWhenTheSeasonEnds)
{
  Visitor player;
  SeasonSpecialFlowerWindow::ShowView();
  ASSERT_TRUE(player.WaitForWindow("SeasonSpecialFlowerWindow"));
  Visitor::EndSeasonSoon();
  ASSERT_TRUE(player.WaitFor([&] { return player.Season().GetSeasonEndTimestamp() == 0; }));
  SeasonSpecialSecondWindow::ShowView(81);
  player.Wait(3);
  for (const char* const window : {"SeasonSpecialFlowerWindow", "SeasonSpecialSecondWindow"})
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown(window)) << window;
  player.ExpectGardenToBeClosed();
}

// The player's other device is already in the next season, for example because its time zone is wrong.
TEST(Garden, StaysOpenIfAnotherDeviceIsInTheNextSeason)
{
  Visitor player;
  SeasonProxy& garden = player.Record();
  SeasonSaveData other = garden.GetSaveData();
  other.BeginSeason(9, 0);
  other.FlowerDataList = {{.Id = 91, .Level = 1, .CanShow = true}};
  garden.AddNpkCount(30, GetNpkWay::editor);
  ASSERT_EQ(garden.AddFlowerExp(81, 20).used, 20);
  const int water = garden.GetNpkCount();
  garden.MergeData(ToJson(other));
  player.Wait(1);
  EXPECT_TRUE(player.IsInGarden());
  ASSERT_TRUE(garden.GetFlowerData(81));
  EXPECT_EQ(garden.GetFlowerData(81)->Exp, 20);
  EXPECT_EQ(garden.GetNpkCount(), water);
  garden.OpenNewSeason(9);
  EXPECT_TRUE(garden.GetFlowerData(91)) << "it is kept for the next season";
}

TEST(Garden, GamesStayOpenWhenTheSeasonEnds)
{
  Visitor player;
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  player.Open();
  Visitor::EndSeasonSoon();
  player.Wait(6);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown(player.GetWindowName())) << "it has an end of its own";
  player.ExpectGardenToBeClosed();
}

TEST(Garden, IsClosedWhileMissingFromTheServersList)
{
  Visitor player;
  EXPECT_EQ(DebugOptions::Do("AddTenActiveDay"), "");
  HttpClient::SetOffline(true);
  player.Season().OnGetNetData({});
  player.ExpectGardenToBeClosed();
  HttpClient::SetOffline(false);
  EXPECT_TRUE(player.WaitFor([] { return Entrances::Find("SeasonEntrance"); }, 60));
}

TEST(Garden, GetsWaterForPicturesDuringAPackageUpdate)
{
  Visitor player;
  TimeManager::Instance()->SetTime(DateTime(2026, 12, 30, 15, 0, 0));
  ASSERT_TRUE(player.GoHome());
  player.Wait(1);
  player.Announce(8, "newer");
  ASSERT_FALSE(player.Season().CanShowEntrance()) << "the new package is still loading";
  const int water = player.Record().GetNpkCount();
  eventOf<GameEventType::Paint_FinishAllPaint_>.Raise({"picture"});
  EXPECT_EQ(player.Record().GetNpkCount(), water + 10);
}

TEST(Garden, KeepsItsFlowersAfterAPackageUpdate)
{
  Visitor player;
  const int level = player.Record().GetFlowerData(81)->Level;
  player.Announce(9, "../up");
  EXPECT_TRUE(player.Season().CanShowEntrance());
  EXPECT_EQ(player.Record().GetSaveData().currentSeasonId, 8) << "its package has no name that can be used";
  player.Announce(8, "newer");
  ASSERT_TRUE(player.WaitFor([&] { return player.Season().CanShowEntrance(); }, 30));
  ASSERT_TRUE(player.GoHome());
  player.Enter();
  EXPECT_EQ(player.GetShownFlower(), 81);
  EXPECT_EQ(player.Record().GetFlowerData(81)->Level, level);
}
