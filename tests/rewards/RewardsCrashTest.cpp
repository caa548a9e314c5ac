#include <gtest/gtest.h>

#include "app/TokenOrVideo.h"
#include "config/ConfigTableLoader.h"
#include "config/TableRows.h"
#include "data/GlobalData.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "framework/events/Painting.h"
#include "framework/tools/ParseHelper.h"
#include "rewards/signin/ChristmasSignDataproxy.h"
#include "rewards/signin/SignIn.h"
#include "rewards/signin/ValentineSignDataProxy.h"
#include "tests/data/FullDisk.h"
#include "tests/data/RewardDays.h"
#include "tests/rewards/Wealth.h"

using namespace vessa;

namespace {

// Counts of hints, buckets and tokens, by their names in the reward tables.
using Props = std::map<std::string, int>;
using Day = GameConfig::SignConfigTempData;
using Box = GameConfig::ChristmasSignConfigData;
using Valentine = ValentineSignDataProxy;

struct Claim {
  DateTime date;
  std::function<bool()> isMade;
  std::function<void()> make;
  Props props;
  std::vector<std::string> pics;
};

Props GetProps(const Day& row)
{
  return row.RewardPics.empty() ? Props{{row.RewardProp, row.PropCount}} : Props();
}

Claim CheckIn(DateTime date, int number, const Day& row)
{
  return {date, [=] { return DataHelper::GetTotalSignCount() > number; },
          [day = row.DayOrder] { DataHelper::TryToSign(day, *DataHelper::GetAvailableSignReward(day)); },
          GetProps(row), row.RewardPics};
}

Claim Link(DateTime date, const std::string& event)
{
  TempData_RewardInfoConfig reward;
  reward.rewardList = {{RedeemingRewardType::Hint, 1}, {RedeemingRewardType::Token, 2}};
  return {date,
          [=] { return DataHelper::IsExistEvent(event); },
          [=] { DataHelper::GatherRedeemingReward(event, reward); },
          {{"Hints", 1}, {"VideoToken", 2}}};
}

// Returns the claim of a Christmas box. The random seed makes a box with several possible rewards always give
// the same one.
Claim Open(DateTime date, const Box& box)
{
  Random::Seed(box.Id);
  std::vector<std::string> texts = box.StableRewards;
  if (texts.empty())
    texts.push_back(box.NormalRewards[Random::Range(0, int(box.NormalRewards.size()))]);
  Claim claim{.date = date, .pics = box.RewardPictures};
  for (const std::string& text : box.RewardPictures.empty() ? texts : std::vector<std::string>()) {
    const auto parts = ParseHelper::Split(text, ',');
    claim.props[std::string(parts[0])] = ParseHelper::TryParseInt(parts[1], 0);
  }
  ChristmasSignDataproxy* const event = ChristmasSignDataproxy::Get();
  if (box.Type == 2) {
    claim.isMade = [=] { return event->HaveGotAllFinishedReward(); };
    claim.make = [=] { event->GetAllFinishedReward(); };
  } else {
    using enum ChristmasSignDataproxy::ChristmasSignRewardState;
    claim.isMade = [=, id = box.Id] { return event->GetState(id) == Signed; };
    claim.make = [=, id = box.Id] {
      Random::Seed(id);
      event->Sign(id);
    };
  }
  return claim;
}

Claim Letter(const Day& row)
{
  const auto type = Valentine::RewardItemType(std::max(0, row.DayOrder - Valentine::configDays));
  const int day = std::min(row.DayOrder, Valentine::configDays);
  return {DateTime(2025, 2, 9).AddDays(day),
          [=] { return Valentine::Get()->GetState(type, day) == Valentine::State::Complete; },
          [=] { Valentine::Get()->GatherReward(type, day); }, GetProps(row), row.RewardPics};
}

Claim Task(int number, const Day& row)
{
  const auto type = Valentine::RewardItemType(row.DayOrder - Valentine::configDays);
  return {DateTime(2025, 2, 16), [=] { return Valentine::Get()->GetTask(type).gotCount > number; },
          [=] {
            for (int i = 0; i < 3; ++i) {
              GameResponse::Paint::onFinishAllPaint.Raise({});
              UIBridge::onUseBucket.Raise({});
            }
            Valentine::Get()->GatherReward(type);
          },
          GetProps(row)};
}

// Returns everything that a player can claim in one winter, in order.
std::vector<Claim> ListClaims()
{
  std::vector<Claim> claims;
  const std::vector<Day>& days = ConfigTableLoader::GetBuiltinSignConfigs();
  const auto firstRound = std::ranges::find(days, 2, &Day::RoundType);
  for (const Box& box : ConfigTableLoader::GetChristmaskConfigs()) {
    const DateTime date(2024, 12, std::min(box.Id, ChristmasSignDataproxy::MaxCount));
    if (box.Type == 1) {
      const int number = box.Id - 1;
      claims.push_back(CheckIn(date, number, number < 14 ? firstRound[number] : days[number - 14]));
      claims.push_back(Link(date, "event" + std::to_string(number)));
    }
    claims.push_back(Open(date, box));
  }
  const auto letters = std::ranges::find(days, 0, &Day::RoundType);
  for (int i = 0; i < Valentine::configDays; ++i)
    claims.push_back(Letter(letters[i]));
  for (int i = 0; i < 7; ++i)
    claims.push_back(Task(i / 2, letters[Valentine::configDays + i % 2]));
  claims.push_back(Letter(letters[Valentine::configDays + 2]));
  return claims;
}

// Starts the game 40 days before 2025, before the first claim, with the records of all prize pictures loaded.
// Returns all claims.
std::vector<Claim> Start()
{
  RewardDays::Start(-40);
  GlobalData::retentionDayCount = 2;
  std::vector<Claim> claims = ListClaims();
  FinishLoadPictureConfigArgs prizes{.fromType = MultiPicFromType::Sign};
  for (const Claim& claim : claims) {
    for (const std::string& picture : claim.pics) {
      prizes.picList.emplace_back().picName = picture;
      prizes.picList.back().picClass = "Bonus";
    }
  }
  GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(prizes);
  return claims;
}

std::string GetPictureForSale(int number)
{
  return "sold" + std::to_string(number);
}

}  // namespace

// The test kills the program at random moments. Each claim and its reward must either both be saved or both
// be missing.
TEST(Rewards, ArePaidExactlyOnceDespiteCrashes)
{
  KillRuns runs({.times = 300, .longestSeconds = 1, .leastConfirmed = 1});
  runs.Play([](Application&, KillRuns::Child& child) {
    const std::vector<Claim> claims = Start();
    const bool isOftenFull = MayFillTheDisk();
    for (const Claim& claim : claims) {
      if (DataHelper::GetDate() != claim.date)
        RewardDays::SetTime(claim.date.AddHours(12));
      if (claim.isMade())
        continue;
      claim.make();
      ASSERT_TRUE(claim.isMade()) << &claim - claims.data();
      Files::WaitForAll();
      if (!isOftenFull)
        child.Confirm(child.Confirmed() + 1);
    }
    for (;;)
      Application::Current()->Step();
  });

  Props before{{"Hints", 3}, {"VideoToken", 3}, {"Bucket", 0}};
  int madeBefore = 0;
  runs.Check([&](Application&, int confirmed) {
    const std::vector<Claim> claims = Start();
    // Sets the date of the last claim. Otherwise, Valentine letters of later days would count as unclaimed.
    RewardDays::SetTime(claims.back().date);
    Props expected = before;
    int made = 0;
    for (const Claim& claim : claims) {
      const bool isMade = claim.isMade();
      made += isMade;
      for (const auto& [name, count] : claim.props)
        expected[name] += isMade ? count : 0;
      for (const std::string& picture : claim.pics)
        EXPECT_EQ(DataHelper::IsPicInBonusList(picture), isMade) << picture;
    }
    EXPECT_EQ(Wealth::OfPlayer().props, expected) << made;
    EXPECT_GE(madeBefore + made, confirmed);
    if (made < int(claims.size()))
      return;
    // All claims are made. Deletes their records for another winter, but keeps the player's props.
    before = expected;
    madeBefore += made;
    Files::DeleteFolder("NetConfig");
  });
}

// The test kills the program at random moments. Each token must be either unused or have bought something.
TEST(VideoTokens, PayExactlyOnceDespiteCrashes)
{
  // atFirst: number of hints of a new player, and also of tokens; purse: tokens added when fewer than 2 are
  // left
  constexpr int atFirst = 3, purse = 1000;
  KillRuns runs({.times = 100, .leastConfirmed = 1});
  runs.Play([](Application& app, KillRuns::Child& child) {
    RewardDays::Start(0);
    const bool isOftenFull = MayFillTheDisk();
    const Tracked buyer;
    const auto buy = [&](PropChangedReason reason, const std::function<void()>& give) {
      bool isBought = false;
      TokenOrVideo::Ask(&buyer, {.label = "test",
                                 .give =
                                     [&](TokenOrVideo::Paid) {
                                       give();
                                       return true;
                                     },
                                 .onEnd = [&](TokenOrVideo::Paid) { isBought = true; },
                                 .tokenReason = reason});
      ASSERT_TRUE(isBought);
    };
    for (int number = 0;; ++number) {
      const std::string picture = GetPictureForSale(number);
      if (DataHelper::IsPicHasWatchedUnlockVideo(picture))
        continue;
      if (DataHelper::GetPropCount(PropType::VideoToken) < 2)
        DataHelper::AddPropCount(purse, PropType::VideoToken, PropChangedReason::Editor);
      buy(PropChangedReason::UnlockPic, [&] { DataHelper::AddWatchUnlockVideoPic(picture); });
      buy(PropChangedReason::Use, [] {
        DataHelper::AddPropCount(2, PropType::Hint, PropChangedReason::PopVideo,
                                 {.opensRewardWindow = true, .savesAtOnce = true});
      });
      Files::WaitForAll();
      if (!isOftenFull)
        child.Confirm(number + 1);
      app.Step();
    }
  });

  runs.Check([&](Application&, int confirmed) {
    RewardDays::Start(0);
    int pictures = 0;
    while (DataHelper::IsPicHasWatchedUnlockVideo(GetPictureForSale(pictures)))
      ++pictures;
    EXPECT_GE(pictures, confirmed);
    const int newHints = DataHelper::GetPropCount(PropType::Hint) - atFirst;
    EXPECT_EQ(newHints % 2, 0);
    const int tokens = DataHelper::GetPropCount(PropType::VideoToken);
    EXPECT_EQ((tokens + pictures + newHints / 2 - atFirst) % purse, 0) << tokens << " tokens, " << pictures;
  });
}
