#include "activities/cards/FlipCardActivityProxy.h"
#include "activities/dig/OrderTargetListComp.h"
#include "config/Texts.h"
#include "gallery/GalleryTopArea.h"
#include "gallery/foryou/ForuCtrl.h"
#include "rewards/signin/SignIn.h"
#include "tests/activities/DigPlayer.h"
#include "tests/activities/NestPlayer.h"
#include "tests/activities/PacketPlayer.h"
#include "tests/activities/RollPlayer.h"
#include "tests/play/GoHome.h"

// The tests in this file follow guides and check that the touch does what the text says. Guides of the
// garden are tested in season/, those of the Easter eggs in activities/, and those of the painting screen in
// paintview/.

using namespace vessa;

namespace {

void WaitForStep(Player& player, const char* text)
{
  ASSERT_TRUE(player.WaitFor(
      [&] {
        const SceneObject* const label = player.App().Find("ButtonGuide/tip/label");
        return UIManager::Instance()->IsWindowShown<ButtonGuide>() && label &&
               label->Get<Text>()->GetText() == DataHelper::GetLocalizationText(text);
      },
      30));
  player.Wait(0.6f);
}

// Touches the place where the guide's hand points, or drags from there. This must make `isKept` return true.
void Follow(Player& player, const char* text, const std::function<bool()>& isKept, bool pulls = false)
{
  SCOPED_TRACE(text);
  ASSERT_NO_FATAL_FAILURE(WaitForStep(player, text));
  EXPECT_FALSE(isKept());
  const Vec2 hand = Player::MiddleOf(*player.App().Find("ButtonGuide/hand"));
  if (pulls)
    player.App().Drag(hand, hand + Vec2(0, 600), 0.4f);
  else
    player.App().Tap(hand);
  EXPECT_TRUE(player.WaitFor(isKept, 5));
  player.Wait(1);
}

// Checks a guide that only explains something and has no pointing hand: the highlighted object "light" must
// cover the thing that the text describes.
void Read(Player& player, const char* text, const char* light, const SceneObject& thing)
{
  SCOPED_TRACE(text);
  ASSERT_NO_FATAL_FAILURE(WaitForStep(player, text));
  EXPECT_TRUE(PlaceOnScreen(*player.App().Find(light)).Contains(Player::MiddleOf(thing)));
  player.TapMiddle();
  player.Wait(0.5f);
}

std::function<bool()> Opens(const char* window)
{
  return [window] { return UIManager::Instance()->IsWindowShown(window); };
}

}  // namespace

TEST(GuideInstructions, CanBeFollowedInTheMainWindow)
{
  Player player;
  GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
  GamePrefs::SetBool(GamePrefsKey::ForUTagSelectPopViewShown, true);
  Follow(
      player, "Pull up: there is more", [] { return GalleryTopArea::instance->GetPosY() > 0; }, true);

  EXPECT_EQ(DebugOptions::Do("AddDay"), "");
  ASSERT_TRUE(player.WaitForWindow("SignWindow"));
  Follow(player, "Touch it, and it is yours", [] { return DataHelper::GetTotalSignCount() > 0; });
  ASSERT_TRUE(GoHome(player));
  player.Touch("GameMainWindow/item_Daily");
  Follow(player, "All days are kept here", Opens("Panel_Canlendar"));
  ASSERT_TRUE(GoHome(player));

  constexpr int forYou = 1000;
  player.Wait(1);
  ForuCtrl::Instance()->TryToShowForuCatalogGuide();
  Follow(player, "Your pictures are here", [] { return ScreenOpeners::GetGalleryClass() == forYou; });
  Follow(
      player, "Pull up: more that you like", [] { return GalleryTopArea::instance->GetPosY() > 0; }, true);

  ASSERT_TRUE(GoHome(player));
  player.Touch("PetEntranceWindow/btnClickMe");
  Follow(player, "Paint it, and Mochi wears it", Opens("PetClothingDetailWindow"));
}

TEST(GuideInstructions, CanBeFollowedForTheFlipCards)
{
  DigPlayer player(CommonActivityType::dig);
  ASSERT_TRUE(player.GoHome());
  EXPECT_EQ(DebugOptions::Do("FlipCards"), "");
  const auto find = [] { return FlipCardActivityProxy::Get()->GetRunningActivity(); };
  ASSERT_TRUE(player.WaitFor([&] { return find() != nullptr; }, 100));
  ScreenOpeners::ShowFlipCard(find()->id);
  const FlipCardActivityPicData& card = find()->containPicNameArray.at(0);
  Follow(player, "Turn a card: its picture is yours to paint",
         [&] { return card.haveFlip && DataHelper::GetPicUnlokData(card.picName, {}); });
  player.Wait(2);
  player.Touch("Panel_CardView/closeBtn");
  const SceneObject& task = *player.App().Find("DailyLoginPanel_btn");
  Follow(player, "Something waits here for you", [&] { return task.IsActiveInTree(); });
  Follow(player, "Something waits here for you", [&] { return find()->tokenCount > 0; });
}

TEST(GuideInstructions, CanBeFollowedInBothDiggingGames)
{
  for (const CommonActivityType type : {CommonActivityType::dig, CommonActivityType::season_dig}) {
    DigPlayer player(type);
    ASSERT_TRUE(player.GoHome());
    EXPECT_EQ(DebugOptions::Do("Activity " + ZephTools::GetEnumName(type)), "");
    ASSERT_TRUE(player.WaitFor([&] { return player.Find() != nullptr; }, 100));
    player.Open();
    const SceneObject& window = *player.App().Find(player.GetWindowName());
    Read(player, "These things lie below the blocks", "Guide_TopArea_0",
         window.GetAllBelow<dig::TargetListItem>().at(0)->GetObject());
    Read(player, "Find them all, and this is yours", "Guide_TopArea_1", *window.Find("gift/figure"));
    Follow(player, "Touch a block to break it", [&] { return player.Game().IsBroken({1, 1}); });
  }
}

TEST(GuideInstructions, HighlightTheRightPartsOfTheNestEvent)
{
  NestPlayer player;
  ASSERT_TRUE(player.GoHome());
  EXPECT_EQ(DebugOptions::Do("Activity egg"), "");
  ASSERT_TRUE(player.WaitFor([] { return ActivityKinds::Find<EggActivityMemoryData>(); }, 100));
  player.Open();
  const SceneObject& window = *player.App().Find(player.GetWindowName());
  Read(player, "Here are the eggs that you have found", "Guide_SubmitEgg_Area_0",
       *window.Find("basket/count"));
  Read(player, "All players climb this ladder together", "Guide_SubmitEgg_Area_1",
       *window.Find("world/scrollList"));
  Read(player, "This one is yours alone", "Guide_SubmitEgg_Area_2", *window.Find("mine/levels"));
}

TEST(GuideInstructions, CanBeFollowedForPacketsAndDice)
{
  {
    PacketPlayer player;
    ASSERT_NO_FATAL_FAILURE(player.BeginPackets());
    player.Open();
    const ActivityMemoryData_SeasonFlip& game = *PacketPlayer::FindPackets();
    ASSERT_TRUE(game.IsPictureHidden());
    Follow(player, "Open a packet. One of them hides a picture",
           [&] { return game.save.CountTurned() == 1; });
  }
  RollPlayer player;
  ASSERT_NO_FATAL_FAILURE(player.BeginRoll());
  const SeasonRollActivityMemoryData& game = *RollPlayer::FindRoll();
  RollPlayer::FindRoll()->save.showGuide = false;
  player.Open();
  const int cell = game.GetCell();
  Follow(player, "Throw the die, and the snail walks on", [&] { return game.GetCell() != cell; });
}
