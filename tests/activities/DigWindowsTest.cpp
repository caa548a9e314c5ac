#include "data/FileIOErrorListener.h"
#include "engine/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/Counts.h"
#include "tests/activities/DigPlayer.h"

using namespace vessa;

// Each dig game with its papers: on all screens, in all languages, and ten times over.
TEST(DigWindows, HaveRoomForTheirTextsAndLeaveNothingBehind)
{
  const std::pair<Vec2Int, const char*> screens[] = {
      {{1080, 1920}, "en"}, {{1080, 2400}, "de"}, {{1536, 2048}, "ja"}};
  for (const auto& [size, language] : screens) {
    for (const CommonActivityType type : {CommonActivityType::dig, CommonActivityType::season_dig}) {
      SCOPED_TRACE(language + (" " + ZephTools::GetEnumName(type)));
      DigPlayer player(type, {.size = size}, [language = language] {
        Clock::SetDeviceTime(DateTime(2026, 3, 2, 12, 0, 0).ToUnixSeconds(), 0);
        Settings::Set("language", language);
      });
      ASSERT_TRUE(player.GoHome());
      ASSERT_NO_FATAL_FAILURE(player.Begin());
      const std::string window = player.GetWindowName();
      const auto check = [&](const std::string& name) {
        player.Wait(3);
        ASSERT_TRUE(player.App().Find(name)) << name;
        for (const std::string& fault : CheckTexts(*player.App().Find(name)))
          ADD_FAILURE() << fault;
      };
      Counts second;
      for (int i = 1; i <= 10; ++i) {
        ASSERT_NO_FATAL_FAILURE(player.Open());
        const std::pair<const char*, const char*> papers[] = {
            {"/btn_info", "Panel_ActivityInfo"},
            {"/addProp_btn", "Panel_GetTokens"},
            {"/orderRewardListComp", "RewardPreviewWindow"}};
        for (const auto& [button, paper] : papers) {
          player.Touch(window + button);
          if (i == 1)
            check(paper);
          player.GoBack();
        }
        if (i == 1)
          check(window);
        ASSERT_TRUE(player.GoHome());
        player.Wait(2);
        if (i == 2)
          second = Counts::Now();
      }
      EXPECT_EQ(second.Differences(Counts::Now()), "");
    }
  }
}

TEST(DigWindows, PointToThePresentThatStillWaits)
{
  DigPlayer player(CommonActivityType::dig, {},
                   [] { Clock::SetDeviceTime(DateTime(2026, 3, 2, 12, 0, 0).ToUnixSeconds(), 0); });
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  player.Game().SetTokens(0);
  ASSERT_NO_FATAL_FAILURE(player.Open());
  const std::string block = player.GetWindowName() + "/block_1_1";
  for (const bool isThere : {true, false}) {
    ASSERT_EQ(player.Game().HasFreeTokens(), isThere);
    player.Touch(block);
    const Text* const tip = player.App().Find("Panel_CommonTipView")->GetAllBelow<Text>().at(0);
    EXPECT_EQ(tip->GetText().find("present") != std::string::npos, isThere) << tip->GetText();
    player.Game().GetTokenTasks()[0].act(&player.Game(), [] {});
    player.Game().SetTokens(0);
    player.Wait(4);
  }
}

// Who digs for an hour has to know that nothing is saved.
TEST(DigWindows, AreNoPlaceWhereAFullDiskStaysUnknown)
{
  DigPlayer player(CommonActivityType::dig, {},
                   [] { Clock::SetDeviceTime(DateTime(2026, 3, 2, 12, 0, 0).ToUnixSeconds(), 0); });
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  ASSERT_NO_FATAL_FAILURE(player.Open());
  FileIOErrorListener::Instance()->onShowDiskFullTip.Raise();
  EXPECT_TRUE(player.WaitForWindow("Panel_DiskFullErrorTip"));
  player.Wait(1);
  player.GoBack();
  EXPECT_EQ(UIManager::Instance()->GetCurrentTopWindow()->GetClass().name, player.GetWindowName());
}
