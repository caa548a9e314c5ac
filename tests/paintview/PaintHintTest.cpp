/*
 * Checks which area a hint chooses, when another hint may be asked for, and what the player sees
 * of it. Ask raises the same event as the help button would and collects the answers of its
 * callback, while the subscription collects the IDs of the hinted rooms. Comparing both lists
 * shows whether a request was carried out, ignored or carried out twice. Hints move the view, so
 * the tests wait between asking and looking. The last test saves pictures of the pet for a check
 * by eye.
 */
#include "engine/kit/FilmStrip.h"
#include "engine/scene/Templates.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/PaintHint.h"
#include "tests/paintview/PaintScreen.h"
#include "ui/buttons/IPetFigure.h"

using namespace vessa;

namespace {

struct PaintHintTest : testing::Test, PaintScreen, Tracked {
  PaintHintTest()
  {
    Open({.rooms = 40, .colours = 4, .width = 512, .height = 512});
    Palette().SelectItemByGroupId(1, true);
    Wait(0.7f);
    GameResponse::Paint::onPaintHint.Subscribe(this, &PaintHintTest::OnPaintHint);
  }
  void OnPaintHint(const PaintHintArgs& args) { hinted.push_back(args.roomID); }

  PaintHint& Hint() { return *Controller().GetSide<PaintHint>(); }
  void Ask(int group)
  {
    UIBridge::onClickHelpGame.Raise({group, [this](const auto& args) { success.push_back(args.success); }});
  }
  bool IsOnScreen(const Room& room) { return Rect{0, 0, 1080, 1920}.Contains(PlaceOf(room)); }
  // The effect's object may not exist yet, which counts as not shown.
  bool IsEffectShown() { return app.Find("hintEffect") && app.Find("hintEffect")->IsActive(); }

  std::vector<int> hinted;
  std::vector<bool> success;
};

}  // namespace

TEST_F(PaintHintTest, ShowsTheSmallestVisibleAreaOfTheColour)
{
  auto& view = *Controller().GetSide<PaintDragCtrl>();
  // Zooms in on a corner region, so that a part of the rooms lies outside the screen.
  view.TweenFocusWithScale({-3, -3, 0}, 3, nullptr);
  Wait(0.5f);
  const auto rooms = Controller().GetCurrentPaintTextureData()->GetRoomGroup(1)->rooms;
  const Room* best = nullptr;
  int smallest = 1 << 30;
  // Finds two minimums in one pass: the smallest room of the whole colour, and the smallest of
  // those on the screen.
  for (const RoomPtr& room : rooms) {
    smallest = std::min(smallest, room->gridCount);
    if (IsOnScreen(*room) && (!best || room->gridCount < best->gridCount))
      best = room.get();
  }
  ASSERT_TRUE(best);
  // If both were the same room, the test couldn't tell whether the hint takes visibility into
  // account.
  EXPECT_GT(best->gridCount, smallest);  // a smaller room exists outside the screen
  Ask(1);
  EXPECT_FALSE(Hint().CanHint(1));  // the view is still moving to the room
  // A second request during the movement must be ignored. That is why one hinted room, one answer
  // and a use count of 1 are expected below.
  Ask(1);
  Wait(0.5f);
  EXPECT_EQ(hinted, std::vector{best->roomID});
  EXPECT_EQ(success, std::vector{true});
  EXPECT_TRUE(IsEffectShown());
  EXPECT_EQ(Hint().GetUseHintCount(), 1);
  // The view must have brought the room close to the middle of the 1080 by 1920 screen.
  EXPECT_LT((PlaceOf(*best) - Vec2{540, 960}).Length(), 200);
}

TEST_F(PaintHintTest, RepeatsTheHintUntilThePlayerMovesOrPaints)
{
  using enum PaintHintAvailableState;
  EXPECT_EQ(Hint().GetCanHintState(), CanHint);
  Ask(1);
  EXPECT_EQ(Hint().GetCanHintState(), CannotHint);
  Wait(3);
  // After the effect has ended, the hint is still remembered, so it can be played again on the
  // same room without a new request.
  EXPECT_EQ(Hint().GetCanHintState(), AlreadyHint);
  EXPECT_FALSE(IsEffectShown());
  Hint().PlayHintEffectOnLastHintRoom();
  EXPECT_TRUE(IsEffectShown());
  // Moving the picture ends the remembered hint, and a new one can be asked for.
  app.Drag({500, 900}, {700, 1000}, 0.4f);
  EXPECT_EQ(Hint().GetCanHintState(), CanHint);
  Ask(1);
  Wait(1);
  // Painting the hinted room has the same result as moving the picture.
  Touch(*Controller().GetCurrentPaintTextureData()->GetRoom(hinted.back()));
  EXPECT_EQ(Hint().GetCanHintState(), CanHint);
}

// The player has paid for the hint and touches the picture while it is still moving.
TEST_F(PaintHintTest, ShowsItsAreaEvenIfThePlayerDragsThePicture)
{
  const Room& other = *Controller().GetRemainRoomsInGroup(2).front();
  const GridCoreData& grid = *Controller().GetCurrentPaintTextureData()->gridData;
  // Zooms in closely on a room of colour 2, so that the hinted room of colour 1 starts outside the
  // screen.
  Controller().GetSide<PaintDragCtrl>()->TweenFocusWithScale(
      Controller().GridPosToLocalPos(grid.GetGX(other.centerGrid), grid.GetGY(other.centerGrid)), 15,
      nullptr);
  Wait(0.5f);
  Ask(1);
  // No frame has passed since Ask, so the room must be chosen and reported at once, before the
  // view moves.
  const Room& room = *Controller().GetCurrentPaintTextureData()->GetRoom(hinted.back());
  ASSERT_FALSE(IsOnScreen(room));
  app.Drag({500, 900}, {560, 900}, 0.1f);
  EXPECT_TRUE(IsOnScreen(room));
  EXPECT_TRUE(IsEffectShown());
}

TEST_F(PaintHintTest, DoesNothingForAFinishedColour)
{
  // Paints the colour without the flying effect, so it is finished when the next line asks.
  Controller().PaintRoomGroup(1, false, {});
  EXPECT_FALSE(Hint().CanHint(1));
  Ask(1);
  Wait(1);
  // The callback isn't called with a failure. It isn't called at all.
  EXPECT_TRUE(hinted.empty() && success.empty());
  EXPECT_EQ(Hint().GetUseHintCount(), 0);
}

TEST(HintScreenshots, SavePicturesOfThePetForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  for (const Vec2Int size : {Vec2Int{1080, 1920}, {1536, 2048}}) {
    PaintScreen screen({.drawing = Drawing::Headless, .size = size});
    // Empties the opener before filling it, because the loop comes here again for the second size.
    ScreenOpeners::CreateCurrentPet = {};
    ScreenOpeners::CreateCurrentPet.Fill([](SceneObject& parent, PetResType) -> IPetFigure* {
      SceneObject* const pet = Templates::Make("ui/pets/Mochi_scene", parent);
      return pet ? pet->Get<IPetFigure>() : nullptr;
    });
    screen.OpenBuiltin("cottage");
    PictureSheet sheet(6, 360);
    const auto& rooms = screen.Controller().GetCurrentPaintTextureData()->rooms;
    // Takes a sample spread over the picture. With 60 rooms the step is 5, and 12 rooms are
    // visited.
    for (std::size_t i = 0; i < rooms.size(); i += rooms.size() / 12) {
      if (rooms[i]->groupID == -1)
        continue;
      screen.Palette().SelectItemByGroupId(rooms[i]->groupID, true);
      // The callback uses the loop's i by reference, so the waits below must let it run before i
      // changes.
      screen.Controller().FocusRoom(*rooms[i], [&](bool) {
        screen.Controller().GetSide<INumberController>()->PlayHintEffect(rooms[i]->roomID);
      });
      screen.Wait(0.9f);
      sheet.Add(screen.app.Screenshot());
      // Lets the effect end, so it doesn't appear in the next picture.
      screen.Wait(3);
    }
    EXPECT_TRUE(sheet.Save(std::string(GetSheetFolder()) + "/hint-pet-" + std::to_string(size.x) + ".png"));
  }
}
