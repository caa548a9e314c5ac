#include <cstdlib>

#include "app/InnerLinkHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/files/Settings.h"
#include "engine/kit/CheckTexts.h"
#include "engine/kit/Counts.h"
#include "engine/kit/FilmStrip.h"
#include "engine/net/HttpClient.h"
#include "loading/DataCacheManager.h"
#include "tests/activities/FlipPlayer.h"
#include "tests/data/RewardDays.h"

using namespace vessa;

// Checks each tab and the large card on several screen sizes and in several languages. Opens the window ten
// times to detect leaks.
TEST(FlipCardWindows, TextsFitAndNothingLeaks)
{
  const std::pair<Vec2Int, const char*> looks[] = {
      {{1080, 1920}, "en"}, {{1080, 2400}, "de"}, {{1536, 2048}, "ja"}};
  for (const auto& [size, language] : looks) {
    SCOPED_TRACE(language);
    FlipPlayer player({.size = size}, [language = language] { Settings::Set("language", language); });
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.Begin());
    ASSERT_TRUE(player.Proxy().TurnCard(player.Cards().id, player.Cards().containPicNameArray[3].picName));
    const auto check = [&](const char* name) {
      for (const std::string& fault : CheckTexts(*player.App().Find(name)))
        ADD_FAILURE() << name << ": " << fault;
    };
    Counts second;
    for (int i = 1; i <= 10; ++i) {
      ASSERT_NO_FATAL_FAILURE(player.Open());
      player.Wait(i == 1 ? 4 : 1);
      check(player.window);
      player.Touch("TaskTagItem");
      check(player.window);
      if (i == 1) {
        player.Touch("btn_login/claim");
        player.Touch("FlipTagItem");
        player.TouchCard(0);
        player.Wait(2);
        check("Panel_CardView");
        player.Touch("Panel_CardView/closeBtn");
        player.Wait(2);
      }
      ASSERT_TRUE(player.GoHome());
      player.Wait(2);
      // releases unused textures now, so that they don't count as leaks
      DataCacheManager::Instance()->ReleaseAllUnusedTextures();
      if (i == 2)
        second = Counts::Now();
    }
    EXPECT_EQ(second.Differences(Counts::Now()), "");
  }
}

// The large card grows out of its place on the board and returns there. The animation takes the same time at
// any frame rate.
TEST(FlipCardWindows, LargeCardGrowsFromItsPlaceAndReturns)
{
  FlipPlayer player;
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  player.Cards().tokenCount = 10;
  ASSERT_NO_FATAL_FAILURE(player.Open());
  player.Wait(4);
  std::vector<float> lasted;
  int index = 2;
  for (const float rate : {30.0f, 120.0f}) {
    const Vec2 place = player.MiddleOf(player.GetCard(index).GetObject());
    const auto find = [&] {
      return player.MiddleOf(
          player.App().Find("Panel_CardView")->GetAllBelow<PlayingCard>().at(0)->GetObject());
    };
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
      player.App().SendTouch(1, phase, place);
      player.App().Step(0.0001f);
    }
    ASSERT_TRUE(UIManager::Instance()->IsWindowShown<Panel_CardView>());
    EXPECT_LT((find() - place).Length(), 4);
    EXPECT_FALSE(player.GetCard(index).GetObject().IsActive());
    float seconds = 0;
    for (; !player.App().Find("Panel_CardView/closeBtn")->IsActiveInTree() && seconds < 5;
         seconds += 1 / rate)
      player.App().Step(1 / rate);
    lasted.push_back(seconds);
    player.Wait(1);
    player.App().Tap("Panel_CardView/closeBtn");
    Vec2 last = find();
    seconds = 0;
    for (; !player.GetCard(index).GetObject().IsActive() && seconds < 5; seconds += 1 / rate) {
      last = find();
      player.App().Step(1 / rate);
    }
    lasted.push_back(seconds);
    EXPECT_LT((last - place).Length(), 4);
    EXPECT_TRUE(player.GetCard(index).GetObject().IsActive());
    EXPECT_TRUE(player.GetCard(index).IsFaceUp());
    player.Wait(1);
    ++index;
  }
  EXPECT_NEAR(lasted[0], lasted[2], 0.05f);
  EXPECT_NEAR(lasted[1], lasted[3], 0.05f);
}

TEST(FlipCardWindows, TouchOnlyEndsTheLargeCardsAnimation)
{
  FlipPlayer player;
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  ASSERT_NO_FATAL_FAILURE(player.Open());
  player.Wait(4);
  player.TouchCard(0);
  player.Wait(0.2f);
  player.TapMiddle();
  EXPECT_TRUE(player.App().Find("Panel_CardView/closeBtn")->IsActiveInTree());
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown<Panel_CardView>());
  player.Wait(0.3f);
  player.App().Tap("Panel_CardView/closeBtn");
  player.App().Step();
  player.TapMiddle();
  player.App().Step();
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown<Panel_CardView>());
  player.ExpectInStep(player.Cards());
  player.TouchCard(1);  // the player has no token left
  EXPECT_FALSE(player.GetCard(1).IsFaceUp());
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown<Panel_CardView>());
}

// The event ends while the player is painting its last picture. The player must still get the prize.
TEST(FlipCards, PayThePrizeIfTheEventEndsWhilePainting)
{
  FlipPlayer player;
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  auto& cards = player.Cards();
  const std::string link = "page:flip:";
  EXPECT_TRUE(InnerLinkHelper::CanOpen(link + std::to_string(cards.id)));
  EXPECT_FALSE(InnerLinkHelper::CanOpen(link + std::to_string(cards.id + 10)));
  cards.containPicNameArray.resize(1);
  ASSERT_NO_FATAL_FAILURE(player.Open());
  player.Wait(4);
  player.TouchCard(0);
  player.Wait(2);
  player.Touch("Panel_CardView/btn");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  cards.EndDt = DataHelper::GetTime();
  player.Proxy().TotalCheck();
  EXPECT_FALSE(player.Proxy().GetRunningActivity());
  EXPECT_FALSE(InnerLinkHelper::CanOpen(link + std::to_string(cards.id)));
  player.PaintOpened();
  ASSERT_TRUE(player.WaitForWindow("Panel_CardView"));
  player.Touch("Panel_CardView/claminBtn");
  EXPECT_TRUE(cards.haveClaimRewardPic);
  EXPECT_TRUE(DataHelper::IsPicInBonusList(cards.GetPrize()));
}

// The player paints the last picture on the last evening and doesn't open the event's window again.
TEST(FlipCards, GiveThePrizeInTheGalleryAfterTheEvent)
{
  FlipPlayer player;
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  auto& cards = player.Cards();
  cards.containPicNameArray = {{player.FindNewPicture(), true}};
  player.FinishPicture(false);
  EXPECT_TRUE(cards.IsPrizeWaiting()) << "the event's entrance still leads to the prize";
  cards.EndDt = DataHelper::GetTime();
  player.Proxy().TotalCheck();
  player.FinishPicture(false);
  EXPECT_TRUE(DataHelper::IsPicInBonusList(cards.GetPrize()));
}

// Pictures can be repeated in later rounds. A card whose picture is already finished has no button to paint
// it.
TEST(FlipCards, HaveNoPaintButtonForFinishedPictures)
{
  FlipPlayer player;
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  auto& cards = player.Cards();
  cards.containPicNameArray[0].picName = DataHelper::GetBuiltinPicList()->front();
  RewardDays::Finish(cards.containPicNameArray[0].picName);
  ASSERT_NO_FATAL_FAILURE(player.Open());
  player.Wait(4);
  const int tokens = cards.tokenCount;
  for (const int index : {0, 1}) {
    player.TouchCard(index);
    player.Wait(2);
    const SceneObject& view = *player.App().Find("Panel_CardView");
    EXPECT_EQ(view.Find("btn")->IsActiveInTree(), index == 1);
    EXPECT_EQ(cards.tokenCount, tokens - index);
    player.Touch("Panel_CardView/closeBtn");
    player.Wait(2);
  }
  player.ExpectInStep(cards);
}

// A player who already has the prize picture gets two hints instead, and the window shows the hints.
TEST(FlipCards, PayHintsIfThePlayerHasThePrize)
{
  FlipPlayer player;
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  auto& cards = player.Cards();
  DataHelper::RestoreWonPictures({cards.GetPrize()});
  cards.containPicNameArray = {{DataHelper::GetBuiltinPicList()->front(), true}};
  RewardDays::Finish(cards.containPicNameArray[0].picName);
  const int hints = DataHelper::GetPropCount(PropType::Hint);
  ASSERT_NO_FATAL_FAILURE(player.Open());
  ASSERT_TRUE(player.WaitForWindow("GetRewardWindow"));
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints + 2);
  player.Wait(1.5f);
  player.Touch("GetRewardWindow/btnConfirm");
  player.Wait(4);
  const SceneObject& prize = *player.App().Find(player.window)->Find("rewardInfoPanel/place/prize");
  EXPECT_TRUE(prize.IsActiveInTree());
  EXPECT_EQ(prize.Get<PlayingCard>()->GetPicName(), "");
  EXPECT_EQ(prize.Find("t2dNum")->Get<Text>()->GetText(), "2");
  player.App().Tap(player.MiddleOf(prize));
  player.Wait(1);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown(player.window)) << "there is nothing to paint";
}

TEST(FlipCards, CanBeTurnedOfflineAndLoadTheirPictureLater)
{
  FlipPlayer player;
  ASSERT_TRUE(player.GoHome());
  ASSERT_NO_FATAL_FAILURE(player.Begin());
  ASSERT_NO_FATAL_FAILURE(player.Open());
  player.Wait(4);
  HttpClient::SetOffline(true);
  player.TouchCard(5);
  player.Wait(2);
  player.Touch("Panel_CardView/btn");
  player.Wait(1);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown(player.window));
  EXPECT_FALSE(player.GetCard(5).IsPictureReady());
  HttpClient::SetOffline(false);
  EXPECT_TRUE(player.WaitFor([&] { return player.GetCard(5).IsPictureReady(); }, 20));
  player.TouchCard(5);
  EXPECT_TRUE(player.WaitForWindow("Panel_PaintView"));
}

// Draws film strips into the folder for temporary files (flip-WIDTHxHEIGHT.png) for visual checks.
TEST(FlipCardFilmStrips, AreDrawnForVisualChecks)
{
  constexpr Vec2Int screens[] = {{1080, 1920}, {1080, 2400}, {1536, 2048}};
  const char* const languages[] = {"en", "de", "ja"};
  for (int i = 0; i < (std::getenv("FULL_TESTS") ? 3 : 1); ++i) {
    const Vec2Int size = screens[i];
    FlipPlayer player({.drawing = Drawing::Headless, .size = size, .pixelScale = 0.5f}, [&] {
      Settings::Set("language", languages[i]);
      UIConfigHelper::SetDarkSwitch(i == 1);
    });
    ASSERT_TRUE(player.GoHome());
    ASSERT_NO_FATAL_FAILURE(player.Begin());
    FilmStrip strip(player.App(), 0.5f, 8, 400);
    player.Wait(2);
    strip.Record(0.1f);
    player.Open();
    strip.Record(5);
    player.TouchCard(1);
    strip.Record(2);
    player.Touch("Panel_CardView/closeBtn");
    strip.Record(2);
    player.Touch("TaskTagItem");
    strip.Record(1);
    player.Touch("btn_login/claim");
    strip.Record(2);
    EXPECT_TRUE(strip.Save(testing::TempDir() + Format("flip-{0}x{1}.png", size.x, size.y)));
  }
}
