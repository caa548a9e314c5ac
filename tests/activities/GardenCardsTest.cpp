#include "app/InnerLinkHelper.h"
#include "tests/activities/GardenStrip.h"
#include "tests/activities/PacketPlayer.h"
#include "tests/ads/UseToken.h"

using namespace vessa;

namespace {

// Turns cards, beginning at place "from", until the round's picture is found. Then closes the picture's
// window.
void FindPicture(PacketPlayer& player, int from = 0)
{
  ActivityMemoryData_SeasonFlip& game = *PacketPlayer::FindPackets();
  const int chapter = game.save.chapterIndex;
  const std::string picture =
      std::ranges::find_if(game.save.list_reward, &LevelReward_SeasonFlip::IsPicture)->para_str;
  for (int place = from; !DataHelper::IsPicInBonusList(picture) && place < from + 9; ++place) {
    player.App().Tap(player.PlaceOfCard(place % 9));
    player.Wait(0.3f);
  }
  EXPECT_TRUE(DataHelper::IsPicInBonusList(picture)) << picture << " of round " << chapter;
  ASSERT_TRUE(player.WaitForWindow("Panel_CardView"));
  player.Wait(3);
  player.Touch("Panel_CardView/closeBtn");
  player.Wait(1.5f);
}

}  // namespace

// After the picture is found, there are three ways to the next round: start it at once, take the remaining
// cards for a video, or turn all nine cards.
TEST(GardenCards, CanBePlayedIntoTheEndlessRounds)
{
  PacketPlayer player;
  ASSERT_NO_FATAL_FAILURE(player.BeginPackets());
  player.OpenWith(70);
  ActivityMemoryData_SeasonFlip& game = *PacketPlayer::FindPackets();
  for (int round = 0; round < 5; ++round) {
    SCOPED_TRACE(round);
    player.ExpectPacketsInStep();
    // Draws the nine rewards of the round again until the prize picture isn't the last one, so that the
    // player finds the picture before all cards are turned.
    game.save.list_reward = {};
    while (game.save.list_reward.empty() || game.save.list_reward[8].IsPicture()) {
      game.save.list_reward.clear();
      game.OnRecordRead();
    }
    ASSERT_NO_FATAL_FAILURE(FindPicture(player, round));
    ASSERT_TRUE(player.WaitForWindow("Panel_NextRound_SeasonFlip"));
    EXPECT_EQ(game.save.chapterIndex, round);
    if (round % 3 == 0) {
      player.Touch("Panel_NextRound_SeasonFlip/btn_yes");
    } else if (round % 3 == 1) {
      const int left = 9 - game.save.CountTurned(), tokens = game.save.token;
      player.Wait(0.4f);
      player.Touch("Panel_NextRound_SeasonFlip/btn_ad");
      UseToken(player.App());
      EXPECT_EQ(game.save.token, tokens);
      ASSERT_GT(left, 0);
      ASSERT_TRUE(player.WaitForWindow("GetRewardWindow"));
      player.Wait(1.5f);
      player.Touch("GetRewardWindow/btnConfirm");
      player.Wait(3);
    } else {
      player.Touch("Panel_NextRound_SeasonFlip/btn_no");
      player.Wait(1);
      player.ExpectPacketsInStep();
      for (int place = 0; place < 9 && game.save.chapterIndex == round; ++place) {
        if (!game.IsTurned(place))
          player.App().Tap(player.PlaceOfCard(place));
        player.Wait(0.3f);
      }
    }
    EXPECT_EQ(game.save.chapterIndex, round + 1);
    player.Wait(5);
  }
  EXPECT_TRUE(game.IsEndlessChapter());
  player.ExpectPacketsInStep();
  for (const PropType type : {PropType::Hint, PropType::VideoToken, PropType::Bucket})
    EXPECT_EQ(DataHelper::GetPropCount_Show(type), DataHelper::GetPropCount(type));

  ASSERT_TRUE(player.GoHome());
  InnerLinkHelper::JumpToBonus();
  player.Wait(2);
  player.OpenPicture("snail-path");
  EXPECT_TRUE(player.WaitForWindow("Panel_PaintView"));
}

// The animation of each reward must start at the card that contained it.
TEST(GardenCards, RewardsFlyFromTheirCards)
{
  for (const Vec2Int size : {Vec2Int{1080, 1920}, Vec2Int{1536, 2048}}) {
    PacketPlayer player({.size = size});
    ASSERT_NO_FATAL_FAILURE(player.BeginPackets());
    player.OpenWith(5);
    for (const int place : {0, 5}) {
      player.App().Tap(player.PlaceOfCard(place));
      const Vec2 icon = player.MiddleOf(player.GetBoard().GetCard(place).GetPresent());
      EXPECT_LT((player.WaitForFlight() - icon).Length(), 4) << place;
      player.Wait(3);
    }
  }
}

// The player leaves the window before his rewards were shown: first that of one card, then those of all cards
// that he has taken for a video.
TEST(GardenCards, RewardsAreAlsoShownAfterLeavingTheWindow)
{
  PacketPlayer player;
  ASSERT_NO_FATAL_FAILURE(player.BeginPackets());
  ActivityMemoryData_SeasonFlip& game = *PacketPlayer::FindPackets();
  const auto picture = std::ranges::find_if(game.save.list_reward, &LevelReward_SeasonFlip::IsPicture);
  std::iter_swap(game.save.list_reward.begin() + 1, picture);  // is found with the second card
  player.OpenWith(2);
  player.App().Tap(player.PlaceOfCard(0));
  player.App().SendKey("Escape");
  player.WaitForFlight();

  player.Wait(3);
  player.Open();
  player.Wait(1);
  ASSERT_NO_FATAL_FAILURE(FindPicture(player, 1));
  player.Touch("Panel_NextRound_SeasonFlip/btn_ad");
  player.Wait(0.7f);
  player.App().Tap("Panel_UseVideoTokenTip_First/okBtn");
  ASSERT_TRUE(player.WaitFor([&] { return game.save.chapterIndex == 1; }));
  player.Wait(0.3f);
  player.App().SendKey("Escape");
  player.Wait(0.1f);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown(player.GetWindowName()));
  EXPECT_TRUE(player.WaitForWindow("GetRewardWindow"));
}

// Each card must turn in the frame in which its touch ends. When the next nine cards are dealt, a touch only
// ends the animation.
TEST(GardenCards, TurnAsSoonAsATouchEndsExceptWhileDealt)
{
  PacketPlayer player;
  ASSERT_NO_FATAL_FAILURE(player.BeginPackets());
  ActivityMemoryData_SeasonFlip& game = *PacketPlayer::FindPackets();
  game.save.chapterIndex = 9;
  game.save.list_reward.clear();
  game.OnRecordRead();
  player.OpenWith(20);
  for (int place = 0; place < 9; ++place) {
    const PlayingCard& card = player.GetBoard().GetCard(place);
    player.App().SendTouch(place, TouchPhase::Began, player.PlaceOfCard(place));
    player.Wait(0.1f);
    player.App().SendTouch(place, TouchPhase::Ended, player.PlaceOfCard(place));
    player.App().Step();
    EXPECT_TRUE(card.IsFaceUp()) << place;
    EXPECT_EQ(game.save.token, 19 - place);
    player.Wait(0.1f);
  }
  EXPECT_EQ(game.save.chapterIndex, 10);
  const SceneObject& shield = *player.GetBoard().GetObject().Find("touch");
  ASSERT_TRUE(player.WaitFor([&] { return shield.IsActive(); }, 3));
  player.App().Tap(player.PlaceOfCard(4));
  EXPECT_FALSE(shield.IsActive());
  EXPECT_EQ(game.save.token, 11);
  player.ExpectPacketsInStep();
  player.App().Tap(player.PlaceOfCard(4));
  EXPECT_EQ(game.save.token, 10);
  player.Wait(4);
  player.ExpectPacketsInStep();
}

TEST(GardenCards, TokensAreEarnedOnTheTaskTab)
{
  PacketPlayer player;
  ASSERT_NO_FATAL_FAILURE(player.BeginPackets());
  ActivityMemoryData_SeasonFlip& game = *PacketPlayer::FindPackets();
  player.OpenWith(0);
  player.App().Tap(player.PlaceOfCard(4));
  EXPECT_EQ(game.save.CountTurned(), 0);
  player.Touch(player.GetWindowName() + "/TaskTagItem");
  player.Touch(player.GetWindowName() + "/claim");
  EXPECT_EQ(game.save.token, 1);
  const auto rows = player.App().Find(player.GetWindowName())->GetAllBelow<TokenTaskRow>();
  player.App().Tap(player.MiddleOf(*rows.at(1)->GetObject().Find("todo")));
  UseToken(player.App());
  EXPECT_EQ(game.save.token, 2);
  EXPECT_FALSE(game.HasLoginToken());
  player.Wait(3);
  player.Touch(player.GetWindowName() + "/FlipTagItem");
  player.ExpectPacketsInStep();
}

// Draws film strips into the folder for temporary files (packets-N.png) for visual checks. "./test full"
// draws all three.
TEST(GardenCardFilmStrips, AreDrawnForVisualChecks)
{
  for (int i = 0; i < GardenStrip::Count(); ++i) {
    PacketPlayer player(GardenStrip::GetOptions(i), [i] { GardenStrip::Prepare(i); });
    ASSERT_NO_FATAL_FAILURE(player.BeginPackets());
    player.OpenWith(50);
    FilmStrip strip(player.App(), 0.15f, 12, 300);
    for (int place = 0; place < 9 && !UIManager::Instance()->IsWindowShown("Panel_CardView"); ++place) {
      player.App().Tap(player.PlaceOfCard(place));
      strip.Record(0.3f);
    }
    strip.Record(3);
    player.App().Tap("Panel_CardView/closeBtn");
    strip.Record(2.5f);
    if (player.App().Tap("Panel_NextRound_SeasonFlip/btn_yes"))
      strip.Record(4);
    EXPECT_TRUE(strip.Save(testing::TempDir() + Format("packets-{0}.png", i)));
  }
}
