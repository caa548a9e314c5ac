/*
 * Feeds picture lists into the game through the onFinishLoadPictureConfig event, as a server's
 * answer would, and checks which bonus pictures the player then owns or can still be offered. The
 * tests compare names from GetFacebookPicList, which come newest first, and the counts of the
 * player's props. The first test starts two runs on one folder, so that the second run shows what
 * was stored.
 */
#include <numeric>

#include "data/BonusPictures.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "framework/AppConst.h"
#include "framework/events/NetLoad.h"
#include "net/ServerRecords.h"
#include "rewards/signin/SignDayRewardData.h"
#include "tests/rewards/RewardRun.h"

using namespace vessa;
using Names = std::vector<std::string>;

static TempData_GalleryPicture MakeRecord(const std::string& name, const std::string& picClass)
{
  TempData_GalleryPicture picture;
  picture.picName = name;
  picture.picClass = picClass;
  picture.picUnlockType = "video";
  return picture;
}

static Names ListPrizes()
{
  Names names;
  for (const PicDataPtr& picture : DataHelper::GetFacebookPicList())
    names.push_back(picture->GetPicNameID());
  return names;
}

TEST(WonPictures, AppearWhenTheServerSendsTheirDetails)
{
  const LastingFolder folder;
  Names expected;
  {
    RewardRun run({.dataFolder = folder.path});
    FinishLoadPictureConfigArgs answer{.fromType = MultiPicFromType::Sign};
    for (int i = 0; i < 30; ++i) {
      const std::string name = "prize" + std::to_string(i);
      // The win is restored before the details arrive, so only its name is known and the prize
      // list stays empty until the event is raised.
      EXPECT_TRUE(DataHelper::RestoreWonPictures({name}));
      answer.picList.push_back(MakeRecord(name, i % 2 ? "Bonus" : "Animal"));
      // Inserting at the front gives the order prize29 to prize0, the same as in the game's list.
      expected.insert(expected.begin(), name);
    }
    // One name is already won and the other is empty, so nothing is restored.
    EXPECT_FALSE(DataHelper::RestoreWonPictures({"prize3", ""}));
    EXPECT_EQ(ListPrizes(), Names{});
    answer.picList.push_back(MakeRecord("offered", "Bonus"));
    GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(answer);
    EXPECT_EQ(ListPrizes(), expected) << "what is only offered isn't his";
  }
  // The first run ended with its block. This one raises no answer, so its pictures must come from
  // the folder.
  RewardRun run({.dataFolder = folder.path});
  EXPECT_EQ(ListPrizes(), expected);
  EXPECT_TRUE(DataHelper::GetPicUnlokData("prize0", DataHelper::PicTypeInUI::bonus));
  EXPECT_TRUE(DataHelper::GetGenericPicData("offered"));
}

TEST(WonPictures, AreOfferedOnlyIfThePlayerLacksThem)
{
  RewardRun run;
  const AddPropInfo props{PropType::Bucket, 2};
  FinishLoadPictureConfigArgs answer{.fromType = MultiPicFromType::Sign};
  for (const char* const name : {"swan", "fox"})
    answer.picList.push_back(MakeRecord(name, "Bonus"));
  GameResponse::NetLoad::onFinishLoadPictureConfig.Raise(answer);

  // Asks anew each time, because the choice depends on what the player owns by then.
  const auto choose = [&] { return ChooseReward({"swan", "fox"}, {props}); };
  const PlayerRewards both = choose();
  EXPECT_EQ(both.GetPictures().GetNames(), (Names{"swan", "fox"}));
  EXPECT_TRUE(both.WithOnly("owl").IsEmpty()) << "it isn't offered";
  both.WithOnly("fox").Give(PropChangedReason::CheckIn);
  EXPECT_EQ(choose().GetPictures().GetNames(), Names{"swan"});
  both.Give(PropChangedReason::CheckIn);
  const PlayerRewards last = choose();
  EXPECT_TRUE(last.GetPictures().IsEmpty());
  last.Give(PropChangedReason::CheckIn);
  // Give ran three times, yet there are 2 buckets, the amount of a single payment of `props`.
  EXPECT_EQ(RewardRun::GetCounts(), (std::vector<int>{3, 3, 2}));
}

TEST(LinkRewards, ArePaidOncePerEvent)
{
  RewardRun run;
  TempData_RewardInfoConfig reward;
  reward.rewardList = {
      {RedeemingRewardType::Hint, 2}, {RedeemingRewardType::Token, -5}, {RedeemingRewardType::Bucket, 1}};
  EXPECT_FALSE(DataHelper::IsExistEvent("party"));
  DataHelper::GatherRedeemingReward("party", reward);
  // Only the first call pays: hints go from 3 to 5. The same event again and an empty event name
  // add nothing, and the negative number takes no tokens.
  DataHelper::GatherRedeemingReward("party", reward);
  DataHelper::GatherRedeemingReward("", reward);
  EXPECT_TRUE(DataHelper::IsExistEvent("party"));
  EXPECT_EQ(RewardRun::GetCounts(), (std::vector<int>{5, 3, 1}));
}
