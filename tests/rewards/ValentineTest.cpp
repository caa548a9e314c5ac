#include "engine/base/Clock.h"
#include "engine/files/Settings.h"
#include "engine/kit/LastingFolder.h"
#include "framework/events/Common.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "framework/time/TimeManager.h"
#include "rewards/signin/ValentineSignDataProxy.h"
#include "tests/ads/UseToken.h"
#include "tests/rewards/TakeReward.h"
#include "tests/rewards/Wealth.h"

using namespace vessa;

// The player takes 14 rewards in seven days, one of them for a missed day that was bought back. The final
// reward must then be available.
TEST(ValentineWeek, PaysTheFinalRewardAfterAllOthers)
{
  const LastingFolder folder;
  double now = DateTime(2025, 2, 9, 15, 0, 0).ToUnixSeconds();
  Player player({.dataFolder = folder.path}, [&] {
    Clock::SetDeviceTime(now, 0);
    Settings::Set("switches", "checkin_test=0");
  });
  Wealth expected = Wealth::OfPlayer();
  const auto open = [&] {
    player.Wait(1);
    // a pop-up with news appears on some days
    if (UIManager::Instance()->IsWindowShown("Panel_BillboardView"))
      player.GoBack();
    if (!UIManager::Instance()->IsWindowShown("ValentineSignWindow"))
      player.Touch("ValentineSignBtn");
    player.Wait(1);
  };
  const auto take = [&](const std::string& button) {
    player.Touch("ValentineSignWindow/" + button);
    TakeReward(player);
    open();
  };
  EXPECT_FALSE(player.App().Tap("ValentineSignBtn"));

  for (int day = 1; day <= 7 && !testing::Test::HasFailure(); ++day) {
    SCOPED_TRACE(day);
    now += 86400;
    if (day == 3)
      continue;
    player.Restart();
    open();
    take("sign/btnCanGet");
    if (day == 2)
      expected.Win("star-wheel");
    else if (day == 7)
      expected.Win("evening-castle");
    else
      expected.props["Hints"] += 3;
    EXPECT_FALSE(player.App().Tap("ValentineSignWindow/sign/btnCanGet"));

    for (int i = 0; i < 4; ++i) {  // only three pictures a day count
      GameResponse::Paint::onFinishAllPaint.Raise({});
      if (day == 7)
        UIBridge::onUseBucket.Raise({});
    }
    take("pic/btnCanGet");
    expected.props["Bucket"] += 2;
    if (day == 7) {
      take("bucket/btnCanGet");
      expected.props["VideoToken"] += 2;
    }
    EXPECT_EQ(Wealth::OfPlayer(), expected);
  }

  EXPECT_FALSE(player.App().Tap("ValentineSignWindow/btnClaim")) << "13 of 14";
  player.Touch("ValentineSignWindow/dayTags/3");
  player.Touch("ValentineSignWindow/sign/btnResign");
  UseToken(player.App());
  TakeReward(player);
  open();
  expected.props["Hints"] += 3;
  expected.props["VideoToken"] -= 1;
  EXPECT_EQ(Wealth::OfPlayer(), expected);
  take("btnClaim");
  expected.Win("balloon-peaks");
  EXPECT_EQ(Wealth::OfPlayer(), expected);
  EXPECT_FALSE(player.App().Tap("ValentineSignWindow/btnClaim"));

  // The event ends at midnight, which must close its window.
  now = DateTime(2025, 2, 16, 23, 59, 50).ToUnixSeconds();
  player.Restart();
  open();
  EXPECT_TRUE(
      player.WaitFor([] { return !UIManager::Instance()->IsWindowShown("ValentineSignWindow"); }, 20));
  EXPECT_FALSE(player.App().Tap("ValentineSignBtn"));
}

// The player earns the last rewards on the last evening and doesn't open the event's window again. With
// isAnswerEarly, the server confirms the time of the next start before the player's data is loaded.
static void ExpectPaymentAfterTheEnd(bool isAnswerEarly)
{
  using enum ValentineSignDataProxy::RewardItemType;
  const LastingFolder folder;
  struct Server : Tracked {
    double now = DateTime(2025, 2, 16, 15, 0, 0).ToUnixSeconds();
    void ConfirmTime() { TimeManager::Instance()->UpdateTime(std::uint64_t(now)); }
  } server;
  double& now = server.now;
  Player player({.dataFolder = folder.path}, [&] {
    Clock::SetDeviceTime(now, 0);
    if (isAnswerEarly)
      GameResponse::Common::onDataInitStart.Subscribe(&server, &Server::ConfirmTime);
  });
  player.Wait(1);
  const auto finishPictures = [] {
    for (int i = 0; i < 3; ++i)
      GameResponse::Paint::onFinishAllPaint.Raise({});
  };
  for (int day = 1; day <= 7; ++day)
    EXPECT_TRUE(ValentineSignDataProxy::Get()->GatherReward(sign, day)) << day;
  for (int i = 0; i < 6; ++i) {
    finishPictures();
    EXPECT_TRUE(ValentineSignDataProxy::Get()->GatherReward(pic));
  }
  finishPictures();
  player.Wait(2);  // for the catalogue entries of the pictures won above
  Wealth expected = Wealth::OfPlayer();
  expected.props["Bucket"] += 2;
  expected.Win("balloon-peaks");
  for (int day = 0; day < 2; ++day) {
    now += 86400;
    player.Restart();
    player.Wait(1);
    EXPECT_EQ(Wealth::OfPlayer(), expected);
  }
}

TEST(ValentineWeek, PaysUncollectedRewardsAfterItsEnd)
{
  ExpectPaymentAfterTheEnd(false);
}

TEST(ValentineWeek, KeepsWonPicturesIfTheServerAnswersWhileLoading)
{
  ExpectPaymentAfterTheEnd(true);
}
