/*
 * Plays the pet's windows as a player would, with touches, keys and restarts, and checks which
 * windows open and what the drawn pet wears. The fixture starts a game in its own folder, and
 * ComeTomorrow moves it to the next day, when the pet can be met. The pet's data and its picture
 * change at different times: a hat belongs to the player with the last stroke, but the figure puts
 * it on when the wardrobe opens. So the tests ask DataHelper for the first and Wears for the
 * second.
 */
#include <set>

#include "app/Entrances.h"
#include "app/GameHelper.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/drawing/Resources.h"
#include "engine/kit/LastingFolder.h"
#include "engine/scene/Scenes.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Paint.h"
#include "gallery/GalleryTopArea.h"
#include "net/NetDataHelper.h"
#include "pets/PetClothes.h"
#include "pets/PetClothingMgr.h"
#include "pets/PetClothingWindow.h"
#include "pets/PetFigure.h"
#include "tests/analytics/Reports.h"
#include "tests/play/GoHome.h"

using namespace vessa;

namespace {

constexpr int beretId = 1001;

struct PetWardrobe : testing::Test {
  // The members are built before this body runs, so the game already exists when the setting is
  // made.
  PetWardrobe() { GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false); }

  void ComeTomorrow()
  {
    // A day and 100 seconds. The player's callback reads now, so the new time takes effect with
    // the restart. The folder stays the same, so saved data is carried over.
    now += 86500;
    player.Restart();
    player.Wait(2);
    GoHome(player);  // closes the check-in
  }
  // Closes the finish screen. The wardrobe must open by itself and replace the straw hat by the beret.
  void SeeTheHatPutOn()
  {
    // Callers must have waited for the finish screen, because the condition dereferences the
    // button that it looks up. The button becomes active later than the window, hence the long
    // limit.
    ASSERT_TRUE(player.WaitFor(
        [&] { return player.App().Find("Panel_PaintFinish/btn_continue")->IsActiveInTree(); }, 60));
    player.Touch("Panel_PaintFinish/btn_continue");
    ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
    // Looks the window up on each call. A missing window counts as not wearing the sprite, so the
    // straw hat's disappearance alone proves little, and the final wait for the beret is needed,
    // too.
    const auto wears = [&](const char* sprite) {
      return Wears(player.App().Find("PetClothingWindow"), sprite);
    };
    EXPECT_TRUE(wears("pet/straw_hat"));
    EXPECT_TRUE(player.WaitFor([&] { return !wears("pet/straw_hat"); }, 5));
    // Checked at the moment when the straw hat is gone: there must be a time at which the pet
    // wears neither hat.
    EXPECT_FALSE(wears("pet/beret")) << "one hat never lies on the other";
    EXPECT_TRUE(player.WaitFor([&] { return wears("pet/beret"); }, 5));
  }
  // Returns whether the first pet inside this object wears the item with this sprite.
  static bool Wears(const SceneObject* place, const char* sprite)
  {
    // A missing place or one without a pet gives false, so that the method can be called
    // repeatedly while a window is still opening.
    const auto pets = place ? place->GetAllBelow<PetFigure>() : std::vector<PetFigure*>();
    if (pets.empty())
      return false;
    Mesh mesh;
    // The figure is drawn as one mesh, so an item is recognised by its texture coordinates: one
    // vertex must lie exactly on the lowest corner of the sprite's area. This relies on the
    // skeleton passing that corner on unchanged, as the comparison has no tolerance.
    pets[0]->GetObject().GetAllBelow<ShowsSkeleton>().at(0)->GetSkeleton()->MakeMesh(mesh, Color());
    const Vec2 corner = Resources::GetSprite(sprite)->uv.Min();
    return std::ranges::any_of(mesh.vertices, [&](const Vertex& vertex) { return vertex.uv == corner; });
  }

  // The order of these members matters: player uses the folder and reads now when it starts, and
  // it is destroyed before the folder.
  const LastingFolder folder;
  double now = DateTime(2026, 3, 2, 15, 0, 0).ToUnixSeconds();
  Player player{{.dataFolder = folder.path}, [this] { Clock::SetDeviceTime(now, 0); }};
};

}  // namespace

TEST_F(PetWardrobe, BackKeyClosesTheGuideThenTheWardrobe)
{
  ComeTomorrow();
  player.Touch("PetEntranceWindow/btnClickMe");
  ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
  // Gives the guide time to appear over the wardrobe. Without it, the first press of the back key
  // would meet the wardrobe itself.
  player.Wait(2);
  ASSERT_TRUE(UIManager::Instance()->IsWindowShown("ButtonGuide"));
  player.GoBack();
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("ButtonGuide"));
  player.GoBack();
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("PetClothingWindow"));
}

TEST_F(PetWardrobe, LockedClothesLeadToTheTopOfTheGallery)
{
  constexpr int bow = 1002;
  ComeTomorrow();
  player.Wait(1);
  player.Swipe(600);
  player.Wait(2);
  // Makes sure that the gallery has really been scrolled. Otherwise the final check for 0 would
  // hold even if the button did nothing.
  EXPECT_GT(GalleryTopArea::instance->GetPosY(), 0);
  PetClothingMgr::Instance()->OpenPetClothingPictureWindow(bow);
  ASSERT_TRUE(player.WaitForWindow("PetClothingDetailWindow"));
  player.Wait(1);
  player.Touch("PetClothingDetailWindow/lockTipBtn");
  player.Wait(2);
  EXPECT_EQ(GalleryTopArea::instance->GetPosY(), 0);
}

TEST_F(PetWardrobe, FinishingAPictureBringsTheFirstHat)
{
  // On the first day the pet is still on its way, and touching its countdown just shows a tip.
  player.Touch("PetEntranceWindow/btnCd");
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("Panel_CommonTipView"));
  ComeTomorrow();
  player.Touch("PetEntranceWindow/btnClickMe");
  ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
  EXPECT_TRUE(Wears(player.App().Find("PetClothingWindow"), "pet/straw_hat"));
  player.Wait(2);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("ButtonGuide"));
  player.App().Tap(Player::MiddleOf(*player.App().Find("PetClothingWindow/guide_clothing_1005")));
  player.Wait(1);  // the first touch only ends the guide, since it isn't on the hat to which the guide points
  player.App().Tap(Player::MiddleOf(*player.App().Find("PetClothingWindow/guide_clothing_1005")));
  ASSERT_TRUE(player.WaitForWindow("PetClothingDetailWindow"));
  EXPECT_TRUE(player.App().Find("PetClothingDetailWindow/lockGo")->IsActive());
  player.GoBack();
  player.App().Tap(Player::MiddleOf(*player.App().Find("PetClothingWindow/guide_clothing_1001")));
  ASSERT_TRUE(player.WaitForWindow("PetClothingDetailWindow"));
  player.Wait(2);
  player.Touch("PetClothingDetailWindow/paintButton");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  player.PaintAll();
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintFinish"));
  // Read while the finish screen is still open, before the wardrobe has shown the change.
  EXPECT_EQ(DataHelper::GetWornPetClothes(), std::vector{beretId})
      << "it is the player's with the last stroke";
  SeeTheHatPutOn();
  player.Wait(1);
  player.GoBack();
  EXPECT_TRUE(Wears(player.App().Find("PetEntranceWindow"), "pet/beret"));

  // A second restart shows that the hat was saved and is drawn without another visit to the
  // wardrobe.
  ComeTomorrow();
  player.Wait(1);
  EXPECT_TRUE(Wears(player.App().Find("PetEntranceWindow"), "pet/beret"));
  SceneObject& place = player.App().Find("PetEntranceWindow")->AddChild("guest");
  // Each size gets an object of its own, since Wears looks at the first pet below the given
  // object.
  for (const PetResType type : {PetResType::UIHigh, PetResType::UILow, PetResType::Scene3D}) {
    SceneObject& guest = place.AddChild("guest");
    ASSERT_TRUE(ScreenOpeners::CreateCurrentPet(guest, type));
    EXPECT_TRUE(Wears(&guest, "pet/beret")) << "size " << int(type);
  }
}

TEST_F(PetWardrobe, WornHatOffersItsDeletedPictureAgain)
{
  const std::string picture = "mochi-at-the-easel";
  const auto touchHat = [this] {
    player.App().Tap(Player::MiddleOf(*player.App().Find("PetClothingWindow/guide_clothing_1001")));
    player.Wait(2);
  };
  ComeTomorrow();
  DataHelper::PlayerHandle_ClickPetBtn();
  // Marks the guide as done. Otherwise it could take the first touch on the hat, as it does in the
  // test above.
  GamePrefs::SetBool(GamePrefsKey::ClickClothingGuideRecordKey, true);
  PetClothingWindow::ShowView(false);
  // The picture's data may arrive some time after the start, and the events below refer to the
  // picture by its name.
  ASSERT_TRUE(player.WaitFor([&] { return DataHelper::GetGenericPicData(picture) != nullptr; }));
  // These two events stand for painting the whole picture: first it is saved as finished, then the
  // end of painting is announced, which brings the beret.
  GameResponse::Paint::onSavePaintedData.Raise({.picNameID = picture, .isFinishPaint = true});
  GameResponse::Paint::onFinishAllPaint.Raise({.picNameID = picture});
  ASSERT_EQ(DataHelper::GetWornPetClothes(), std::vector{beretId});
  touchHat();
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("PetClothingDetailWindow")) << "it is among the works";
  // The beret stays owned and worn, but its picture is gone from the works, so touching it must
  // offer the picture again.
  DataHelper::DeletePicSaveData(picture, true);
  touchHat();
  ASSERT_TRUE(UIManager::Instance()->IsWindowShown("PetClothingDetailWindow"));
  player.Touch("PetClothingDetailWindow/paintButton");
  EXPECT_TRUE(player.WaitForWindow("Panel_PaintView"));
}

// The player begins a picture from the wardrobe and closes it, which leads back to the wardrobe. Later, the
// player finishes the picture from the list of their own pictures. The wardrobe must open again.
TEST_F(PetWardrobe, PictureFinishedLaterStillBringsItsHat)
{
  ComeTomorrow();
  player.Touch("PetEntranceWindow/btnClickMe");
  ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
  GoHome(player);
  PetClothingMgr::Instance()->OpenPetClothingPictureWindow(beretId);
  ASSERT_TRUE(player.WaitForWindow("PetClothingDetailWindow"));
  player.Wait(2);
  player.Touch("PetClothingDetailWindow/paintButton");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  // One colour is enough to begin the picture, so that it appears among the player's own pictures
  // later.
  player.PaintColour(1);
  player.App().SendKey("Escape");
  ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
  GoHome(player);

  player.Touch("GameMainWindow/item_Mine");
  player.OpenPicture("mochi-at-the-easel");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintDetail"));
  player.Wait(1);
  player.App().Tap("Panel_PaintDetail/picturePanel/btn");
  player.Wait(0.5f);
  player.Touch("Panel_PaintDetail/btn_enter");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  player.PaintAll();
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintFinish"));
  EXPECT_EQ(DataHelper::GetWornPetClothes(), std::vector{beretId});
  // The data already has the beret, yet the finish screen still draws the old hat. The change is
  // kept for the wardrobe, where the player can watch it.
  EXPECT_TRUE(Wears(player.App().Find("Panel_PaintFinish"), "pet/straw_hat"));
  SeeTheHatPutOn();
  player.Wait(1);
  EXPECT_TRUE(GoHome(player));
  // Leaves the wardrobe time to open a second time, which it must not do, because the new hat has
  // been shown.
  player.Wait(3);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("PetClothingWindow")) << "once is enough";
}

// After painting for the pet, the wardrobe opens by itself, unless the player touches the pet before that.
TEST_F(PetWardrobe, OpensOnceAfterPaintingForThePet)
{
  ComeTomorrow();
  player.Touch("PetEntranceWindow/btnClickMe");
  ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
  GoHome(player);
  PetClothingMgr::Instance()->OpenPetClothingPictureWindow(beretId);
  ASSERT_TRUE(player.WaitForWindow("PetClothingDetailWindow"));
  player.Wait(2);
  player.Touch("PetClothingDetailWindow/paintButton");
  ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
  player.Wait(1);
  player.App().SendKey("Escape");
  // The tap itself is the condition, so it is repeated until it hits the pet. This touches the pet
  // as early as possible, before the wardrobe opens by itself.
  ASSERT_TRUE(player.WaitFor([this] { return player.App().Tap("PetEntranceWindow/btnSkeletal"); }));
  ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
  player.Wait(1);
  // The touch has already led to the wardrobe, so the opening that was due after painting must be
  // dropped. Three seconds after closing, no second one may have appeared.
  UIManager::Instance()->HideWindow<PetClothingWindow>();
  player.Wait(3);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("PetClothingWindow"));
}

TEST_F(PetWardrobe, ReportsThePetsStateWhenOpened)
{
  ComeTomorrow();
  Reports reports;
  // Searches for the event's name and the state as neighbouring fields, so the same state in
  // another event isn't mistaken for it. For "hide", the text sought ends in "e_scenes":"hide".
  const auto reported = [&](const char* state) {
    const std::string all = reports.Take();
    return all.find(Format(R"("clk_pet_icon_entrance","e_scenes":"{0}")", state)) != std::string::npos;
  };
  player.Touch("PetEntranceWindow/btnClickMe");
  EXPECT_TRUE(reported("click_me"));
  ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
  GoHome(player);
  player.Touch("PetEntranceWindow/btnSkeletal");
  EXPECT_TRUE(reported("unlock"));
  ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
  DataHelper::PlayerHandle_ChangePetSystemState(false);
  GoHome(player);
  player.Touch("GameMainWindow/item_Mine");
  // The hidden pet is reached through its entrance on the page of the player's own pictures, which
  // must report a third state.
  player.App().Tap(Player::MiddleOf(*Entrances::Find("PetEntrance")));
  EXPECT_TRUE(reported("hide"));
}

TEST_F(PetWardrobe, IsTheOnlyPlaceThatShowsAHiddenPet)
{
  // Looks at each frame for active pets and notes the class of the window around them, or
  // "picture" if there is none. Since it collects over time, it also finds a pet that is visible
  // for a single frame.
  struct Watcher : Tracked {
    std::set<std::string> places;

    Watcher() { Application::onDeviceFrame.Subscribe(this, &Watcher::OnFrame); }
    void OnFrame()
    {
      for (const PetFigure* const pet : Scenes::Root().GetAllBelow<PetFigure>()) {
        const BaseWindow* const window = pet->GetObject().GetAbove<BaseWindow>();
        if (pet->GetObject().IsActiveInTree())
          places.emplace(window ? window->GetClass().name : "picture");
      }
    }
  };
  ComeTomorrow();
  DataHelper::PlayerHandle_ClickPetBtn();
  // A copy of the list, so that both passes choose from the same pictures even if the game's list
  // changes after the first one is finished.
  const std::vector<std::string> pictures = *NetDataHelper::GetNetPictureList(0);
  for (const bool isHidden : {true, false}) {
    SCOPED_TRACE(isHidden);
    DataHelper::PlayerHandle_ChangePetSystemState(!isHidden);
    player.Wait(1);
    // Created after the wait, so that a pet still on the screen from before the change isn't
    // counted.
    Watcher seen;
    // Each pass takes another picture, because the first one is already finished when the second
    // pass begins.
    player.OpenPicture(pictures.at(isHidden ? 4 : 5));
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintView"));
    player.Wait(1);
    player.ChooseColour(2);
    player.Touch("hintTool");
    player.Wait(1);
    GameHelper::AutoPaintAll();
    ASSERT_TRUE(player.WaitForWindow("Panel_PaintFinish"));
    player.Wait(5);
    ASSERT_TRUE(player.WaitFor(
        [&] { return player.App().Find("Panel_PaintFinish/btn_continue")->IsActiveInTree(); }, 60));
    player.Touch("Panel_PaintFinish/btn_continue");
    ASSERT_TRUE(GoHome(player));
    player.Wait(1);
    using Places = std::set<std::string>;
    if (!isHidden)
      seen.places.erase("Panel_Loading");  // the loading screen is skipped if the picture opens quickly
    // A hidden pet may not have appeared anywhere on the way from the gallery to the finish screen
    // and back, the loading screen included. A visible one must have appeared in exactly these
    // three places.
    EXPECT_EQ(seen.places,
              isHidden ? Places{} : Places({"Panel_PaintFinish", "PetEntranceWindow", "picture"}));
    // The wardrobe is opened after the comparison, since it shows the pet in both cases and would
    // spoil the empty set of the hidden one.
    PetClothingWindow::Open();
    ASSERT_TRUE(player.WaitForWindow("PetClothingWindow"));
    EXPECT_TRUE(seen.places.contains("PetClothingWindow"));
    GoHome(player);
  }
}
