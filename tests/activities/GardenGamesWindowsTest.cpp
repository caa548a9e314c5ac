/*
 * Opens the windows of both garden games on three screens, each in another language, and checks
 * that their texts fit and that closing them leaves no objects behind. ExpectRoom examines one
 * window after its animations, and ExpectNothingLeft compares object counts over repeated visits.
 * The fixture hands screen size and language to the player that each test builds. A last test,
 * without these parameters, moves the start of both events into the future and waits until it has
 * passed.
 */
#include "activities/cards/Panel_NextRound_SeasonFlip.h"
#include "activities/common/Panel_ActivityInfo.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/Counts.h"
#include "tests/activities/PacketPlayer.h"
#include "tests/activities/RollPlayer.h"

using namespace vessa;

namespace {

void ExpectRoom(Player& player, const std::string& name)
{
  player.Wait(3);
  // The window is dereferenced in the next line, so a missing one has to end the function here.
  ASSERT_TRUE(player.App().Find(name)) << name;
  for (const std::string& fault : CheckTexts(*player.App().Find(name)))
    ADD_FAILURE() << fault;
}

// Opens and closes the window six times. From the second time on, no objects may be left over.
template <class Open>
void ExpectNothingLeft(DigPlayer& player, Open open)
{
  ASSERT_TRUE(player.GoHome());
  Counts second;
  for (int i = 1; i <= 6; ++i) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_TRUE(player.GoHome());
    player.Wait(2);
    // What the first visit creates may stay for later use, so the count is taken after the second.
    // An object lost at each opening would then show up four times after the sixth.
    if (i == 2)
      second = Counts::Now();
  }
  EXPECT_EQ(second.Differences(Counts::Now()), "");
}

struct GardenGameWindows : testing::TestWithParam<std::pair<Vec2Int, const char*>> {
  PlayerOptions options{.size = GetParam().first};
  // The language is set through prepare, which the player gets together with the options, and not
  // in the test's body.
  std::function<void()> prepare = [] { Settings::Set("language", GetParam().second); };
};

}  // namespace

TEST_P(GardenGameWindows, CardGameTextsFitAndNothingLeaks)
{
  PacketPlayer player(options, prepare);
  ASSERT_NO_FATAL_FAILURE(player.BeginPackets());
  player.OpenWith(3);
  const std::string window = player.GetWindowName();
  ExpectRoom(player, window);
  // The tasks appear within the same window, so its texts are checked a second time.
  player.Touch(window + "/TaskTagItem");
  ExpectRoom(player, window);
  player.Touch(window + "/btn_info");
  ExpectRoom(player, "Panel_ActivityInfo");
  player.GoBack();
  // The window is shown directly, which saves playing a round up to its end.
  Panel_NextRound_SeasonFlip::ShowView(nullptr, {});
  ExpectRoom(player, "Panel_NextRound_SeasonFlip");
  player.GoBack();
  Panel_ActivityInfo::ShowView(nullptr, {.content = "SeasonFlipNotice"});
  ExpectRoom(player, "Panel_ActivityInfo");
  ExpectNothingLeft(player, [&] {
    player.OpenWith(3);
    player.Touch(window + "/TaskTagItem");
  });
}

TEST_P(GardenGameWindows, DiceGameTextsFitAndNothingLeaks)
{
  RollPlayer player(options, prepare);
  ASSERT_NO_FATAL_FAILURE(player.BeginRoll(
      R"({"itemConfigs": [{"id": "gate", "type": 2, "rewards": {"normal": {"type": 1, "count": 1}}}]})"));
  player.Open();
  const std::string window = player.GetWindowName();
  ExpectRoom(player, window);
  player.Touch(window + "/addProp_btn");
  ExpectRoom(player, "Panel_GetTokens");
  player.GoBack();
  player.Touch(window + "/btn_info");
  ExpectRoom(player, "Panel_ActivityInfo");
  ExpectNothingLeft(player, [&] {
    // A throw uses up the token, so each of the six visits needs a new one.
    player.SetDice(1);
    player.Open();
    player.Touch(window + "/btn_play");
    // The throw and its payment need time to end before the player leaves.
    player.Wait(5);
  });
}

// The language becomes part of the test's name, so it must differ between the entries.
INSTANTIATE_TEST_SUITE_P(All, GardenGameWindows,
                         testing::Values(std::pair(Vec2Int{1080, 1920}, "en"),
                                         std::pair(Vec2Int{1080, 2400}, "de"),
                                         std::pair(Vec2Int{1536, 2048}, "ja")),
                         [](const auto& info) { return std::string(info.param.second); });

// Before their start, the events only show a notice, and finished pictures bring no tokens.
TEST(GardenGames, ShowANoticeAndPayNoTokensBeforeTheirStart)
{
  constexpr std::pair<CommonActivityType, const char*> notices[] = {
      {CommonActivityType::season_flip, "Panel_ActivityInfo"},
      {CommonActivityType::season_roll, "Panel_CommonTipView"}};
  for (const auto& [type, notice] : notices) {
    SCOPED_TRACE(notice);
    DigPlayer player(type);
    ASSERT_TRUE(player.GoHome());
    EXPECT_EQ(DebugOptions::Do("Activity " + ZephTools::GetEnumName(type)), "");
    ASSERT_TRUE(player.WaitFor([type = type] { return ActivityKinds::Find(type); }, 100));
    ActivityMemoryData& game = *ActivityKinds::Find(type);
    EXPECT_EQ(game.GetBadge(), -1);
    // The event already exists and was running. Moving its start is enough to bring it back to the
    // time before, and the badge changes from -1 to 0.
    game.startDt = TimeManager::Instance()->GetTime().AddMinutes(1);
    EXPECT_EQ(game.GetBadge(), 0);
    // The whole saved data is compared as text, so a change in another record would be noticed,
    // too.
    const std::string before = ToJson(CommonActivityDataProxy::Get()->GetSaveData());
    game.OnPictureFinished();
    EXPECT_EQ(ToJson(CommonActivityDataProxy::Get()->GetSaveData()), before);
    ActivityKinds::Open(type);
    player.Wait(1);
    EXPECT_TRUE(UIManager::Instance()->IsWindowShown(notice));
    EXPECT_FALSE(UIManager::Instance()->IsWindowShown(player.GetWindowName()));
    ASSERT_TRUE(player.GoHome());
    // The start is 60 seconds ahead, so it has passed after this wait and the window can be
    // opened.
    player.Wait(62);
    player.Open();
  }
}
