#include <map>
#include <set>

#include "config/ConfigTableLoader.h"
#include "config/TableRows.h"
#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "framework/events/Common.h"
#include "framework/time/TimeManager.h"
#include "rewards/IPropStartWindow.h"
#include "rewards/signin/SignIn.h"
#include "rewards/signin/SignRounds.h"
#include "tests/ads/UseToken.h"
#include "tests/data/RewardDays.h"
#include "tests/play/Player.h"
#include "tests/rewards/RewardRun.h"
#include "tests/rewards/Wealth.h"

using namespace vessa;

// The player checks in day by day and misses some days. No day may be paid twice.
TEST(CheckIn, PaysTheRewardsOfTheTableForTwoWeeks)
{
  const LastingFolder folder;
  double now = DateTime(2026, 3, 2, 15, 0, 0).ToUnixSeconds();
  Player player({.dataFolder = folder.path}, [&] { Clock::SetDeviceTime(now, 0); });
  Wealth expected = Wealth::OfPlayer();
  const std::vector<GameConfig::SignConfigTempData> days(ConfigTableLoader::GetBuiltinSignConfigs());
  const auto first =
      // New players start with the round of type 2. This finds its first row.
      std::ranges::find(days, 2, &GameConfig::SignConfigTempData::RoundType);
  for (int day = 1; day <= 15 && !testing::Test::HasFailure(); ++day) {
    SCOPED_TRACE(day);
    now += day % 5 == 3 ? 3 * 86400 : 86400;
    player.Restart();
    ASSERT_TRUE(player.WaitForWindow("SignWindow"));
    const RoundData& round = *DataHelper::GetCurrentSignRoundData();
    EXPECT_EQ(round.todaySignDayOrder, day > 14 ? 1 : day);
    player.Touch("SignWindow/btnSign");
    player.Wait(2);
    const auto& row = day > 14 ? days.front() : first[day - 1];
    if (row.RewardPics.empty())
      expected.props[row.RewardProp] += row.PropCount;
    if (day == 7) {
      player.Touch("GetPictureRewardWindow/btnConfirm");
      expected.Win(row.RewardPics[0]);
    } else if (day == 14) {
      player.Touch("SignSelectPictureRewardWindow/item2");
      player.Touch("SignSelectPictureRewardWindow/closeBtn");
      expected.Win(row.RewardPics[1]);
    }
    player.Wait(1);
    EXPECT_EQ(Wealth::OfPlayer(), expected);
    EXPECT_FALSE(DataHelper::GetSignIsShowRedTip());
    if (day % 4 == 1) {  // the game is started again on the same day
      player.Restart();
      player.Wait(1);
      EXPECT_FALSE(UIManager::Instance()->IsWindowShown("SignWindow"));
      EXPECT_EQ(Wealth::OfPlayer(), expected);
    }
  }
}

// The player checks in every day. Where he can choose between two pictures, he always takes the first one.
TEST(CheckIn, BringsPicturesForMonthsAndLosesNone)
{
  constexpr int march2026 = 430, fortnights = 11;
  const Application app;
  RewardDays::Start(march2026);
  std::set<int> withPictures;
  for (int day = 0; day < 14 * fortnights; ++day) {
    RewardDays::SetTime(RewardDays::GetDate(march2026 + day).AddHours(12));
    const int order = DataHelper::GetCurrentSignRoundData()->todaySignDayOrder;
    const PlayerRewards reward = DataHelper::GetAvailableSignReward(order).value();
    const std::vector<std::string>& pictures = reward.GetPictures().GetNames();
    if (!pictures.empty())
      withPictures.insert(day / 14);
    ASSERT_TRUE(DataHelper::TryToSign(order, pictures.size() > 1 ? reward.WithOnly(pictures[0]) : reward));
  }
  EXPECT_EQ(withPictures.size(), fortnights);
  for (const GameConfig::SignConfigTempData& row : ConfigTableLoader::GetBuiltinSignConfigs()) {
    for (const std::string& picture : row.RoundType > 0 ? row.RewardPics : std::vector<std::string>())
      EXPECT_TRUE(DataHelper::IsPicInBonusList(picture)) << picture;
  }
}

namespace {

struct CheckInWindow : testing::Test {
  void Restart(double later)
  {
    now += later;
    player.Restart();
    player.Wait(1);
  }
  bool Sign() { return player.App().Tap("SignWindow/btnSign"); }

  const LastingFolder folder;
  double now = DateTime(2026, 3, 2, 15, 0, 0).ToUnixSeconds();
  bool isOffline = false;
  Player player{{.dataFolder = folder.path}, [this] {
                  Clock::SetDeviceTime(now, 0);
                  HttpClient::SetOffline(isOffline);
                }};
};

}  // namespace

// On the 14th day, the player can choose one of two pictures, or pay for both.
TEST_F(CheckInWindow, TakingBothPicturesCostsATokenOrVideo)
{
  for (const int tokens : {1, 0}) {
    SCOPED_TRACE(tokens);
    Restart(86400);
    for (int day = 1; day < 14; ++day)
      DataHelper::TryToSignForTest();
    Restart(86400);
    DataHelper::AddPropCount(tokens - DataHelper::GetPropCount(PropType::VideoToken), PropType::VideoToken,
                             PropChangedReason::Editor);
    Wealth expected = Wealth::OfPlayer();
    expected.props["VideoToken"] = 0;
    const PlayerRewards both = *DataHelper::GetAvailableSignReward(14);
    for (const std::string& picture : both.GetPictures().GetNames())
      expected.Win(picture);
    ASSERT_TRUE(Sign());
    ASSERT_TRUE(player.WaitForWindow("SignSelectPictureRewardWindow"));
    player.Touch("SignSelectPictureRewardWindow/btnGetAll");
    if (tokens > 0)
      UseToken(player.App());
    ASSERT_TRUE(player.WaitFor([] { return !UIManager::Instance()->IsWindowShown("SignWindow"); }, 60));
    EXPECT_EQ(Wealth::OfPlayer(), expected);
  }
}

TEST_F(CheckInWindow, RewardFliesFromItsIcon)
{
  Restart(86400);
  auto& street = dynamic_cast<IPropStartWindow&>(*UIManager::Instance()->GetWindow("SignWindow"));
  EXPECT_TRUE(Sign());
  Vec2 icon;  // the icon's last position before the reward flies away
  const SceneObject* flying = nullptr;
  ASSERT_TRUE(player.WaitFor([&] {
    const SceneObject* const items = player.App().Find("RewardAniWindow/items");
    if (items && !items->GetChildren().empty())
      flying = items->GetChildren()[0].get();
    else
      icon = Player::MiddleOf(*street.GetStartRect(PropType::Hint));
    return flying;
  }));
  EXPECT_LT((Player::MiddleOf(*flying) - icon).Length(), 4);
}

TEST_F(CheckInWindow, AllowsTheNextCheckInAfterMidnight)
{
  now = DateTime(2026, 3, 3, 23, 59, 45).ToUnixSeconds();
  Restart(0);
  EXPECT_TRUE(Sign());
  player.Wait(3);
  EXPECT_FALSE(Sign());
  player.Wait(15);
  EXPECT_TRUE(Sign());
  EXPECT_EQ(DataHelper::GetTotalSignCount(), 2);
}

// On the 7th day, the player opens the present in the evening, but takes it only after midnight.
TEST_F(CheckInWindow, CountsThePresentForTheDayOnWhichItWasOpened)
{
  for (int day = 1; day < 7; ++day)
    DataHelper::TryToSignForTest();
  now = DateTime(2026, 3, 3, 23, 59, 45).ToUnixSeconds();
  Restart(0);
  EXPECT_TRUE(Sign());
  ASSERT_TRUE(player.WaitForWindow("GetPictureRewardWindow"));
  player.Wait(20);
  player.Touch("GetPictureRewardWindow/closeBtn");
  player.Wait(1);
  EXPECT_EQ(DataHelper::GetTotalSignCount(), 7);
  EXPECT_TRUE(DataHelper::GetSignIsShowRedTip());
  UIManager::Instance()->ShowWindow("SignWindow");
  player.Wait(1);
  EXPECT_TRUE(Sign());
  EXPECT_EQ(DataHelper::GetTotalSignCount(), 8);
}

TEST_F(CheckInWindow, PaysNothingOfflineOrWithAClockSetBack)
{
  Restart(86400);
  Wealth expected = Wealth::OfPlayer();
  isOffline = true;
  Restart(0);
  UIManager::Instance()->ShowWindow("SignWindow");
  player.Wait(1);
  EXPECT_TRUE(Sign());
  EXPECT_TRUE(player.WaitForWindow("Panel_MessageBox"));
  EXPECT_EQ(Wealth::OfPlayer(), expected);

  isOffline = false;
  Restart(0);
  EXPECT_TRUE(Sign());
  expected = Wealth::OfPlayer();
  Restart(-3 * 86400);
  player.Touch("DailySignBtn");
  player.Wait(1);
  EXPECT_FALSE(Sign()) << "the clock was set back";
  EXPECT_EQ(Wealth::OfPlayer(), expected);
}

TEST_F(CheckInWindow, AllowsDailyCheckInsAfterTheClockWasAYearAhead)
{
  constexpr int day = 86400, year = 365 * day;
  Restart(year);
  EXPECT_TRUE(Sign());
  for (const int seconds : {day - year, day}) {
    Restart(seconds);
    EXPECT_TRUE(Sign());
    Restart(0);
    player.Touch("DailySignBtn");
    player.Wait(1);
    EXPECT_FALSE(Sign()) << "only once a day";
  }
}

TEST(CheckIn, SpecialRoundsComeBeforeNormalOnes)
{
  std::vector<GameConfig::SignConfigTempData> rows;
  for (const auto& [type, order] : {std::pair(1, 1), {2, 1}, {1, 2}, {3, 1}})
    rows.push_back(
        {.Id = "day", .DayOrder = 1, .RoundOrder = order, .RoundType = type, .RewardProp = "Hints"});
  rows.push_back({.Id = "", .DayOrder = 2, .RoundOrder = 1, .RoundType = 3});
  const std::vector<SignRoundConfig> rounds = ReadSignRounds(rows);
  int normalOrder = 0;
  std::vector<std::string> specialIds, played;
  for (int i = 0; i < 6; ++i) {
    const SignRoundConfig& next = *ChooseNextRound(rounds, normalOrder, specialIds);
    played.push_back(next.GetRoundId());
    if (next.roundType == 1)
      normalOrder = next.roundOrder;
    else
      specialIds.push_back(next.GetRoundId());
  }
  EXPECT_EQ(played, (std::vector<std::string>{"3_1", "2_1", "1_1", "1_2", "1_2", "1_2"}));
}

static std::string GetProp(const Image& icon)
{
  for (const auto& [sprite, prop] :
       {std::pair("reward/hint", "Hints"), {"reward/token", "VideoToken"}, {"reward/bucket", "Bucket"}}) {
    if (std::shared_ptr<Sprite> known; FromText(sprite, known) && known == icon.GetSprite())
      return prop;
  }
  return "";
}

// Checks in on 60 days in a row. Each day must give what its house shows. The last round of the check-in is
// repeated in that time, so the player already has its prize pictures.
TEST(CheckIn, EachDayPaysTheRewardItShows)
{
  RewardRun run;
  TimeManager& clock = *TimeManager::Instance();
  clock.UpdateTime(std::uint64_t(DateTime(2026, 3, 2, 12).ToUnixSeconds()));
  for (int i = 0; i < 60 && !testing::Test::HasFailure(); ++i) {
    SCOPED_TRACE(i);
    clock.AddDateCount(1);
    run.Wait(1);
    UIManager::Instance()->ShowWindow("SignWindow");
    run.Wait(0.5f);
    const int day = DataHelper::GetCurrentSignRoundData()->todaySignDayOrder;
    const SceneObject& house = *run.app.Find("SignWindow/day" + std::to_string(day));
    Wealth expected = Wealth::OfPlayer();
    const SceneObject* const count = house.Find("numTxt");
    ASSERT_EQ(count == nullptr, day % 7 == 0) << "towers tell nothing";
    if (count)
      expected.props[GetProp(*house.Find("icon")->Get<Image>())] +=
          std::stoi(count->Get<Text>()->GetText().substr(std::string("×").size()));
    EXPECT_TRUE(DataHelper::TryToSign(day, *DataHelper::GetAvailableSignReward(day)));
    if (count) {
      EXPECT_EQ(Wealth::OfPlayer(), expected);
    }
    UIManager::Instance()->HideWindow("SignWindow");
    run.Wait(0.5f);
  }
}
