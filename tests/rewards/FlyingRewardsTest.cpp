#include <random>

#include "app/PopUITaskMananger.h"
#include "engine/kit/Counts.h"
#include "engine/kit/PlaceOnScreen.h"
#include "framework/GameStatus.h"
#include "rewards/CommonRewardAnimWindow.h"
#include "rewards/GetRewardWindow.h"
#include "rewards/PlayerRewards.h"
#include "rewards/RewardAniWindow.h"
#include "tests/rewards/RewardRun.h"

using namespace vessa;
using Shown = std::vector<int>;

namespace {

const std::vector<AddPropInfo> threeKinds = {
    {PropType::Hint, 2}, {PropType::VideoToken, 1}, {PropType::Bucket, 4}};

std::vector<RewardItem::RewardData> ToRewards(const std::vector<AddPropInfo>& props)
{
  std::vector<RewardItem::RewardData> rewards;
  for (const AddPropInfo& prop : props)
    rewards.push_back({.ItemType = prop.type, .ItemNum = prop.count});
  return rewards;
}

std::vector<Vec2> ListPlaces(const std::vector<SceneObject*>& objects)
{
  std::vector<Vec2> places;
  for (const SceneObject* const object : objects)
    places.push_back(PlaceOnScreen(*object).Center());
  std::ranges::sort(places, {}, &Vec2::x);
  return places;
}

void ExpectSame(const std::vector<Vec2>& places, const std::vector<Vec2>& expected)
{
  ASSERT_EQ(places.size(), expected.size());
  for (std::size_t i = 0; i < places.size(); ++i)
    EXPECT_LT((places[i] - expected[i]).Length(), 4) << i;
}

}  // namespace

TEST(FlyingRewards, GoFromTheRewardWindowToTheCounters)
{
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1536, 2048}}) {
    RewardRun run({.size = size});
    GetRewardWindow* const present = GetRewardWindow::ShowView({.rewards = ToRewards(threeKinds)});
    DataHelper::AddMultiPropCount(threeKinds, PropChangedReason::Activity_Dig);
    run.Wait(2);
    EXPECT_EQ(RewardRun::GetShown(), (Shown{3, 3, 0})) << "they wait until the player closes the present";
    const std::vector<Vec2> from =
        ListPlaces({present->GetStartRect(PropType::Hint), present->GetStartRect(PropType::VideoToken),
                    present->GetStartRect(PropType::Bucket)});

    run.app.Tap("GetRewardWindow/btnConfirm");
    const SceneObject& window = *run.app.Find("RewardAniWindow");
    const auto& icons = window.Find("items")->GetChildren();
    ASSERT_TRUE(run.app.StepUntil([&] { return icons.size() == 3; }, 0.2f));
    const std::vector<SceneObject*> flying = {icons[0].get(), icons[1].get(), icons[2].get()};
    ExpectSame(ListPlaces(flying), from);
    run.Wait(1.5f);
    const auto find = [&](const char* counter) { return window.Find(counter)->Find("icon"); };
    ExpectSame(ListPlaces(flying), ListPlaces({find("hint"), find("token"), find("bucket")}));
    EXPECT_EQ(RewardRun::GetShown(), (Shown{5, 4, 4}));
    run.Wait(2);
    EXPECT_FALSE(present->IsShown());
  }
}

TEST(FlyingRewards, NewOnesWaitUntilTheFirstHaveLanded)
{
  RewardRun run;
  DataHelper::AddPropCount(1, PropType::Hint, PropChangedReason::CheckIn);
  run.Wait(0.5f);
  DataHelper::AddPropCount(2, PropType::Hint, PropChangedReason::CheckIn);
  DataHelper::AddPropCount(-1, PropType::VideoToken, PropChangedReason::Use);
  run.Wait(0.6f);
  EXPECT_EQ(RewardRun::GetShown(), (Shown{4, 2, 0})) << "the first has landed, alone";
  run.Wait(0.5f);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown<RewardAniWindow>());
  run.Wait(1.5f);
  EXPECT_EQ(RewardRun::GetShown(), (Shown{6, 2, 0}));
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown<RewardAniWindow>());
}

TEST(FlyingRewards, LandAtOnceWhenTheScreenIsTouched)
{
  RewardRun run;
  DataHelper::AddMultiPropCount(threeKinds, PropChangedReason::CheckIn);
  run.Wait(0.3f);
  run.app.Tap({500, 900});
  run.Wait(0.1f);
  EXPECT_EQ(RewardRun::GetShown(), (Shown{5, 4, 4}));
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown<RewardAniWindow>());
}

TEST(FlyingRewards, EventRewardsFollowEachOtherInOneWindow)
{
  RewardRun run;
  const auto grant = [](PropType type, int count) {
    DataHelper::AddPropCount(count, type, PropChangedReason::Activity_SeasonFlip);
    CommonRewardAnimWindow::ShowView({{.ItemType = type, .ItemGetNum = count}});
  };
  const auto read = [&](const std::string& counter) {
    return run.app.Find("CommonRewardAnimWindow")->Find(counter)->Find("numTxt")->Get<Text>()->GetText();
  };
  grant(PropType::Hint, 2);
  run.Wait(0.4f);
  EXPECT_EQ(read("hint"), "3");
  grant(PropType::Hint, 4);
  grant(PropType::Bucket, 1);
  run.Wait(0.7f);
  EXPECT_EQ(read("hint"), "5");
  EXPECT_EQ(RewardRun::GetShown(), (Shown{5, 3, 0}));
  run.Wait(0.5f);
  EXPECT_EQ(read("hint"), "9");
  EXPECT_EQ(read("bucket"), "1");
  run.Wait(1);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown<CommonRewardAnimWindow>());
}

// If the water flew earlier, together with the hints, the gift would cover it.
TEST(FlyingRewards, WaterFliesAfterTheGiftHasClosed)
{
  RewardRun run;
  const Tracked owner;
  PlayerRewards rewards = PromisedRewards({.cnt_hint = 1, .cnt_npk = 4}).ForPlayer();
  rewards.Pay(PropChangedReason::Activity_Dig);
  rewards.Show(&owner, "Board 1");
  run.Wait(2);
  run.app.Tap("GetRewardWindow/btnConfirm");
  const auto flies = [] { return UIManager::Instance()->IsWindowShown<CommonRewardAnimWindow>(); };
  EXPECT_TRUE(run.app.StepUntil(flies, 3));
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown<GetRewardWindow>());
}

// The counters of the painting screen have already shown the new hints.
TEST(FlyingRewards, DoNotFlyAgainAfterPainting)
{
  RewardRun run;
  GameStatus::isInPainting = true;
  DataHelper::AddPropCount(2, PropType::Hint, PropChangedReason::PopVideo, true);
  run.Wait(1);
  GameStatus::isInPainting = false;
  PopUITaskMananger::Instance()->SetActive(PopWindowScene::Main, true);
  const auto isShown = [] { return UIManager::Instance()->IsWindowShown<RewardAniWindow>(); };
  EXPECT_FALSE(run.app.StepUntil(isShown, 3));
  DataHelper::AddPropCount(2, PropType::Hint, PropChangedReason::PopVideo, true);
  EXPECT_TRUE(run.app.StepUntil(isShown, 3));
}

TEST(FlyingRewards, LeakNothing)
{
  RewardRun run;
  const auto fly = [&] {
    DataHelper::AddMultiPropCount(threeKinds, PropChangedReason::CheckIn);
    run.Wait(3);
    return Counts::Now();
  };
  fly();
  const Counts before = fly();
  EXPECT_EQ(before.Differences(fly()), "");
}

// Hints, buckets and tokens are added and spent at random while windows open and close. A counter may never
// show more than the player has, nor fall when something is added. In the end, all counters must be correct.
TEST(FlyingRewards, CountersNeverShowMoreThanThePlayerHas)
{
  RewardRun run;
  PopUITaskMananger::Instance()->SetActive(PopWindowScene::Main, true);
  std::minstd_rand random(5);
  const int steps = std::getenv("FULL_TESTS") ? 2000 : 300;
  for (int i = 0; i < steps && !testing::Test::HasFailure(); ++i) {
    SCOPED_TRACE(i);
    const Shown before = RewardRun::GetShown();
    const PropType type = PropType(random() % 3);
    const int count = int(random() % 5) - 1;
    const auto reason = PropChangedReason(random() % 27);
    if (DataHelper::AddPropCount(count, type, reason, random() % 4 == 0) && count >= 0) {
      for (int kind = 0; kind < 3; ++kind)
        EXPECT_GE(RewardRun::GetShown()[kind], before[kind]);
    }
    switch (random() % 12) {
      case 0:
        GetRewardWindow::ShowView({.rewards = {{.ItemType = type, .ItemNum = 1}}});
        break;
      case 1:
        CommonRewardAnimWindow::ShowView({{.ItemType = type, .ItemGetNum = 1}});
        break;
      case 2:
        UIManager::Instance()->HideAllWindow();
        break;
      case 3:
        UIManager::Instance()->DestroyWindow<RewardAniWindow>();
        break;
      case 4:
        run.app.SendKey("Escape");
        break;
      case 5:  // a picture is opened or closed
        GameStatus::isInPainting = !GameStatus::isInPainting;
        break;
      default:
        break;
    }
    for (int frame = int(random() % 40); frame >= 0; --frame) {
      run.app.Step();
      for (int kind = 0; kind < 3; ++kind)
        EXPECT_LE(RewardRun::GetShown()[kind], RewardRun::GetCounts()[kind]);
    }
  }
  GameStatus::isInPainting = false;
  UIManager::Instance()->HideAllWindow();
  EXPECT_TRUE(run.app.StepUntil([] { return RewardRun::GetShown() == RewardRun::GetCounts(); }, 30));
}
