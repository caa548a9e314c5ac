#include <gtest/gtest.h>

#include "app/DataSaver.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "rewards/signin/ValentineSignDataProxy.h"
#include "tests/data/RewardDays.h"

using namespace vessa;
using Days = RewardDays;

namespace {

constexpr int rounds = 300;
constexpr int hintsOfCollection = 2;
constexpr int ofNewPlayers = 3;  // new players get this number of hints and of tokens

// Returns the month that a round completes, as the timestamp of its start. These months are made up and have
// 30 days.
std::int64_t GetMonth(int round)
{
  return round * 30LL * 86'400;
}
std::string GetCollection(int round)
{
  return "collection" + std::to_string(round);
}

// Starts the game on the day of this round. Each round completes a day, a month and a collection with a
// single picture.
void Start(int round)
{
  Days::Start(round);
  FinishLoadFeatureConfigArgs features;
  for (int i = 1; i < rounds; ++i) {
    TempData_FeatureConfig& feature = features.featureList.emplace_back();
    feature.featureId = GetCollection(i);
    feature.pics.emplace_back().picName = Days::GetPicture(i);
    feature.featureRewards = {{FeatureRewardType::Hint, hintsOfCollection}};
  }
  GameResponse::NetLoad::onFinishLoadFeatureConfig.Raise(features);
}

}  // namespace

TEST(EarnedRewards, AreNeitherLostNorPaidTwiceIfTheGameIsKilled)
{
  KillRuns runs({.times = 200, .longestSeconds = 0.5f, .leastConfirmed = 1});
  runs.Play([](Application&, KillRuns::Child& child) {
    // repeats the last confirmed round, since its rewards may still be missing after the kill
    int round = std::max(1, child.Confirmed());
    Start(round);
    for (; round < rounds && !testing::Test::HasFailure(); ++round) {
      Days::SetTime(Days::GetDate(round).AddHours(12));
      Days::Finish(Days::GetPicture(round));
      DataSaver::Instance()->SaveData();
      Files::WaitForAll();
      child.Confirm(round);
      DataHelper::GatherDailyPicReward();
      NetDailyDataProxy::Get()->GetMonthlyProgressReward(GetMonth(round));
      DataHelper::GatherFeatureReward(GetCollection(round));
      Files::WaitForAll();
    }
  });
  runs.Check([&](Application&, int confirmed) {
    if (confirmed == 0)
      return;
    Start(confirmed);
    int months = 0, collections = 0;
    for (int round = 1; round <= confirmed; ++round) {
      months += NetDailyDataProxy::Get()->HaveGotMonthlyProgressReward(GetMonth(round));
      const FeatureRewardStatus status = DataHelper::GetFeatureRewardType(GetCollection(round));
      EXPECT_NE(status, FeatureRewardStatus::UnFinish) << round;
      collections += status == FeatureRewardStatus::Got;
    }
    const bool isTodayPaid = DataHelper::GetCurrentDailyPicRewardStatus() == DailyRewardStatus::Get;
    // Valentine's week pays two buckets for three pictures, after its end if nobody collects them.
    const int valentine = 2 * ValentineSignDataProxy::Get()->GetProgress();
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Bucket),
              months * NetDailyDataProxy::bucketsOfMonth + valentine);
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint) - ofNewPlayers, collections * hintsOfCollection);
    EXPECT_EQ(DataHelper::GetPropCount(PropType::VideoToken) - ofNewPlayers, confirmed - 1 + isTodayPaid);
  });
}
