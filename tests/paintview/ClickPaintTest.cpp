/*
 * Tests free painting, in which a touch paints any room regardless of the chosen colour. Painted
 * rooms collect energy, 150 of them open free painting for 50 touches, and the palette then makes
 * way for a panel. The fixture puts a record of its own in place of the one from the event, and
 * the tests set its fields before they open a picture to start in the middle of that cycle.
 * Afterwards they touch rooms and compare the record, the texts and the places of both bars.
 */
#include "data/DataHelper.h"
#include "engine/kit/FilmStrip.h"
#include "engine/widgets/Text.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Finish.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paint/ClickPaintRecord.h"
#include "paint/PaintSetting.h"
#include "paintview/ClickPaintLogic.h"
#include "paintview/ClickPaintViews.h"
#include "paintview/PaintTool_QuickPainter.h"
#include "tests/paintview/PaintScreen.h"

using namespace vessa;

namespace {

// The collected energy and the remaining touches of free painting. In the game, an event stores this record.
std::shared_ptr<ClickPaintRecord> eventRecord;

struct FreePainting : testing::Test {
  // The default value is needed because the test framework creates fixtures without arguments.
  explicit FreePainting(const RunOptions& options = {}) : screen(options)
  {
    eventRecord = std::make_shared<ClickPaintRecord>();
    // The function reads the global variable at each call, so it returns whatever record a test
    // has put there by then.
    ScreenOpeners::GetClickPaintRecord.Replace([](const std::string&) { return eventRecord; });
    // Creates the logic before any picture is open, since one test raises an event for it earlier
    // than that.
    ClickPaintLogic::Instance();
  }
  void Open(int rooms, int colours = 1)
  {
    // Sets the same values as the game does when it opens a picture.
    PaintSetting::Get().record = ScreenOpeners::GetClickPaintRecord("test");
    PaintSetting::Get().CanUseClickPaintFunc = PaintSetting::Get().record != nullptr;
    screen.Open({.rooms = rooms, .colours = colours, .width = 1024, .height = 1024});
    screen.Wait(1);
  }
  std::string GetText(const char* name) { return screen.app.Find(name)->Get<Text>()->GetText(); }
  // Reads the record that the open picture uses, which still exists after a test has cleared
  // eventRecord.
  const ClickPaintRecord& Record() const { return *PaintSetting::Get().record; }
  // This is the live list. It shrinks with each painted room, so its first entry is always a room
  // still to be painted.
  const std::vector<RuntimeRoomPtr>& Remaining()
  {
    return screen.Controller().GetCurrentRuntimeData()->GetRemainRooms();
  }
  // At least this many rooms must remain, or the list runs empty.
  void TouchRemaining(int count)
  {
    for (int i = 0; i < count; ++i) {
      screen.Touch(*screen.Controller().GetCurrentPaintTextureData()->GetRoom(Remaining()[0]->roomID));
      screen.Wait(0.05f);
    }
  }
  // Checks that either the palette or the panel for free painting is on the screen, never both and never
  // none, and that the button that resets the zoom stands above it.
  void CheckPlaces(bool isPanel)
  {
    // Gives both bars time to slide to their places.
    screen.Wait(1.2f);
    const Rect palette = PlaceOnScreen(*screen.app.Find("bottomPanel/blockPanel")),
               panel = PlaceOnScreen(*screen.app.Find("bottomPanel/clickPaintPanel"));
    // The bars lie side by side, one screen width of 1080 apart. The palette leaves to the left
    // while the panel comes in from the right.
    EXPECT_NEAR(palette.x, isPanel ? -1080 : 0, 1);
    EXPECT_NEAR(panel.x, isPanel ? 0 : 1080, 1);
    const Rect bars = PlaceOnScreen(*screen.app.Find("bottomPanel"));
    EXPECT_GT(PlaceOnScreen(*screen.app.Find("bottomPanel/reset")).y, bars.y + bars.height);
  }

  PaintScreen screen;
};

}  // namespace

TEST_F(FreePainting, StartsAfter150AreasAndLastsForFifty)
{
  Open(220, 2);
  CheckPlaces(false);
  screen.Palette().SelectItemByGroupId(1, true);
  const auto rooms = screen.Controller().GetRemainRoomsInGroup(1);
  // Three touches bring the energy from 146 to 149, one short of the start.
  eventRecord->CollectEnergyCount = 149 - 3;
  for (int i = 0; i < 3; ++i) {
    screen.Touch(*rooms[i]);
    screen.Wait(0.3f);
  }
  EXPECT_EQ(Record().CollectEnergyCount, 149);
  EXPECT_FALSE(Record().ClickPaintIsOpen);
  screen.Touch(*rooms[3]);
  EXPECT_TRUE(Record().ClickPaintIsOpen) << "at the 150th, at once";
  EXPECT_EQ(Record().RemainClickPaintCount, 50);
  EXPECT_EQ(Record().CollectEnergyCount, 0);
  EXPECT_EQ(GetText("txt_remainCount"), "50");
  EXPECT_EQ(GetText("txt_prcess"), "100.0%") << "as long as it can be used";
  CheckPlaces(true);
  EXPECT_FALSE(PaintViewHost::Instance()->IsHintShow());
  // A long press on a room must not bring back a chosen colour while the palette is hidden.
  GameResponse::Paint::onRoomLongPress.Raise({Remaining()[0]->roomID, 2, false});
  EXPECT_FALSE(screen.Palette().GetCurSelItem()) << "there is no colour to choose";

  const std::size_t before = Remaining().size();
  TouchRemaining(30);
  EXPECT_EQ(Remaining().size(), before - 30) << "whichever colour they have";
  EXPECT_EQ(Record().RemainClickPaintCount, 20);
  EXPECT_EQ(GetText("txt_remainCount"), "20");
  // The question stays open while the last 20 touches are used up, so free painting ends beneath
  // it.
  ASSERT_TRUE(screen.app.Tap("btn_normal_cancel"));
  screen.Wait(0.2f);
  TouchRemaining(20);
  EXPECT_FALSE(Record().ClickPaintIsOpen);
  EXPECT_EQ(GetText("txt_prcess"), "0.0%");
  EXPECT_FALSE(screen.app.Find("obj_cancel")->IsActive()) << "the question goes with its brush";
  CheckPlaces(false);
  EXPECT_TRUE(screen.Palette().GetCurSelItem());
}

TEST_F(FreePainting, ShowsNoGuideToTheHiddenHintButton)
{
  eventRecord->ClickPaintIsOpen = true;
  eventRecord->RemainClickPaintCount = 30;
  // The player owns a hint, so the guide has something to point to.
  DataHelper::AddPropCount(1, PropType::Hint, PropChangedReason::Use);
  Open(40, 2);
  TouchRemaining(1);
  screen.Wait(4);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_Guide_Hint"));
  // The same touch and wait must show the guide once the palette is back. This proves that free
  // painting was what held it back before.
  ClickPaintLogic::Instance()->CancelClickPaint();
  screen.Wait(2);
  TouchRemaining(1);
  screen.Wait(4);
  EXPECT_TRUE(UIManager::Instance()->IsWindowShown("Panel_Guide_Hint"));
}

// The last free touch finishes a colour at the end of the palette. Afterwards, the palette must scroll back
// to the chosen colour.
TEST_F(FreePainting, PaletteShowsTheChosenColourAfterwards)
{
  eventRecord->ClickPaintIsOpen = true;
  eventRecord->RemainClickPaintCount = 1;
  Open(40, 20);
  const RoomGroup& last = *screen.Controller().GetCurrentPaintTextureData()->roomGroups.back();
  for (std::size_t i = 1; i < last.rooms.size(); ++i) {
    // Each touch takes one from the count. Setting it to 2 leaves 1, so free painting stays open
    // until the touch after the loop, which uses the last one and finishes the colour as well.
    eventRecord->RemainClickPaintCount = 2;
    screen.Touch(*last.rooms[i]);
    screen.Wait(0.1f);
  }
  screen.Touch(*last.rooms[0]);
  EXPECT_FALSE(Record().ClickPaintIsOpen);
  screen.Wait(4);
  const BlockItem* const chosen = screen.Palette().GetCurSelItem();
  ASSERT_TRUE(chosen);
  EXPECT_TRUE(screen.Palette().IsItemFullVisible(*chosen));
}

TEST_F(FreePainting, CanBeStoppedEarlyAfterAConfirmation)
{
  eventRecord->ClickPaintIsOpen = true;
  eventRecord->RemainClickPaintCount = 30;
  Open(40, 2);
  CheckPlaces(true);
  // Asks twice: the first question is declined and must change nothing, the second is accepted.
  ASSERT_TRUE(screen.app.Tap("btn_normal_cancel"));
  screen.Wait(0.2f);
  EXPECT_FALSE(screen.app.Find("PaintSlider")) << "its brush would stick out above the question";
  ASSERT_TRUE(screen.app.Tap("btn_cancel_cancel"));
  EXPECT_TRUE(Record().ClickPaintIsOpen);
  screen.Wait(0.2f);
  EXPECT_TRUE(screen.app.Find("PaintSlider"));
  ASSERT_TRUE(screen.app.Tap("btn_normal_cancel"));
  screen.Wait(0.2f);
  ASSERT_TRUE(screen.app.Tap("btn_cancel_ok"));
  EXPECT_FALSE(Record().ClickPaintIsOpen) << "at once";
  CheckPlaces(false);
  // Only the accepted question counts.
  EXPECT_EQ(PaintSetting::Get().currentGameCancelClickPaintCount, 1);
}

// Rooms painted by the bucket bring energy, but free painting starts only after the bucket has ended.
TEST_F(FreePainting, WaitsUntilTheBucketToolHasFinished)
{
  // The bucket paints 15 rooms, so the energy passes 150 at the tenth. The five rooms beyond it
  // are not kept for the next time, as the energy is 0 afterwards.
  eventRecord->CollectEnergyCount = 140;
  Open(80, 2);
  screen.Palette().SelectItemByGroupId(1, true);
  screen.Wait(1);
  PaintTool_QuickPainter& bucket = *PaintTool_QuickPainter::Instance();
  const std::size_t before = Remaining().size();
  bucket.StartPaint(
      screen.Palette(), *screen.app.Find("bottomPanel"), [](float) {}, [] {});
  // The condition runs again and again while the bucket works, so it also checks that free
  // painting never opens during that time.
  ASSERT_TRUE(screen.app.StepUntil([&] {
    EXPECT_FALSE(bucket.OnAnimation() && Record().ClickPaintIsOpen);
    return !bucket.OnAnimation();
  }));
  EXPECT_EQ(Remaining().size(), before - 15);
  EXPECT_TRUE(Record().ClickPaintIsOpen);
  EXPECT_EQ(Record().RemainClickPaintCount, 50);
  EXPECT_EQ(Record().CollectEnergyCount, 0);
  CheckPlaces(true);
  // Of the 80 rooms, 65 are left after the bucket, enough for all 50 touches.
  TouchRemaining(50);
  CheckPlaces(false);
}

TEST_F(FreePainting, ResetsWhenThePictureIsDeleted)
{
  *eventRecord = {.RemainClickPaintCount = 30, .ClickPaintIsOpen = true, .CollectEnergyCount = 12};
  // Raised before the picture opens, so the record must already be reset when the bars are placed.
  UIBridge::onAfterDeletePicture.Raise({.picName = "test"});
  Open(40, 2);
  CheckPlaces(false);
  EXPECT_EQ(Record().CollectEnergyCount, 0);
}

// The event ends and deletes its record while the player paints. Free painting must continue until the
// picture is closed.
TEST_F(FreePainting, ContinuesInTheOpenPictureAfterItsEventEnds)
{
  eventRecord->ClickPaintIsOpen = true;
  eventRecord->RemainClickPaintCount = 30;
  Open(40, 2);
  // Drops only the fixture's pointer. The settings hold the record too and keep it alive for the
  // open picture.
  eventRecord = nullptr;
  TouchRemaining(10);
  EXPECT_EQ(Record().RemainClickPaintCount, 20);
}

TEST_F(FreePainting, BarShowsTheCollectedEnergy)
{
  Open(12);
  const auto check = [&](int energy, const std::string& text, float width) {
    eventRecord->CollectEnergyCount = energy;
    UIBridge::onClickPaintCollectEnergyChange.Raise(energy);
    EXPECT_EQ(screen.app.Find("txt_prcess")->Get<Text>()->GetText(), text);
    const SceneObject* const bar = screen.app.Find("rect_front");
    // A hidden bar counts as width 0.
    EXPECT_NEAR(bar && bar->IsActive() ? bar->GetRect().width : 0, width, 0.1f);
  };
  check(0, "0.0%", 0);
  // One of 150 is 0.67 percent, and the text cuts this off instead of rounding it. The bar would
  // be only 4 wide by its share, but it is never drawn that narrow.
  check(1, "0.6%", 54);
  check(75, "50.0%", 310);
  check(150, "100.0%", 620);
}

TEST(FreePaintingScreenshots, SavePicturesOfBarAndPanelForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  PictureSheet sheet(6, 360);
  for (const Vec2Int size : {Vec2Int{1080, 1920}, {1536, 2048}}) {
    PaintScreen screen({.drawing = Drawing::Headless, .size = size});
    eventRecord = std::make_shared<ClickPaintRecord>();
    eventRecord->CollectEnergyCount = 80;
    // This test doesn't use the fixture, so it has to set the record itself before the picture
    // opens.
    PaintSetting::Get().record = eventRecord;
    PaintSetting::Get().CanUseClickPaintFunc = true;
    screen.OpenBuiltin("cottage");
    screen.Wait(1);
    sheet.Add(screen.app.Screenshot());
    eventRecord->ClickPaintIsOpen = true;
    eventRecord->RemainClickPaintCount = 50;
    // Changing the record doesn't tell the views anything, so both events are raised by hand.
    UIBridge::onPaintSettingChange_ClickPaint.Raise();
    UIBridge::onClickPaintRemainCountChange.Raise(50);
    screen.Wait(1.5f);
    sheet.Add(screen.app.Screenshot());
    screen.app.Tap("btn_normal_cancel");
    screen.Wait(0.5f);
    sheet.Add(screen.app.Screenshot());
  }
  EXPECT_TRUE(sheet.Save(std::string(GetSheetFolder()) + "/click-paint.png"));
}
