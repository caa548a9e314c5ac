#include "app/CheckToShowPopWindowCtrl.h"
#include "app/PopUITaskMananger.h"
#include "framework/time/TimeManager.h"
#include "tests/season/Gardener.h"

using namespace vessa;

// The notice about the garden appears when the player returns from a picture, at most once in three days, and
// only if there is enough water for a flower to grow.
TEST(GardenNotice, AppearsAtMostEveryThreeDaysAndOnlyWithEnoughWater)
{
  const DateTime now(2026, 12, 10, 15, 0, 0);
  Gardener player(now);
  ASSERT_TRUE(player.GoHome());
  // Adds ten days of play. Without them, the garden would be missing on the later days of this test.
  EXPECT_EQ(DebugOptions::Do("AddTenActiveDay"), "");
  ASSERT_NO_FATAL_FAILURE(player.BeginSeason());
  player.Enter();
  player.Wait(1);
  const int first = player.GetShownFlower();
  player.Record().SowFlower(first);
  player.Record().AddFlowerExp(first, 40);
  ASSERT_TRUE(player.GoHome());
  const auto comes = [&] {
    for (const bool isBack : {false, true})  // as when the player returns from a picture
      CheckToShowPopWindowCtrl::Instance()->SetMainActive(isBack);
    player.Season().CheckToShowNoticeWindow();
    return player.WaitFor([] { return UIManager::Instance()->IsWindowShown("Panel_ActivityInfo"); }, 3);
  };
  EXPECT_FALSE(comes()) << "there is no water";
  player.Record().AddNpkCount(65, GetNpkWay::editor);
  EXPECT_TRUE(comes());
  player.Wait(1);
  player.Touch("Panel_ActivityInfo/closeBtn");
  ASSERT_TRUE(player.GoHome());

  const std::pair<TimeSpan, bool> later[] = {{TimeSpan::FromSeconds(3 * 86'400 - 60), false},
                                             {TimeSpan::FromSeconds(3 * 86'400 + 60), true}};
  for (const auto& [time, isDue] : later) {
    TimeManager::Instance()->SetTime(now + time);
    player.Wait(1);
    ASSERT_TRUE(player.GoHome());
    EXPECT_EQ(comes(), isDue);
  }
  PopUITaskMananger::Instance()->AddWindow(
      PopWindowScene::Main, "Panel_Comment", [] { return true; },
      [] { return UIManager::Instance()->ShowWindow("Panel_Comment"); }, PopUpKind::Earned);
  player.Wait(1);
  player.Touch("Panel_ActivityInfo/btnClose");
  ASSERT_TRUE(player.WaitForWindow("SeasonMainWindow"));
  EXPECT_TRUE(PopUITaskMananger::Instance()->IsExistWindow(PopWindowScene::Main, "Panel_Comment"))
      << "until the garden is left";
  EXPECT_EQ(player.GetShownFlower(), first);
  EXPECT_TRUE(player.WaitForWindow("ButtonGuide")) << "a hand on the can";
  player.Wait(0.5f);
  player.Touch("btnWatering");
  EXPECT_EQ(player.Record().GetFlowerData(first)->Level, 3);
}
