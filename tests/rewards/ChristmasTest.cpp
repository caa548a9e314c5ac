#include "engine/base/Clock.h"
#include "engine/kit/LastingFolder.h"
#include "rewards/signin/ChristmasSignDataproxy.h"
#include "tests/ads/UseToken.h"
#include "tests/rewards/TakeReward.h"
#include "tests/rewards/Wealth.h"

using namespace vessa;

namespace {

struct ChristmasBoxes : testing::Test {
  static double At(int day) { return DateTime(2024, 12, day, 15, 0, 0).ToUnixSeconds(); }
  void GoTo(int day)
  {
    now = At(day);
    player.Restart();
    if (player.App().Find("SignWindow"))
      player.GoBack();
  }
  void Open()
  {
    player.Touch("ChristmaskSignBtn");
    player.Wait(1);
  }
  const LastingFolder folder;
  double now = At(5);
  Player player{{.dataFolder = folder.path}, [this] { Clock::SetDeviceTime(now, 0); }};
};

}  // namespace

TEST_F(ChristmasBoxes, MissedOnesCanBeBoughtOncePerMinute)
{
  EXPECT_FALSE(player.App().Tap("ChristmaskSignBtn")) << "on the first day";
  GoTo(8);
  Open();
  player.Touch("ChristmasSignWindow/btnSign");
  TakeReward(player);
  EXPECT_EQ(ChristmasSignDataproxy::Get()->GetCoolDown(), 0) << "today's starts none";
  for (int box = 1; box <= 2; ++box) {
    player.Touch("ChristmasSignWindow/btnReSign");
    UseToken(player.App());
    TakeReward(player);
    EXPECT_EQ(
        ChristmasSignDataproxy::Get()->CountInState(ChristmasSignDataproxy::ChristmasSignRewardState::Signed),
        box + 1);
    EXPECT_FALSE(player.App().Tap("ChristmasSignWindow/btnReSign"));
    EXPECT_TRUE(player.App().Tap("ChristmasSignWindow/btnReSignCd"));
    player.Wait(60);
  }
}

TEST_F(ChristmasBoxes, FinalRewardRequiresAllBoxes)
{
  GoTo(25);
  ChristmasSignDataproxy& event = *ChristmasSignDataproxy::Get();
  for (int day = 1; day < 25; ++day) {
    EXPECT_TRUE(event.Sign(day)) << day;
    EXPECT_FALSE(event.Sign(day)) << day;
  }
  EXPECT_FALSE(event.Sign(26));
  EXPECT_FALSE(event.GetAllFinishedReward()) << "24 of 25";
  Open();
  player.Touch("ChristmasSignWindow/btnSign");
  TakeReward(player);
  // If the reward is a picture, the page of won pictures opens, so the Christmas window must be opened again.
  if (!UIManager::Instance()->IsWindowShown("ChristmasSignWindow"))
    Open();
  Wealth expected = Wealth::OfPlayer();
  EXPECT_EQ(expected.pics.size(), 5u);
  player.Touch("ChristmasSignWindow/btnProgress");
  TakeReward(player);
  player.Touch("ChristmasSignWindow/btnProgress");
  expected.props["Hints"] += 10;
  expected.props["Bucket"] += 5;
  expected.props["VideoToken"] += 5;
  EXPECT_EQ(Wealth::OfPlayer(), expected);

  GoTo(26);
  EXPECT_FALSE(player.App().Tap("ChristmaskSignBtn"));
  EXPECT_EQ(Wealth::OfPlayer(), expected);
}

TEST_F(ChristmasBoxes, FinalRewardIsPaidAfterTheEndIfItWasNotCollected)
{
  GoTo(25);
  for (int day = 1; day <= 25; ++day)
    EXPECT_TRUE(ChristmasSignDataproxy::Get()->Sign(day)) << day;
  Wealth expected = Wealth::OfPlayer();
  expected.props["Hints"] += 10;
  expected.props["Bucket"] += 5;
  expected.props["VideoToken"] += 5;
  for (int day = 27; day <= 28; ++day) {
    GoTo(day);
    EXPECT_EQ(Wealth::OfPlayer(), expected);
    EXPECT_EQ(DataHelper::GetPropCount_Show(PropType::Hint), expected.props["Hints"]);
  }
}
