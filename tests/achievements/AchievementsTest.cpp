#include <cerrno>
#include <random>

#include "achievements/Achievements.h"
#include "engine/files/Files.h"
#include "engine/kit/KillRuns.h"
#include "framework/events/Data.h"
#include "framework/events/Finish.h"
#include "tests/data/RewardDays.h"

using namespace vessa;
using enum AchievementRewardType;
using Days = RewardDays;

namespace {

const AchievementInfo& Get(AchievementRewardType type, int picClassId = -1)
{
  return *DataHelper::GetAchievementInfo(type, picClassId);
}

// Records all onAchievementRewardInfoChanged events.
struct Heard : Tracked {
  std::vector<AchievementRewardInfoChangedArgs> all;

  Heard() { GameResponse::Data::onAchievementRewardInfoChanged.Subscribe(this, &Heard::OnChanged); }
  void OnChanged(const AchievementRewardInfoChangedArgs& args) { all.push_back(args); }
  int CountFresh(AchievementRewardType type) const
  {
    return int(
        std::ranges::count_if(all, [&](const auto& args) { return args.type == type && args.isFresh; }));
  }
};

void FinishWithoutRecord(const std::string& picture)
{
  GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = picture});
}

void SendRecords(int first, int last, const std::string& picClass)
{
  FinishLoadPictureConfigArgs answer{MultiPicFromType::SyncPic};
  for (int i = first; i < last; ++i) {
    TempData_GalleryPicture& picture = answer.picList.emplace_back();
    picture.picName = "old" + std::to_string(i);
    picture.picClass = picClass;
  }
  GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(answer);
  GameResponse::NetLoad::onAfterFinishLoadPictureConfig.Raise(answer);
}

void SendCollection(const std::vector<std::string>& pictures)
{
  const auto feature = std::make_shared<TempData_FeatureConfig>(TempData_FeatureConfig{.featureId = "pair"});
  for (const std::string& name : pictures) {
    TempData_FeaturePicture& picture = feature->pics.emplace_back();
    picture.picName = name;
    picture.featureId = feature->featureId;
  }
  GameResponse::NetLoad::onFinishLoadTargetFeatureConfig.Raise({feature});
}

}  // namespace

TEST(Achievements, AreReachedAfterTheRequiredActions)
{
  Application app;
  Days::Start(0);
  Heard heard;
  int day = 0, liked = 0;
  const struct {
    AchievementRewardType type;
    int tier, need;
    std::function<void()> act;
  } rows[] = {
      {ActiveDay, 0, 3, [&] { Days::SetTime(Days::GetDate(++day).AddHours(12)); }},
      {GatherHint, 0, 10, [] { DataHelper::AddPropCount(1, PropType::Hint, PropChangedReason::Editor); }},
      {CollectPicture, 0, 15, [&] { DataHelper::RecordFavouritePic(Days::GetPicture(++liked)); }},
      {SharePicture, 0, 5, [] { GameResponse::Common::onSharePicture.Raise({}); }},
      {FinishPicture, 1, 5, [&] { Days::Finish(Days::GetPicture(++day)); }},
      {FinishDailyPicture, 0, 7, [&] { Days::Finish(Days::GetPicture(++day)); }},
      {RepeatFinishPicture, 0, 3, [&] { Days::Finish(Days::GetPicture(day)); }},
      {Finish365DailyPicture, 0, 365, [&] { Days::Finish(Days::GetPicture(++day % 366)); }},
      {SavePicture, 0, 15,
       [] {
         UIBridge::onDetailViewBtnClick.Raise({.btnType = DetailBtnType::SavePhoto, .picName = "day1"});
       }},
  };
  for (const auto& row : rows) {
    SCOPED_TRACE(int(row.type));
    const AchievementRewardInfo& tier = Get(row.type).rewardInfoList[row.tier];
    heard.all.clear();
    for (int i = 0; i < row.need && !tier.IsFinish(); ++i) {
      EXPECT_LT(Get(row.type).totalFinishCount, row.need);
      row.act();
    }
    EXPECT_EQ(Get(row.type).totalFinishCount, row.need);
    EXPECT_TRUE(tier.IsNotGet());
    EXPECT_GE(heard.CountFresh(row.type), 1);
  }
}

TEST(Achievements, CountPicturesByCategoryAndFinishedCollections)
{
  Application app;
  Days::Start(0);
  Heard heard;
  SendRecords(0, 5, "Animal,Food,Unheard");
  SendCollection({"old0", "old1"});
  for (int i = 0; i < 5; ++i) {
    EXPECT_EQ(Get(FinishGalleryPicture, 2).totalFinishCount, std::max(0, i - 2))
        << "those of collections don't count";
    EXPECT_EQ(Get(FinishOnePackFeaturePicture).totalFinishCount, int(i > 1));
    Days::Finish("old" + std::to_string(i));
  }
  EXPECT_EQ(Get(FinishGalleryPicture, 2).totalFinishCount, Get(FinishGalleryPicture, 6).totalFinishCount);
  EXPECT_EQ(heard.CountFresh(FinishOnePackFeaturePicture), 1);
}

TEST(Achievements, PayOnceAndOnlyWhenReached)
{
  Application app;
  Days::Start(0);
  const int tokens = DataHelper::GetPropCount(PropType::VideoToken);
  DataHelper::AddAchievementFinishCount(16, UseHint, -1);
  EXPECT_TRUE(DataHelper::GatherAchievementReward(UseHint, -1, 0));
  EXPECT_FALSE(DataHelper::GatherAchievementReward(UseHint, -1, 0));
  EXPECT_FALSE(DataHelper::GatherAchievementReward(UseHint, -1, 1)) << "there is no such tier";
  EXPECT_FALSE(DataHelper::GatherAchievementReward(SavePicture, -1, 0)) << "nothing was saved";
  EXPECT_FALSE(DataHelper::GatherAchievementReward(FinishGalleryPicture, 1234, 0));
  EXPECT_EQ(DataHelper::GetPropCount(PropType::VideoToken), tokens + 2);
}

// After a restore from the server, the names of finished pictures arrive first and their details later in
// batches. Each batch may only raise the counts, and no tip for a new badge may appear.
TEST(Achievements, CountRestoredPicturesWithoutShowingTips)
{
  Application app;
  Days::Start(0);
  for (int i = 0; i < 3200; ++i)
    FinishWithoutRecord("old" + std::to_string(i));
  EXPECT_EQ(Get(FinishPicture).totalFinishCount, 3200);
  Heard heard;
  int animals = 0;
  for (const int first : {0, 1000, 2000}) {
    SendRecords(first, first + 1000, first == 1000 ? "Animal,Food" : "Animal");
    EXPECT_GT(Get(FinishGalleryPicture, 2).totalFinishCount, std::exchange(animals, first + 1000));
  }
  EXPECT_EQ(Get(FinishGalleryPicture, 2).totalFinishCount, 3000);
  EXPECT_EQ(Get(FinishGalleryPicture, 6).totalFinishCount, 1000);
  SendRecords(3000, 3100, "Daily");
  EXPECT_EQ(Get(FinishDailyPicture).totalFinishCount, 100);
  SendCollection({"old3100", "old3101"});
  EXPECT_EQ(Get(FinishOnePackFeaturePicture).totalFinishCount, 1);
  EXPECT_FALSE(heard.all.empty());
  for (const AchievementRewardType type :
       {FinishGalleryPicture, FinishDailyPicture, FinishOnePackFeaturePicture})
    EXPECT_EQ(heard.CountFresh(type), 0) << int(type);

  DataHelper::DeletePlayerData();
  EXPECT_EQ(Get(FinishPicture).totalFinishCount, 0);
  EXPECT_EQ(Get(FinishGalleryPicture, 2).totalFinishCount, 0);
}

// The test kills the program at random moments, on some runs with a full disk. Paid rewards must always match
// the tiers marked as paid.
TEST(Achievements, PayEachRewardOnceDespiteCrashes)
{
  constexpr AchievementRewardType kinds[] = {FinishPicture, ActiveDay, FinishDailyPicture, SharePicture};
  constexpr int ofNewPlayers = 3;  // number of hints, and of video tokens, that a new player starts with
  KillRuns runs({.times = 200, .longestSeconds = 0.4f, .leastConfirmed = 1});
  runs.Play([&](Application&, KillRuns::Child& child) {
    Days::Start(0);
    std::minstd_rand random(child.Confirmed());
    Files::SetFault([full = random() % 4 == 0, random](Files::Step, const std::string&) mutable {
      return full && random() % 8 == 0 ? ENOSPC : 0;
    });
    for (const AchievementRewardType kind : kinds) {
      if (Get(kind).totalFinishCount < 10000)
        DataHelper::AddAchievementFinishCount(10000, kind, -1);
      for (std::size_t i = 0; i < Get(kind).rewardInfoList.size(); ++i) {
        DataHelper::GatherAchievementReward(kind, -1, int(i));
        Files::WaitForAll();
        child.Confirm(child.Confirmed() + 1);
      }
    }
  });
  runs.Check([&](Application&, int) {
    Days::Start(0);
    int hints = ofNewPlayers, tokens = ofNewPlayers;
    for (const AchievementRewardType kind : kinds) {
      for (const AchievementRewardInfo& tier : Get(kind).rewardInfoList) {
        if (tier.status != AchievementRewardStatus::Get)
          continue;
        hints += tier.config.hintCount;
        tokens += tier.config.videoTokenCount;
      }
    }
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints);
    EXPECT_EQ(DataHelper::GetPropCount(PropType::VideoToken), tokens);
  });
}
