#include "data/FileIOErrorListener.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/Counts.h"
#include "tests/activities/DigPlayer.h"

using namespace vessa;

// Checks the windows of both digging games on several screen sizes and in several languages. Opens each ten
// times to detect leaks.
TEST(DigWindows, TextsFitAndNothingLeaks)
{
  const std::pair<Vec2Int, const char*> screens[] = {
      {{1080, 1920}, "en"}, {{1080, 2400}, "de"}, {{1536, 2048}, "ja"}};
  for (const auto& [size, language] : screens) {
    for (const CommonActivityType type : {CommonActivityType::dig, CommonActivityType::season_dig}) {
      SCOPED_TRACE(language + (" " + ZephTools::GetEnumName(type)));
      DigPlayer player(type, {.size = size}, [language = language] { Settings::Set("language", language); });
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

TEST(DigWindows, SayWhenHammersAreMissingAndWhichBoardPays)
{
  DigPlayer player(CommonActivityType::dig);
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  player.Game().SetTokens(0);
  ASSERT_NO_FATAL_FAILURE(player.Open());
  const auto getText = [&](const char* window) {
    return player.App().Find(window)->GetAllBelow<Text>().at(0)->GetText();
  };
  player.Touch(player.GetWindowName() + "/block_1_1");
  EXPECT_EQ(getText("Panel_CommonTipView"), "You have no hammers left. Finish a picture to get more.")
      << "also while today's present waits";
  player.Touch(player.GetWindowName() + "/orderRewardListComp");
  ASSERT_TRUE(player.WaitForWindow("RewardPreviewWindow"));
  EXPECT_EQ(getText("RewardPreviewWindow"), "Board 1");
}
