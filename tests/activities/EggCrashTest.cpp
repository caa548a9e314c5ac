#include <gtest/gtest.h>

#include "activities/common/CommonActivityDataProxy.h"
#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "engine/kit/KillRuns.h"
#include "engine/net/HttpClient.h"
#include "engine/net/InProcessTransport.h"
#include "tests/data/FullDisk.h"
#include "tests/data/RewardDays.h"

using namespace vessa;

namespace {

// Creates a table with so many levels that no run reaches the end. Each level of the player pays one hint.
std::string MakeTable()
{
  EggActivityConfigData table;
  table.eggGlobalLevelConfigs = {{.id = "1", .targetGlobleToken = 1 << 30}};
  for (int i = 1; i <= 2000; ++i)
    table.eggUserLevelConfigs.push_back(
        {.id = std::to_string(i), .targetToken = i * 7, .rewards = {{{.count = 1}}}});
  table.eggTaskConfig = {.token_useProp = 1, .dayMaxCount_useProp = 1 << 30};
  return ToJson(table);
}

struct Eggs : EggActivityMemoryData {
  Eggs()
  {
    type = CommonActivityType::egg;
    EXPECT_TRUE(MergeGameConfig(MakeTable()));
    save = FromJsonValue(CommonActivityDataProxy::Get()->GetSaveData()["eggSaveData"]);
    if (save.activity_id == 0)
      save.Reset(1);
    OnRecordRead();
  }
};

// 27 March 2024 as a day number of RewardDays, which counts from 1 January 2025
constexpr int easterWednesday = -280;

// Takes the next of the three gifts of Easter week. If none is left, makes all available again and counts
// that in the saved field gameTime.
void TakeEasterGift()
{
  EasterActivityData& easter = *NetDataHelper::GeEasterActivityData();
  if (const EasterActivityGiftInfo* const gift = easter.GetCanReceiveGiftInfo()) {
    EXPECT_TRUE(NetDataHelper::PayEasterGift(gift->id));
    return;
  }
  for (EasterActivityGiftInfo& gift : easter.giftInfos)
    gift.status = gift.id > 1 ? EasterActivityGiftStatus::CanReceive : EasterActivityGiftStatus::Received;
  easter.gameTime += 1;
  EasterActivityDataProxy::Get()->Store();
}

int CountEasterHints()
{
  const EasterActivityData* const easter = NetDataHelper::GeEasterActivityData();
  if (!easter || easter->gameTime == 0)
    return 0;
  int hints = 5 * (int(easter->gameTime) - 1);
  for (const EasterActivityGiftInfo& gift : easter->giftInfos)
    hints += gift.status == EasterActivityGiftStatus::Received ? gift.GetGiftReward().first : 0;
  return hints;
}

}  // namespace

// The test kills the program at random moments. Each egg must be either unused or handed in, and no egg may
// be reported to the server twice. Exactly the rewards that are saved as received must have been paid.
TEST(EggEvent, HandsInEggsAndPaysOnceDespiteCrashes)
{
  KillRuns runs({.times = 300, .longestSeconds = 1, .leastConfirmed = 1});
  runs.Play([](Application& app, KillRuns::Child& child) {
    RewardDays::Start(easterWednesday);
    HttpClient::SetOffline(false);
    HttpClient::SetTransport(
        ".test", std::make_shared<InProcessTransport>([&](const HttpRequest& request) {
          const std::size_t count = request.body.find("cnt=");
          if (request.url.find("counterReport") != std::string::npos && count != std::string::npos)
            child.Confirm(child.Confirmed() + std::atoi(request.body.c_str() + count + 4));
          InProcessAnswer answer;
          answer.status = 200;
          answer.body = R"({"errorCode": 0, "data": {"success": 1, "cnt": 1}})";
          return answer;
        }));
    MayFillTheDisk();
    Eggs eggs;
    for (;;) {
      for (int i = 0; i < 3; ++i)
        eggs.OnPropUsed();
      ASSERT_TRUE(eggs.TryToSubmitToken());
      for (const EggUserLevelConfig& level : eggs.GetUserLevels()) {
        if (!level.IsFinish(eggs.save.currentTokenInfo.userToken))
          break;
        eggs.TayToGatherUserReward(level.id);
      }
      TakeEasterGift();
      app.Step();
    }
  });

  int heard = 0, gifts = 0;
  runs.Check([&](Application&, int confirmed) {
    RewardDays::Start(easterWednesday);
    heard = confirmed;
    gifts = CountEasterHints();
    const Eggs eggs;
    const int handedIn = eggs.save.currentTokenInfo.userToken;
    EXPECT_EQ(eggs.save.token + handedIn, 5 + eggs.save.eggTaskInfo.usePropDayCount);
    EXPECT_LE(confirmed, handedIn) << "the server has heard of eggs that are still in the hand";
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint),
              3 + int(eggs.save.userLevelInfos.size()) + CountEasterHints());
  });
  EXPECT_GT(heard, 0);
  EXPECT_GT(gifts, 0);
}
