#include <gtest/gtest.h>

#include "activities/cards/FlipCardActivityProxy.h"
#include "data/BonusPictures.h"
#include "engine/base/Format.h"
#include "engine/kit/KillRuns.h"
#include "net/NetDataHelper.h"
#include "tests/data/FullDisk.h"
#include "tests/data/RewardDays.h"

using namespace vessa;
using enum FlipCardTaskTypeEnum;

namespace {

constexpr int cards = 5, rounds = 400;

TempData_FlipCardInfo MakeRound(int id)
{
  TempData_FlipCardInfo info{.id = id, .start = "2025-03-01", .end = "2025-03-09"};
  for (int i = 0; i < cards; ++i)
    info.picList.emplace_back().picName = Format("card{0}of{1}", i, id);
  info.rewardList.emplace_back().picName = Format("prize{0}", id);
  return info;
}

FlipCardActivityProxy& Proxy()
{
  return *FlipCardActivityProxy::Get();
}

// Performs all actions of the round that are still possible, and calls onMove after each successful one.
void PlayRound(int id, const std::function<void()>& onMove)
{
  if (!Proxy().GetDataWithID(id))
    Proxy().AddInfos({{MakeRound(id)}});
  for (const auto task : {Login, WatchAd, FinishOnePic, FinishMultiPic}) {
    Proxy().SetTaskFinish(id, task);
    if (Proxy().SetTaskCalimed(id, task))
      onMove();
  }
  for (int i = 0; i < cards; ++i) {
    if (Proxy().TurnCard(id, Format("card{0}of{1}", i, id)))
      onMove();
  }
  if (Proxy().ClaimRewardPic(id))
    onMove();
}

}  // namespace

// The test kills the program at random moments. Each token must be either unused or have turned one card,
// which unlocks its picture.
TEST(FlipCards, LoseNoTokensDespiteCrashes)
{
  KillRuns runs({.times = 300, .longestSeconds = 1, .leastConfirmed = 1});
  runs.Play([](Application&, KillRuns::Child& child) {
    RewardDays::Start(60);
    const bool isOftenFull = MayFillTheDisk();
    int moves = 0;
    for (int id = 1; id <= rounds; ++id) {
      PlayRound(id, [&] {
        Files::WaitForAll();
        if (!isOftenFull)
          child.Confirm(child.Confirmed() + 1);
        ++moves;
      });
    }
    for (;;)
      Application::Current()->Step();
  });

  runs.Check([&](Application&, int) {
    RewardDays::Start(60);
    for (int id = 1; id <= rounds; ++id) {
      const auto activity = Proxy().GetDataWithID(id);
      if (!activity)
        continue;
      SCOPED_TRACE(id);
      int claimed = 0, turned = 0;
      for (const FlipCardTask& task : activity->taskArray)
        claimed += task.taskState == FlipCardTaskState::HaveClaim;
      for (const FlipCardActivityPicData& card : activity->containPicNameArray) {
        turned += card.haveFlip;
        EXPECT_EQ(DataHelper::IsPicHasWatchedUnlockVideo(card.picName), card.haveFlip) << card.picName;
        EXPECT_TRUE(NetDataHelper::GetBackupPicData(card.picName)) << card.picName;
      }
      EXPECT_EQ(activity->tokenCount + turned, 1 + claimed);
      EXPECT_EQ(DataHelper::IsPicInBonusList(activity->GetPrize()), activity->haveClaimRewardPic);
    }
  });
}
