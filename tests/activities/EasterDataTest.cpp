#include <gtest/gtest.h>

#include "activities/easter/EasterActivityDataProxy.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Data.h"
#include "tests/data/RewardDays.h"

using namespace vessa;
using enum EasterActivityLevelStatus;

namespace {

// 25 March 2024 as a day number of RewardDays, which counts from 1 January 2025
constexpr int easterMonday = -282;

struct EasterScenes : testing::Test, Tracked {
  EasterScenes()
  {
    RewardDays::Start(easterMonday - 1);
    GameResponse::Data::onEasterActivityLevelChanged.Subscribe(this, &EasterScenes::OnLevelChanged);
  }
  void OnLevelChanged(const EasterActivityLevelChangedArgs& change) { changes.push_back(change); }
  void GoTo(DateTime time)
  {
    RewardDays::SetTime(time);
    StepFor(app, 2);
  }
  static std::vector<EasterActivityLevelStatus> GetLevels()
  {
    std::vector<EasterActivityLevelStatus> levels;
    for (const EasterActivityLevelData& level : NetDataHelper::GeEasterActivityData()->levelDatas)
      levels.push_back(level.status);
    return levels;
  }

  const LastingFolder folder;
  Application app{{.dataFolder = folder.path}};
  std::vector<EasterActivityLevelChangedArgs> changes;
};

using Levels = std::vector<EasterActivityLevelStatus>;

}  // namespace

TEST_F(EasterScenes, SecondOpensAfterADayAndThirdEarlierByVideo)
{
  EXPECT_FALSE(NetDataHelper::GeEasterActivityData());
  EXPECT_EQ(NetDataHelper::SetOutEasterActivityAndGetTime(), -1);
  GoTo(DateTime(2024, 3, 25, 18, 30, 0));
  ASSERT_TRUE(NetDataHelper::GeEasterActivityData());
  EXPECT_EQ(GetLevels(), Levels({unlocked, locked, locked, locked}));
  GoTo(DateTime(2024, 3, 26, 18, 29, 55));
  EXPECT_EQ(GetLevels(), Levels({unlocked, locked, locked, locked}));
  EXPECT_TRUE(changes.empty());
  StepFor(app, 5);
  EXPECT_EQ(GetLevels(), Levels({unlocked, canUnlock, locked, locked}));
  ASSERT_EQ(changes.size(), 1u);
  EXPECT_EQ(changes[0].ids, std::vector<int>({2}));

  // The next scene can be opened by a video up to one day before its time.
  const DateTime now = DataHelper::GetTime();
  std::vector<int> early;
  for (const EasterActivityLevelData& level : NetDataHelper::GeEasterActivityData()->levelDatas) {
    if (level.CanUnlockByAd(now))
      early.push_back(level.id);
  }
  EXPECT_EQ(early, std::vector<int>({3}));
}

TEST_F(EasterScenes, OpenOnTimeAfterTheClockWasWrong)
{
  GoTo(DateTime(2024, 3, 31, 12, 0, 0));
  GoTo(DateTime(2024, 3, 25, 12, 0, 0));
  GoTo(DateTime(2024, 3, 26, 12, 0, 0));
  GoTo(DateTime(2024, 3, 28, 11, 0, 0));
  EXPECT_EQ(GetLevels(), Levels({unlocked, canUnlock, canUnlock, locked}));
}

// The scenes open one after the other, counted from the first visit. A player who starts in the last days
// can't open all of them.
TEST(EasterWeek, OpensFewerScenesForPlayersWhoStartLate)
{
  const struct {
    DateTime first;
    Levels last;  // expected states at the end of the week
  } cases[] = {{{2024, 3, 25, 0, 0, 0}, {unlocked, canUnlock, canUnlock, canUnlock}},
               {{2024, 3, 30, 12, 0, 0}, {unlocked, canUnlock, locked, locked}},
               {{2024, 3, 31, 23, 59, 0}, {unlocked, locked, locked, locked}}};
  for (const auto& [first, last] : cases) {
    SCOPED_TRACE(first.ToString("dd HH:mm"));
    Application app;
    RewardDays::Start(easterMonday - 1);
    RewardDays::SetTime(first);
    StepFor(app, 2);
    RewardDays::SetTime(DateTime(2024, 3, 31, 23, 59, 50));
    StepFor(app, 2);
    std::vector<EasterActivityLevelStatus> levels;
    for (const EasterActivityLevelData& level : NetDataHelper::GeEasterActivityData()->levelDatas)
      levels.push_back(level.status);
    EXPECT_EQ(levels, last);
  }
}

TEST_F(EasterScenes, PayEachGiftOnceAfterOpening)
{
  using enum EasterActivityGiftStatus;
  GoTo(DateTime(2024, 3, 25, 9, 0, 0));
  EasterActivityData& data = *NetDataHelper::GeEasterActivityData();
  EXPECT_FALSE(NetDataHelper::SetEasterAcitityLevelStatus(2, unlocked));
  EXPECT_FALSE(NetDataHelper::SetEasterAcitityLevelStatus(5, canUnlock));
  EXPECT_FALSE(data.GetCanReceiveGiftInfo());
  EXPECT_TRUE(data.CanShowRedTip());
  EXPECT_TRUE(NetDataHelper::ResetEasterActivityNeedRedTip());
  EXPECT_FALSE(NetDataHelper::ResetEasterActivityNeedRedTip());
  EXPECT_FALSE(data.CanShowRedTip());
  EXPECT_TRUE(NetDataHelper::SetAllLevelStatusToCanUnlock());
  EXPECT_FALSE(NetDataHelper::SetAllLevelStatusToCanUnlock());
  std::pair<int, int> all;
  for (int id = 2; id <= 4; ++id) {
    EXPECT_TRUE(NetDataHelper::SetEasterAcitityLevelStatus(id, unlocked));
    ASSERT_TRUE(data.GetCanReceiveGiftInfo());
    EXPECT_EQ(data.GetCanReceiveGiftInfo()->id, id);
    EXPECT_TRUE(NetDataHelper::SetEasterAcitityGiftStatus(id, Received));
    EXPECT_FALSE(NetDataHelper::SetEasterAcitityGiftStatus(id, Received));
    all.first += data.GetGiftInfo(id)->GetGiftReward().first;
    all.second += data.GetGiftInfo(id)->GetGiftReward().second;
  }
  EXPECT_EQ(all, std::pair(5, 1));
  EXPECT_FALSE(data.GetCanReceiveGiftInfo());
}

TEST_F(EasterScenes, PayUncollectedGiftsAfterEasterWeek)
{
  GoTo(DateTime(2024, 3, 31, 9, 0, 0));
  EXPECT_TRUE(NetDataHelper::SetAllLevelStatusToCanUnlock());
  EXPECT_TRUE(NetDataHelper::SetEasterAcitityLevelStatus(2, unlocked));
  const int gift = NetDataHelper::GeEasterActivityData()->GetCanReceiveGiftInfo()->GetGiftReward().first;
  const int before = DataHelper::GetPropCount(PropType::Hint);
  EXPECT_GT(gift, 0);
  for (int day = 1; day <= 2; ++day) {
    GoTo(DateTime(2024, 4, day, 9, 0, 0));
    EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), before + gift);
  }
}

// A decorated egg stays saved after Easter week. It is available again when the clock is set back to that
// week.
TEST_F(EasterScenes, KeepDecoratedEggsAfterEasterWeek)
{
  GoTo(DateTime(2024, 3, 30, 12, 0, 0));
  TotalEasterGameRecord& eggs = NetDataHelper::GeEasterActivityData()->gameRecord;
  EXPECT_FALSE(eggs.GetRecord(0));
  EasterGameRecord& egg = eggs.UseNewRecord(0);
  egg.patternIndex = 3;
  for (const int sticker : {4, 7, 9})
    egg.stickerRecords.push_back({.index = sticker});
  egg.SetAsLastSiblingOrderWithId(4);
  eggs.MarkRemoveAd(SelectType::Sticker, 9);
  eggs.MarkRemoveAd(SelectType::Sticker, 9);
  EasterActivityDataProxy::Get()->Store();
  NetDataHelper::SetInEasterActivity();
  const double start = Clock::GameTime();
  StepFor(app, 3);
  EXPECT_NEAR(NetDataHelper::SetOutEasterActivityAndGetTime(), Clock::GameTime() - start, 0.1);
  EXPECT_EQ(NetDataHelper::SetOutEasterActivityAndGetTime(), 0);

  GoTo(DateTime(2024, 4, 2, 12, 0, 0));
  EXPECT_FALSE(NetDataHelper::GeEasterActivityData()->IsOpne);
  EXPECT_EQ(GetLevels(), Levels({unlocked, locked, locked, locked}));
  GoTo(DateTime(2024, 3, 31, 12, 0, 0));
  EXPECT_TRUE(NetDataHelper::GeEasterActivityData()->IsOpne);
  EXPECT_EQ(GetLevels(), Levels({unlocked, canUnlock, locked, locked}));
  Files::WaitForAll();
  EasterActivityDataProxy again;
  again.Load();
  ASSERT_TRUE(again.GetData());
  EXPECT_EQ(again.GetData()->gameRecord.haveWatchAd, std::vector<int>({109}));
  const EasterGameRecord* const read = again.GetData()->gameRecord.GetRecord(0);
  ASSERT_TRUE(read);
  EXPECT_EQ(read->patternIndex, 3);
  EXPECT_EQ(read->baseColorIndex, -1);
  EXPECT_EQ(read->stickerRecords.back().index, 4);
  EXPECT_EQ(read->screenWidth, 1080);
}
