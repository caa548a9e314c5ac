/*
 * Feeds small key-value maps into the game through the event for a loaded group configuration and
 * checks what the getters in ServerConfigHelper then return. The main test walks a table of keys,
 * getters and expected results, with the results turned into text so that different types fit one
 * table. Within a test the answers accumulate in the same configuration, so a later check can
 * depend on values sent earlier. The remaining tests cover that merging and the splash title mode,
 * which is kept in GamePrefs.
 */
#include <gtest/gtest.h>

#include "config/SplashCopyTestConfig.h"
#include "data/GamePrefs.h"
#include "data/GlobalData.h"
#include "data/ServerConfig.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Json.h"
#include "framework/events/NetLoad.h"
#include "sdk/GameVersion.h"

using namespace vessa;
using namespace ServerConfigHelper;

namespace {

class ServerConfigTest : public testing::Test {
protected:
  ServerConfigTest()
  {
    ServerConfig::Instance();
    GameVersion::Init();
    // Fixed before a test starts, because the expected results in the table hold for these counts.
    GlobalData::activeDayCount = 4;
    GlobalData::FaceBookGateLastOpenCount = 3;
  }
  static void Receive(std::map<std::string, std::string> config)
  {
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise({std::move(config)});
  }

  Application app;
};

template <class T>
std::string TextOf(const T& value)
{
  // The branches must be constexpr, since int(value) would not compile for a string. Numbers and
  // bools become JSON such as 2.5 or true, and other types, such as enums, become their integer
  // value.
  if constexpr (std::is_same_v<T, std::string>)
    return value;
  else if constexpr (std::is_arithmetic_v<T>)
    return ToJson(value);
  else
    return std::to_string(int(value));
}
std::string TextOf(const std::vector<int>& values)
{
  return ToJson(values);
}

TEST_F(ServerConfigTest, ReadsEachSwitchOrUsesItsDefault)
{
  struct Case {
    const char* key;
    std::string (*get)();
    // values from the server with their expected results; the first result also holds without a value
    std::vector<std::pair<std::string, std::string>> results;
  };
// A lambda without captures converts to the plain function pointer in Case. The getter runs when
// get() is called, so it sees the values received up to then.
#define GET(...) [] { return TextOf(__VA_ARGS__); }
  const Case cases[] = {
      {"pre_load", GET(GetPreloadABTest()), {{"", "false"}, {"B", "true"}, {"b", "false"}, {"A", "false"}}},
      {"activity_open_test", GET(IsOpenEasterActivity()), {{"", "true"}, {"B", "false"}, {"b", "true"}}},
      {"flip_activity", GET(SwitchOpenFlipActivity()), {{"", "false"}, {"b", "true"}, {"B", "true"}}},
      {"test_pic_recommend",
       GET(GetGalleryRecommendPicSwitch()),
       {{"", "false"}, {"on", "true"}, {"B", "false"}}},
      {"recommend_test", GET(GetRecommendABTest()), {{"", "0"}, {"B", "1"}, {"C", "2"}, {"D", "0"}}},
      {"event_test", GET(UseNewEventsWindowUI()), {{"", "false"}, {"1,2", "true"}}},
      {"rate_us_guide", GET(CommentDisplayCount()), {{"", "5"}, {"7", "7"}, {"7.5", "5"}, {"x", "5"}}},
      {"show_hint_duration", GET(GetPopRewardDuration()), {{"", "10"}, {"2.5", "2.5"}, {"x", "10"}}},
      {"paint_buket_numt", GET(BucketShotNum()), {{"", "15"}, {"8", "8"}, {"x", "0"}}},
      {"checkin_test",
       GET(OpenCheckinTest()),
       {{"", "false"}, {"0", "true"}, {"3", "true"}, {"4", "false"}, {"-1", "false"}}},
      {"hide_colored_lead_picnum",
       GET(GetFinishPicCountToShowHideColoredGuide()),
       {{"", "[30]"}, {"0,5,x,12", "[5,12]"}, {"0,-3", "[30]"}}},
      {"Login_guide",
       GET(IsThisLevelFinishedCountNeedShowFaceBookGate(10)),
       {{"", "false"}, {"3,10", "true"}, {"3,11", "false"}, {"x,,2", "false"}}},
      {"u_finish_new",
       GET(GetDeliverConfig_New(DeliberConfigType_New::u_finish_new)),
       {{"", "24,3|48,5|48,9"}, {"1,2", "1,2"}}},
      {"notification_popup_switch",
       GET(CanNotificationPopup()),
       {{"", "false"}, {"0.0.1", "false"}, {"99.0.0", "true"}}},
      {"show_hint_times", GET(GetPopRewardShowCount()), {{"", "3"}, {"6", "6"}}},
  };
#undef GET
  // A key occurs in one row, so it is still absent when its row begins and the default can be
  // checked first.
  for (const Case& entry : cases) {
    EXPECT_EQ(entry.get(), entry.results[0].second) << entry.key << " absent";
    for (const auto& [value, result] : entry.results) {
      Receive({{entry.key, value}});
      EXPECT_EQ(entry.get(), result) << entry.key << " = " << value;
    }
  }
  // The last row left show_hint_times at 6. A 0 under this key keeps that count, while a 1 raises
  // the two getters to a sum of 1998.
  Receive({{"show_+2hint_time", "0"}});
  EXPECT_EQ(GetPopRewardShowCount(), 6);
  Receive({{"show_+2hint_time", "1"}});
  EXPECT_EQ(GetPopRewardShowCount() + GetPopHintLimitTest(), 2 * 999);
}

TEST_F(ServerConfigTest, MergesLaterAnswersIntoEarlierOnes)
{
  EXPECT_FALSE(IsReceivedConfig());
  Receive({{"a", "1"}, {"b", "1"}});
  // Leaves out "a", which must keep its value 1, while "b" is replaced.
  Receive({{"b", "2"}});
  EXPECT_TRUE(IsReceivedConfig());
  EXPECT_EQ(GetConfig("a"), "1");
  EXPECT_EQ(GetConfig("b"), "2");
  EXPECT_EQ(GetConfig(""), std::nullopt);
}

TEST_F(ServerConfigTest, SavesTheChoiceOfSplashTitleIfValid)
{
  EXPECT_EQ(SplashCopyTestConfig::GetCachedMode(), "A");
  // The rows build on each other: " b " is trimmed and stored as B, D and the empty value leave
  // that B in place, and C replaces it.
  for (const auto& [value, mode] : {std::pair(" b ", "B"), {"D", "B"}, {"", "B"}, {"C", "C"}}) {
    Receive({{"splash_copy_test", value}});
    EXPECT_EQ(GamePrefs::GetString("splash_copy_test"), mode);
  }
  EXPECT_EQ(SplashCopyTestConfig::GetCachedMode(), "C");
}

}  // namespace
