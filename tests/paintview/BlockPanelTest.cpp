/*
 * Tests the order, the selection and the movement of the colours in the palette. PaletteTest opens
 * a picture and offers random actions, all drawn from one seeded generator, so that a failing run
 * can be repeated. Colours move while they fly to the end, so Rest has to come before ExpectOrder,
 * which compares positions exactly. The other tests play one fixed situation each, mostly by
 * finishing colours through the controller and then waiting for the palette to follow.
 */
#include <algorithm>
#include <random>

#include "data/UIConfigHelper.h"
#include "engine/input/Input.h"
#include "engine/kit/PlaceOnScreen.h"
#include "tests/paintview/PaintScreen.h"

using namespace vessa;

namespace {

// Uses the palette as players do, in random order and at any moment.
struct PaletteTest : PaintScreen {
  // OpenAnother uses both members, which are initialised before the body runs.
  PaletteTest(int colours, unsigned seed) : colours(colours), random(seed) { OpenAnother(); }

  // Returns a number from 0 to count - 1, so count must be above 0.
  int Pick(int count) { return int(random() % unsigned(count)); }
  void OpenAnother()
  {
    const int side = colours > 100 ? 1024 : 512;
    // The seed of the picture comes from the same generator, so reopening usually shows a
    // different picture, but the same one in each run of the test.
    Open({.rooms = colours * 2, .colours = colours, .width = side, .height = side, .seed = Pick(1000)});
  }
  void Leave()
  {
    app.SendKey("Escape");
    app.Step();
    app.StepUntil([] { return !PaintViewHost::Instance(); });  // the painting window is destroyed last
    app.Step();
  }
  void TouchASwatch() { app.Tap(Vec2{float(Pick(1080)), 130}); }
  // Finishes random colours, as the bucket tool does. Leaves the last colour, since the picture would be
  // finished otherwise.
  void FinishColours(int count)
  {
    // The list is fetched anew in each round, because finishing a colour changes it.
    while (count-- > 0 && Controller().GetCurrentRuntimeData()->GetRemainGroups().size() > 1) {
      const auto& left = Controller().GetCurrentRuntimeData()->GetRemainGroups();
      Controller().PaintRoomGroup(left[Pick(int(left.size()))]->groupID, false, {});
      // Waits 0 to 19 frames, so a colour is often finished while the one before it is still on
      // its way.
      Wait(Pick(20) / 60.0f);
    }
  }
  void DoAnything()
  {
    // Four of the eight numbers, 4 to 7, reach the default, so half of the actions are taps.
    switch (Pick(8)) {
      case 0:
        return app.Drag({float(Pick(1080)), 130}, {float(Pick(1080)), 130}, 0.1f);
      case 1:
        return FinishColours(2);
      case 2:
        return FinishColours(5);
      case 3:
        Leave();
        return OpenAnother();
      default:
        return TouchASwatch();
    }
  }

  // Waits until all finished colours have flown to the end of the palette.
  void Rest()
  {
    const auto isFlying = [&](int group) { return Palette().FindItem(group)->IsFlying(); };
    // A colour that has yet to take off also counts as not flying, so the check below must not
    // come too early.
    Wait(2);
    for (int group = 1; group <= colours; ++group)
      EXPECT_TRUE(app.StepUntil([&] { return !isFlying(group); }, 20));
    Wait(1);
  }
  void ExpectOrder()
  {
    // Relies on the indices being distinct and running from 0 to colours - 1. Otherwise a slot
    // would stay null.
    std::vector<BlockItem*> items(colours);
    for (int group = 1; group <= colours; ++group)
      items[Palette().GetItemIndex(group)] = Palette().FindItem(group);
    EXPECT_TRUE(std::ranges::is_partitioned(items, [](BlockItem* item) { return !item->IsFinish(); }));
    for (int i = 1; i < colours; ++i) {
      // GetX is the middle of an item, so half of both widths is taken off. Middles at 100 and 250
      // with widths of 120 leave a gap of 150 - 120 = 30.
      const float gap =
          items[i]->GetX() - items[i - 1]->GetX() - (items[i]->GetWidth() + items[i - 1]->GetWidth()) / 2;
      EXPECT_NEAR(gap, 30, 0.1f) << "before " << items[i]->GetGroupID();
      EXPECT_EQ(items[i]->GetObject().GetPosition().y, 0);
    }
    const BlockItem* const selected = Palette().GetCurSelItem();
    // The palette and the controller each keep the selection and must agree, also on having none,
    // which the controller reports as -1.
    EXPECT_EQ(selected ? selected->GetGroupID() : -1, Controller().GetCurrentSelectedGroupID());
    EXPECT_FALSE(selected && selected->IsFinish());
  }

  int colours;
  std::mt19937 random;
};

}  // namespace

TEST(Palette, KeepsFinishedColoursLastDuringRandomActions)
{
  for (const int colours : {1, 6, 40, 300}) {
    // The largest palette runs with one seed only and the others with three, which makes ten runs.
    for (unsigned seed = 1; seed <= (colours > 100 ? 1 : 3); ++seed) {
      SCOPED_TRACE(std::to_string(colours) + " colours, seed " + std::to_string(seed));
      PaletteTest palette(colours, seed);
      // Stops at the first failure, since a palette that is out of order would fail in each later
      // round as well.
      for (int round = 0; round < 8 && !testing::Test::HasFailure(); ++round) {
        for (int i = 0; i < 5; ++i) {
          palette.DoAnything();
          palette.Wait(palette.Pick(40) / 60.0f);
        }
        palette.Rest();
        palette.ExpectOrder();
      }
    }
  }
}

TEST(Palette, KeepsTheChosenColourWhenAnotherIsFinished)
{
  PaletteTest palette(6, 1);
  palette.Palette().SelectItemByGroupId(2, true);
  palette.Wait(0.7f);
  palette.Controller().PaintRoomGroup(2, false, {});
  palette.Wait(0.3f);
  // The tap comes while the palette is still busy with the finished colour 2. The automatic step
  // to the next colour must not replace the player's choice afterwards.
  palette.app.Tap(PaintScreen::MiddleOf(palette.Palette().FindItem(4)->GetObject()));
  EXPECT_EQ(palette.Controller().GetCurrentSelectedGroupID(), 4);
  palette.Wait(3);
  EXPECT_EQ(palette.Controller().GetCurrentSelectedGroupID(), 4);
  palette.Controller().PaintRoomGroup(4, false, {});
  palette.Wait(3);
  // Without a tap, the choice moves on from 4 to the next unfinished colour.
  EXPECT_EQ(palette.Controller().GetCurrentSelectedGroupID(), 5);
}

// If the player touches the picture without a chosen colour, the colours in the palette bounce. A touch on a
// bouncing colour must choose it.
TEST(Palette, LetsThePlayerChooseABouncingColour)
{
  PaletteTest palette(6, 1);
  const BlockItem& item = *palette.Palette().FindItem(3);
  // Selecting a colour ends the reminder to choose one, which makes the colours bounce without a touch.
  palette.Palette().SelectItemByGroupId(2, true);
  palette.Controller().HideHighlightRoomGroup();
  palette.Touch(*palette.Controller().GetRemainRoomsInGroup(1)[0]);
  // A scale below 0.9 proves that the bounce is under way when the tap comes.
  ASSERT_TRUE(palette.app.StepUntil([&] { return item.GetObject().GetScale().x < 0.9f; }));
  palette.app.Tap(PaintScreen::MiddleOf(item.GetObject()));
  EXPECT_EQ(palette.Controller().GetCurrentSelectedGroupID(), 3);
  palette.Wait(2);
  for (int group = 1; group <= 6; ++group)
    EXPECT_EQ(palette.Palette().FindItem(group)->GetObject().GetScale().x, 1) << group;
  palette.ExpectOrder();
}

// A finished colour flies above the palette and must not block touches on the picture there.
TEST(Palette, FlyingColoursDontBlockTouches)
{
  PaletteTest palette(6, 1);
  const BlockItem& item = *palette.Palette().FindItem(1);
  palette.Controller().PaintRoomGroup(1, false, {});
  ASSERT_TRUE(palette.app.StepUntil([&] { return item.GetObject().GetPosition().y > 100; }));
  const Rect place = PlaceOnScreen(item.GetObject());
  // This point lies just below the upper edge of the flying colour, and nothing may be found
  // there.
  EXPECT_FALSE(Input::FindTouched({place.Center().x, place.y + place.height - 10}));
}

TEST(Palette, SelectsNoNextColourIfAutoSwitchIsOff)
{
  PaletteTest palette(6, 1);
  UIConfigHelper::SetAutoSwitchStatus(false);
  palette.Palette().SelectItemByGroupId(2, true);
  palette.Wait(0.7f);
  palette.Controller().PaintRoomGroup(2, false, {});
  palette.Wait(2);
  EXPECT_EQ(palette.Palette().GetCurSelItem(), nullptr);
  palette.ExpectOrder();
}

TEST(Palette, ShowsFinishedColoursLastAfterReopening)
{
  PaletteTest palette(6, 1);
  // Both openings use the same values, so the second one shows the progress made in the first.
  const auto open = [&] { palette.Open({.rooms = 12, .colours = 6, .width = 512, .height = 512}); };
  palette.Leave();
  open();
  palette.Controller().PaintRoomGroup(5, false, {});
  palette.Controller().PaintRoomGroup(2, false, {});
  palette.Leave();
  open();
  std::vector<int> order(6);
  for (int group = 1; group <= 6; ++group)
    order[palette.Palette().GetItemIndex(group)] = group;
  // Colour 5 was finished before colour 2, but after reopening the finished colours stand in the
  // order of their numbers.
  EXPECT_EQ(order, (std::vector{1, 3, 4, 6, 2, 5}));
  palette.ExpectOrder();
  // no unfinished colour is left from index 4 on, so the last unfinished one is chosen
  palette.Palette().SelectNextItem(4);
  EXPECT_EQ(palette.Palette().GetCurSelItem()->GetGroupID(), 6);
}

TEST(Palette, ProgressRingStaysAt97PercentUntilNearlyDone)
{
  PaletteTest palette(6, 1);
  BlockItem& item = *palette.Palette().FindItem(1);
  const Image& ring = *item.GetObject().Find("img_progress")->Get<Image>();
  // With 1000 rooms, each room is 0.1 percent. At 997 the ring still shows 0.97, and at 998 it
  // jumps to the true share.
  for (const auto& [painted, shown] : {std::pair{969, 0.969f}, {970, 0.97f}, {997, 0.97f}, {998, 0.998f}}) {
    const auto group = std::make_shared<RuntimeRoomGroup>();
    // Only the sizes of the lists are set here, and painted and remaining rooms must add up to all
    // rooms.
    group->allRooms.resize(1000);
    group->paintedRooms.resize(painted);
    group->remainRooms.resize(1000 - painted);
    item.Refresh(group);
    EXPECT_FLOAT_EQ(ring.GetFill(), shown) << painted;
  }
}
