#include <gtest/gtest.h>

#include "activities/cards/FlipCardActivityProxy.h"
#include "data/BonusPictures.h"
#include "data/GamePrefs.h"
#include "data/PathDefine.h"
#include "engine/base/Format.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Data.h"
#include "framework/events/Rewards.h"
#include "framework/formats/SExtensions.h"
#include "tests/data/RewardDays.h"

using namespace vessa;
using enum FlipCardTaskTypeEnum;
using enum FlipCardTaskState;

namespace {

constexpr char always[] = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 0}])";

TempData_FlipCardInfo MakeInfo(int id, const std::string& start, const std::string& end,
                               const std::vector<std::string>& pictures = {"one", "two"},
                               const std::string& trigger = always)
{
  TempData_FlipCardInfo info{.id = id, .start = start, .end = end, .trigger = trigger};
  for (const std::string& name : pictures)
    info.picList.emplace_back().picName = name;
  info.rewardList.emplace_back().picName = Format("prize{0}", id);
  return info;
}

// Tests the saved state of the flip card event. The clock shows noon on 2 March 2025.
struct FlipCardData : testing::Test, Tracked {
  FlipCardData() { Start(); }

  void Start()
  {
    events.clear();
    app = nullptr;
    app = std::make_unique<Application>(RunOptions{.dataFolder = folder.path});
    RewardDays::Start(60);
    using namespace GameResponse::Data;
    onFlipCardTokenChanged.Subscribe(this, &FlipCardData::OnToken);
    onFlipCardTaskStatusChanged.Subscribe(this, &FlipCardData::OnTask);
    onFlipCardActivityStateChanged.Subscribe(this, &FlipCardData::OnState);
    UIBridge::onUserClaimedReward_FlipCard.Subscribe(this, &FlipCardData::OnClaim);
  }
  void OnToken(const FlipCardTokenChangedArgs& args)
  {
    events += Format("token {0} > {1}, ", args.oldCouunt, args.newCouunt);
  }
  void OnTask() { events += "task, "; }
  void OnState(const FlipCardActivityStateChangedArgs& args)
  {
    events += Format("state {0} > {1}, ", args.preActivityId, args.curActivityId);
  }
  void OnClaim(const UserClaimedReward_FlipCardArgs& args)
  {
    events += Format("claim {0}, ", args.activityId);
  }

  static FlipCardActivityProxy& Proxy() { return *FlipCardActivityProxy::Get(); }
  static const FlipCardActivityData& Get(int id) { return *Proxy().GetDataWithID(id); }
  static int GetRunning()
  {
    const auto running = Proxy().GetRunningActivity();
    return running ? running->id : -1;
  }
  // Adds rounds of the event and waits up to three seconds until the event's package is loaded.
  void Give(std::vector<TempData_FlipCardInfo> infos)
  {
    HttpClient::SetOffline(false);
    Proxy().AddInfos({std::move(infos)});
    app->StepUntil([] { return Proxy().AssetExist(); }, 3);
  }
  std::string TakeEvents() { return std::exchange(events, {}); }

  const LastingFolder folder;
  std::unique_ptr<Application> app;
  std::string events;
};

}  // namespace

TEST_F(FlipCardData, RoundRunsOnlyOnItsDatesAndIfItsConditionIsMet)
{
  const struct {
    const char *start, *end, *trigger;
    bool runs;
  } cases[] = {
      {"2025-03-02", "2025-03-03", always, true},
      {"2025-03-03", "2025-03-05", always, false},
      {"2025-02-01", "2025-03-02", always, false},
      {"2025-03-02", "2025-03-02", always, false},
      {"2025-03-05", "2025-03-01", always, false},
      {"2025-03", "2025-03-05", always, false},
      {"2025-02-30", "2025-03-05", always, false},
      {"2025-03-01", "2025-03-05", "", false},
      {"2025-03-01", "2025-03-05", "[{", false},
      {"2025-03-01", "2025-03-05", R"([{"logic":"and","op":">=","field":"moon","value":0}])", false},
      {"2025-03-01", "2025-03-05", R"([{"logic":"and","op":">=","field":"finish_cnt","value":1}])", false}};
  int id = 1;
  for (const auto& [start, end, trigger, runs] : cases) {
    SCOPED_TRACE(Format("{0} - {1} {2}", start, end, trigger));
    Start();
    Give({MakeInfo(id, start, end, {"one"}, trigger)});
    EXPECT_EQ(GetRunning(), runs ? id : -1);
    ++id;
    Files::WaitForAll();
    Files::Delete(PathDefine::GetPlayerSavePath("__FlipCardActivityProxy_Data_2"));
  }
}

TEST_F(FlipCardData, SkipsInvalidAndDuplicateCards)
{
  Give({MakeInfo(1, "2025-03-01", "2025-03-09", {}), MakeInfo(2, "2025-03-01", "2025-03-09", {"", "../up"})});
  EXPECT_EQ(GetRunning(), -1);
  std::vector<std::string> many{"day1", "day1", "a/b"};
  for (int i = 1; i <= 300; ++i)
    many.push_back(RewardDays::GetPicture(i));
  TempData_FlipCardInfo info = MakeInfo(3, "2025-03-01", "2025-03-09", many);
  info.rewardList.clear();
  Give({info, info});
  ASSERT_EQ(GetRunning(), 3);
  const FlipCardActivityData& activity = Get(3);
  ASSERT_EQ(activity.containPicNameArray.size(), 300u);
  for (int i = 1; i <= 300; ++i) {
    Proxy().EditRunningActivity()->tokenCount = 1;
    EXPECT_TRUE(Proxy().TurnCard(3, RewardDays::GetPicture(i)));
    RewardDays::Finish(RewardDays::GetPicture(i));
  }
  EXPECT_TRUE(activity.IsAllPainted());
  EXPECT_EQ(activity.GetPrize(), "");
}

// The next round begins in the second in which the current one ends. If two rounds overlap, the first one in
// the list runs first.
TEST_F(FlipCardData, NextRoundBeginsWhenTheCurrentOneEnds)
{
  Give({MakeInfo(7, "2025-03-01", "2025-03-04"), MakeInfo(3, "2025-03-01", "2025-03-09")});
  EXPECT_EQ(GetRunning(), 7);
  RewardDays::SetTime(DateTime(2025, 3, 3, 23, 59, 59));
  Proxy().TotalCheck();
  EXPECT_EQ(GetRunning(), 7);
  TakeEvents();
  RewardDays::SetTime(DateTime(2025, 3, 4));
  Proxy().TotalCheck();
  EXPECT_EQ(GetRunning(), 3);
  EXPECT_TRUE(TakeEvents().starts_with("state 7 > 3, "));
}

TEST_F(FlipCardData, KeepsProgressWhenTheServerChangesTheRound)
{
  Give({MakeInfo(1, "2025-03-01", "2025-03-04")});
  ASSERT_TRUE(Proxy().TurnCard(1, "two"));
  Give({MakeInfo(1, "2025-03-01", "2025-03-08", {"three", "two"})});
  const FlipCardActivityData& activity = Get(1);
  EXPECT_EQ(activity.EndDt, DateTime(2025, 3, 8));
  ASSERT_EQ(activity.containPicNameArray.size(), 3u);
  EXPECT_EQ(activity.containPicNameArray[2].picName, "three");
  EXPECT_TRUE(activity.containPicNameArray[1].haveFlip);
  EXPECT_EQ(activity.tokenCount, 0);
}

// Each successful action raises its events once, in the listed order. Repeating the action fails and raises
// none.
TEST_F(FlipCardData, NotifiesListenersOncePerSuccessfulAction)
{
  Give({MakeInfo(1, "2025-03-01", "2025-03-04")});
  TakeEvents();
  const std::tuple<const char*, std::function<bool()>, const char*> moves[] = {
      {"unknown card", [] { return Proxy().TurnCard(1, "nine"); }, ""},
      {"card", [] { return Proxy().TurnCard(1, "one"); }, "token 1 > 0, task, "},
      {"the same card", [] { return Proxy().TurnCard(1, "one"); }, ""},
      {"no token", [] { return Proxy().TurnCard(1, "two"); }, ""},
      {"login", [] { return Proxy().SetTaskCalimed(1, Login); }, "task, token 0 > 1, "},
      {"login again", [] { return Proxy().SetTaskCalimed(1, Login); }, ""},
      {"video too early", [] { return Proxy().SetTaskCalimed(1, WatchAd); }, ""},
      {"video", [] { return Proxy().SetTaskFinish(1, WatchAd); }, "task, "},
      {"video again", [] { return Proxy().SetTaskFinish(1, WatchAd); }, ""},
      {"other activity", [] { return Proxy().SetTaskCalimed(2, WatchAd); }, ""},
      {"prize", [] { return Proxy().ClaimRewardPic(1).has_value(); }, "claim 1, "},
      {"prize again", [] { return Proxy().ClaimRewardPic(1).has_value(); }, ""}};
  for (const auto& [name, move, told] : moves) {
    EXPECT_EQ(move(), told[0] != 0) << name;
    EXPECT_EQ(TakeEvents(), told) << name;
  }
  EXPECT_TRUE(DataHelper::IsPicHasWatchedUnlockVideo("one"));
  EXPECT_FALSE(DataHelper::IsPicHasWatchedUnlockVideo("two"));
  EXPECT_TRUE(DataHelper::IsPicInBonusList("prize1"));
}

TEST_F(FlipCardData, TurningAFinishedPictureCostsNoToken)
{
  RewardDays::Finish("day61");
  Give({MakeInfo(1, "2025-03-01", "2025-03-09", {"day61", "day62", "day63"})});
  EXPECT_TRUE(Proxy().TurnCard(1, "day61"));
  EXPECT_EQ(Get(1).tokenCount, 1);
  EXPECT_EQ(Get(1).CountPainted(), 1);
  EXPECT_TRUE(Proxy().TurnCard(1, "day62"));
  EXPECT_FALSE(DataHelper::IsPicInBonusList("day61"));
  EXPECT_TRUE(DataHelper::IsPicInBonusList("day62"));
  EXPECT_FALSE(Proxy().TurnCard(1, "day63"));
}

TEST_F(FlipCardData, DailyTasksAreResetAtMidnight)
{
  Give({MakeInfo(1, "2025-03-01", "2025-03-09")});
  const FlipCardActivityData& activity = Get(1);
  const auto expectStates = [&](std::vector<FlipCardTaskState> states, int painted) {
    for (const FlipCardTask& task : activity.taskArray)
      EXPECT_EQ(task.taskState, states[std::size_t(task.type)]) << int(task.type);
    EXPECT_EQ(activity.finishedPicCount, painted);
  };
  expectStates({FinishedWithoutClaim, NotFinish, NotFinish, NotFinish}, 0);
  RewardDays::SetTime(DateTime(2025, 3, 2, 23, 59, 0));
  for (int i = 0; i < 3; ++i)
    RewardDays::Finish("day60");
  expectStates({FinishedWithoutClaim, NotFinish, FinishedWithoutClaim, NotFinish}, 3);
  RewardDays::Finish("day60");
  RewardDays::Finish("day60");
  EXPECT_TRUE(Proxy().SetTaskFinish(1, WatchAd));
  expectStates({FinishedWithoutClaim, FinishedWithoutClaim, FinishedWithoutClaim, FinishedWithoutClaim}, 4);
  // After midnight all tasks start again. Only the daily login is already completed.
  RewardDays::SetTime(DateTime(2025, 3, 3, 0, 0, 1));
  StepFor(*app, 1);
  expectStates({FinishedWithoutClaim, NotFinish, NotFinish, NotFinish}, 0);
  EXPECT_TRUE(Proxy().SetTaskCalimed(1, Login));
  EXPECT_EQ(activity.tokenCount, 2);
}

// Checks separately each reason for the red dot on the event's entrance.
TEST_F(FlipCardData, RedDotAppearsOnlyIfThePlayerCanAct)
{
  Give({MakeInfo(1, "2025-03-01", "2025-03-09", {"day1", "day2"})});
  FlipCardActivityData activity = Get(1);
  activity.tokenCount = 0;
  activity.taskArray[0].taskState = HaveClaim;
  EXPECT_TRUE(activity.WaitsForPlayer());  // the player hasn't opened the event's window yet
  activity.haveShowMainWindow = true;
  EXPECT_FALSE(activity.WaitsForPlayer());
  activity.tokenCount = 1;
  EXPECT_TRUE(activity.WaitsForPlayer());
  activity.tokenCount = 0;
  activity.taskArray[1].taskState = FinishedWithoutClaim;
  EXPECT_TRUE(activity.WaitsForPlayer());
  activity.taskArray[1].taskState = HaveClaim;
  for (FlipCardActivityPicData& card : activity.containPicNameArray)
    card.haveFlip = true;
  EXPECT_FALSE(activity.WaitsForPlayer());
  RewardDays::Finish("day1");
  EXPECT_FALSE(activity.WaitsForPlayer());
  RewardDays::Finish("day2");
  EXPECT_TRUE(activity.IsAllPainted());
  EXPECT_TRUE(activity.WaitsForPlayer());
  const std::vector<std::string> prizes = std::exchange(activity.rewardsPicNameArray, {});
  EXPECT_FALSE(activity.WaitsForPlayer()) << "there is no prize";
  activity.rewardsPicNameArray = prizes;
  activity.haveClaimRewardPic = true;
  EXPECT_FALSE(activity.WaitsForPlayer());
}

TEST_F(FlipCardData, ReadsEncryptedFilesOfOldVersions)
{
  Give({MakeInfo(1, "2025-03-01", "2025-03-09")});
  ASSERT_TRUE(Proxy().TurnCard(1, "one"));
  Files::WaitForAll();
  const std::string path = PathDefine::GetPlayerSavePath("__FlipCardActivityProxy_Data_2");
  std::string stored;
  Files::Load(path, [&](const std::string& bytes) { return stored = bytes, true; });
  ASSERT_TRUE(stored.starts_with('{'));
  Files::Save(path, SExtensions::Encrypt(stored, Settings::Get("archive-pass-phrase")));
  GamePrefs::SetInt("__FlipCardActivityProxyVersion", 1);
  GamePrefs::Save();
  Start();
  ASSERT_TRUE(Proxy().GetDataWithID(1));
  EXPECT_TRUE(Get(1).containPicNameArray[0].haveFlip);
  EXPECT_EQ(GamePrefs::GetInt("__FlipCardActivityProxyVersion", 0), 2);
  Files::WaitForAll();
  Files::Load(path, [&](const std::string& bytes) { return stored = bytes, true; });
  EXPECT_TRUE(stored.starts_with('{'));
}

// The energy collected while painting a card is saved and still there after a restart.
TEST_F(FlipCardData, KeepsCollectedEnergyAfterARestart)
{
  Give({MakeInfo(1, "2025-03-01", "2025-03-09")});
  EXPECT_FALSE(Proxy().GetClickPaintRecord("nine"));
  EXPECT_TRUE(Proxy().GetClickPaintRecord("prize1"));
  Proxy().GetClickPaintRecord("one")->CollectEnergyCount = 70;
  EXPECT_EQ(Proxy().GetClickPaintRecord("one")->CollectEnergyCount, 70);
  Proxy().WriteToFile();
  Start();
  Give({MakeInfo(1, "2025-03-01", "2025-03-09")});
  EXPECT_EQ(Proxy().GetClickPaintRecord("one")->CollectEnergyCount, 70);
}
