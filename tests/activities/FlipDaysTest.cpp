#include <cstdlib>

#include "engine/kit/LastingFolder.h"
#include "tests/activities/FlipPlayer.h"

using namespace vessa;

namespace {

// Days are counted from 0, the first day of the round. The test ends on lastDay, when the next round begins.
constexpr int lastDay = 14;
constexpr int missedDay = 5;
constexpr int dayOfMidnight = 7;

struct Fortnight : FlipPlayer {
  using FlipPlayer::FlipPlayer;

  // Scrolls down the gallery until the event's entrance is visible, then touches it.
  void TouchEntrance()
  {
    for (int i = 0; i < 5 && !App().Tap("FlipEntranceContent"); ++i) {
      Swipe(600, 0.5f);
      Wait(1.5f);  // touching a list that still scrolls only stops it
    }
  }
  void Claim(const char* task)
  {
    const int before = Cards().tokenCount;
    Touch(std::string(window) + "/" + task + "/claim");
    EXPECT_EQ(Cards().tokenCount, before + 1) << task;
    Wait(1);
  }
  void WatchVideo()
  {
    const FlipCardTask& task = *Cards().FindTask(FlipCardTaskTypeEnum::WatchAd);
    Touch(std::string(window) + "/btn_watchAd/todo");
    ASSERT_TRUE(WaitFor([&] { return task.taskState == FlipCardTaskState::FinishedWithoutClaim; }, 60));
    ASSERT_TRUE(WaitForWindow(window));
    Wait(2);
    Claim("btn_watchAd");
  }
  int FindNext() const
  {
    const auto& cards = Cards().containPicNameArray;
    const auto next = std::ranges::find(cards, false, &FlipCardActivityPicData::haveFlip);
    return next == cards.end() ? -1 : int(next - cards.begin());
  }
  void TakePrize()
  {
    ASSERT_TRUE(WaitForWindow("Panel_CardView"));
    App().SendKey("Escape");  // Escape must have no effect before the prize card has opened
    Wait(2);
    ASSERT_TRUE(UIManager::Instance()->IsWindowShown<Panel_CardView>());
    Touch("Panel_CardView/claminBtn");
    EXPECT_TRUE(Cards().haveClaimRewardPic);
    EXPECT_TRUE(DataHelper::IsPicInBonusList(Cards().GetPrize()));
    Wait(3);
    Touch("Panel_CardView/btn");
    PaintOpened();
    EXPECT_TRUE(DataHelper::IsPictureHasFinished(Cards().GetPrize()));
  }
};

}  // namespace

// Plays the event from the first card to the prize and into the next round. "./test full" mostly turns one
// card a day, otherwise the player turns four cards on each of the first two days.
TEST(FlipCards, CanBePlayedFromTheFirstCardToThePrize)
{
  const LastingFolder folder;
  const bool isFull = std::getenv("FULL_TESTS");
  const DateTime first(2026, 2, 23, 15, 0, 0);  // a day on which the event starts
  std::string firstCard;
  for (int day = -5; day <= lastDay && !testing::Test::HasFatalFailure(); ++day) {
    if (day == missedDay || (!isFull && day > 1 && day < lastDay))
      continue;
    SCOPED_TRACE(day);
    Fortnight player({.dataFolder = folder.path},
                     [&] { Clock::SetDeviceTime(first.AddDays(day).ToUnixSeconds(), 0); });
    ASSERT_TRUE(player.GoHome());
    player.Wait(3);
    ASSERT_EQ(player.Proxy().GetRunningActivity() != nullptr, day >= 0);
    if (day < 0)
      continue;
    const FlipCardActivityData& cards = player.Cards();
    player.TouchEntrance();
    ASSERT_TRUE(player.WaitForWindow(player.window));
    player.Wait(day == 0 || day == lastDay ? 4 : 1);
    player.ExpectInStep(cards);
    if (day == 0)
      firstCard = cards.containPicNameArray[0].picName;
    if (day == lastDay) {
      EXPECT_NE(cards.containPicNameArray[0].picName, firstCard);
      EXPECT_EQ(player.FindNext(), 0);
      break;
    }
    if (cards.haveClaimRewardPic) {
      EXPECT_TRUE(player.App().Find("rewardInfoPanel")->IsActive());
      continue;
    }
    if (day == dayOfMidnight) {  // midnight passes while the window is open
      player.Touch("TaskTagItem");
      player.Claim("btn_login");
      Clock::SetDeviceTime(first.AddDays(day + 1).ToUnixSeconds(), 0);
      player.Wait(2);
      ++day;
    }
    player.Touch("TaskTagItem");
    player.Claim("btn_login");
    player.WatchVideo();
    player.Touch("FlipTagItem");
    const int pictures = isFull && day != 2 ? 1 : 4;
    for (int i = 0; i < pictures && player.FindNext() >= 0 && !testing::Test::HasFatalFailure(); ++i) {
      const int next = player.FindNext(), tokens = cards.tokenCount;
      player.PaintCard(next);
      EXPECT_EQ(cards.tokenCount, tokens - 1);
      EXPECT_TRUE(DataHelper::IsPictureHasFinished(cards.containPicNameArray[std::size_t(next)].picName));
      if (cards.IsAllPainted())
        break;
      player.ExpectInStep(cards);
      player.Touch("TaskTagItem");
      if (i == 0)
        player.Claim("btn_complete1");
      if (i + 1 < pictures)
        player.Touch("FlipTagItem");
    }
    if (cards.IsAllPainted())
      player.TakePrize();
    else if (pictures == 4)
      player.Claim("btn_complete2");
  }
}
