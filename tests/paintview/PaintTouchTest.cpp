/*
 * Checks that the painting screen tells gestures apart and that a drag moves all parts of the
 * picture together. The first test runs a table of gestures, each on a new screen, and compares
 * the number of painted rooms, the selected colour and the picture's position with the table. The
 * others end a pinch one finger at a time and compare two screenshots taken during a drag. Touches
 * go in through the app, which has to be stepped before they have an effect.
 */
#include "framework/events/Paint.h"
#include "paintview/PaintDragCtrl.h"
#include "tests/paintview/PaintScreen.h"

using namespace vessa;

namespace {

// This is no test fixture, because the table test needs a new one for each gesture.
struct TouchTest : PaintScreen, Tracked {
  TouchTest()
  {
    Open({.rooms = 16, .colours = 4, .width = 512, .height = 512});
    Palette().SelectItemByGroupId(1, true);
    Wait(0.7f);
    GameResponse::Paint::onPaintRoom.Subscribe(this, &TouchTest::OnPaintRoom);
  }
  // Attempts with another result raise the event too but must not be counted, so the comparison is
  // added as 0 or 1.
  void OnPaintRoom(const PaintRoomArgs& args) { painted += args.result == PaintResultType::Success; }

  const Room& RoomOf(int group)
  {
    return *Controller().GetCurrentPaintTextureData()->GetRoomGroup(group)->rooms.front();
  }
  Vec3 PicturePlace() { return Controller().GetObject().GetWorldPosition(); }
  // Returns a point at this distance to the right of the room's edge.
  Vec2 Beside(const Room& room, float pixels)
  {
    Vec2 point = PlaceOf(room);
    // Goes right one pixel at a time from the room's own position until the controller no longer
    // finds this room there.
    while (Controller().CheckPaintPos(point).room == &room)
      ++point.x;
    return point + Vec2{pixels, 0};
  }
  void Send(int finger, TouchPhase phase, Vec2 point)
  {
    app.SendTouch(finger, phase, point);
    app.Step();
  }

  int painted = 0;
};

struct Gesture {
  const char* name;
  // The lambdas in the table capture nothing, so they convert to plain function pointers and the
  // table can be constexpr.
  void (*make)(TouchTest& screen);
  int painted;
  // The colour selected afterwards. Colour 1 is selected before the gesture, so another number
  // means that the gesture changed it.
  int selected;
  bool moves;
};

constexpr Gesture gestures[] = {
    {"on a room", [](TouchTest& t) { t.Touch(t.RoomOf(1)); }, 1, 1, false},
    {"five pixels beside a room", [](TouchTest& t) { t.app.Tap(t.Beside(t.RoomOf(1), 5)); }, 1, 1, false},
    {"a long press on another colour",
     [](TouchTest& t) {
       // Holding for 0.6 seconds selects the colour of the room under the finger, here 3, and
       // paints nothing.
       t.Send(1, TouchPhase::Began, t.PlaceOf(t.RoomOf(3)));
       t.Wait(0.6f);
       t.Send(1, TouchPhase::Ended, t.PlaceOf(t.RoomOf(3)));
     },
     0, 3, false},
    {"a drag",
     [](TouchTest& t) {
       t.app.Drag(t.PlaceOf(t.RoomOf(1)), {700, 1200});
     },
     0, 1, true},
    {"a drag on the palette",
     [](TouchTest& t) {
       t.app.Drag({900, 130}, {300, 150});
     },
     0, 1, false},
    {"a press that begins on a button",
     [](TouchTest& t) {
       // The touch belongs to the button on which it began. Neither the picture nor the button may
       // react when it ends on a room.
       t.Send(1, TouchPhase::Began, TouchTest::MiddleOf(*t.app.Find("back")));
       t.Send(1, TouchPhase::Moved, t.PlaceOf(t.RoomOf(1)));
       t.Send(1, TouchPhase::Ended, t.PlaceOf(t.RoomOf(1)));
     },
     0, 1, false},
    {"a touch that the phone takes away",
     [](TouchTest& t) {
       t.Send(1, TouchPhase::Began, t.PlaceOf(t.RoomOf(1)));
       t.Send(1, TouchPhase::Cancelled, t.PlaceOf(t.RoomOf(1)));
     },
     0, 1, false},
};

}  // namespace

TEST(PaintTouches, DistinguishTapsLongPressesAndDrags)
{
  for (const Gesture& gesture : gestures) {
    SCOPED_TRACE(gesture.name);
    TouchTest screen;
    const Vec3 place = screen.PicturePlace();
    gesture.make(screen);
    // Leaves time for late effects, such as a glide or a closing window, before the checks.
    screen.Wait(0.5f);
    EXPECT_EQ(screen.painted, gesture.painted);
    EXPECT_EQ(screen.Controller().GetCurrentSelectedGroupID(), gesture.selected);
    EXPECT_EQ((screen.PicturePlace() - place).Length() > 0.001f, gesture.moves);
    // Fails if the gesture that began on the back button closed the window after all.
    EXPECT_TRUE(UIManager::Instance()->IsWindowShown<Panel_PaintView>());
  }
}

TEST(PaintTouches, NeitherPaintNorMoveWhenAPinchEnds)
{
  TouchTest screen;
  const Vec2 first = screen.PlaceOf(screen.RoomOf(1));
  screen.Send(1, TouchPhase::Began, first);
  screen.Send(2, TouchPhase::Began, first + Vec2{200, 0});
  for (int i = 1; i < 20; ++i)
    screen.Send(2, TouchPhase::Moved, first + Vec2{200.0f + i * 10, 0});
  // Taken before the first finger is lifted, so a jump at the change from two fingers to one would
  // be noticed.
  const Vec3 place = screen.PicturePlace();
  // The last move ended at 200 + 19 * 10 = 390, so lifting adds no movement.
  screen.Send(2, TouchPhase::Ended, first + Vec2{390, 0});
  // The remaining finger rests on a room of the selected colour. Lifting it must not count as a
  // tap.
  for (int i = 0; i < 5; ++i)
    screen.Send(1, TouchPhase::Stationary, first);
  screen.Send(1, TouchPhase::Ended, first);
  screen.Wait(0.5f);
  EXPECT_EQ(screen.painted, 0);
  EXPECT_LT((screen.PicturePlace() - place).Length(), 0.001f);
}

TEST(PaintTouches, MoveLinesNumbersAndColoursInTheSameFrame)
{
  PaintScreen screen({.drawing = Drawing::Headless});
  screen.OpenBuiltin("cottage");
  screen.Palette().SelectItemByGroupId(4, true);
  screen.Wait(1);
  const Vec2Int start{500, 900}, way{60, 30};
  const auto drawAt = [&](TouchPhase phase, Vec2Int moved) {
    screen.app.SendTouch(1, phase, Vec2(start + moved));
    screen.app.Step();
    return screen.app.Screenshot();
  };
  drawAt(TouchPhase::Began, {});
  // The first 20 pixels get the drag going. The comparison then uses two frames in which the
  // picture already follows the finger.
  const Pixels before = drawAt(TouchPhase::Moved, {20, 0});
  const Pixels after = drawAt(TouchPhase::Moved, Vec2Int{20, 0} + way);
  int differences = 0, drawn = 0;
  for (int y = 700; y < 1300; ++y) {
    for (int x = 200; x < 800; ++x) {
      // What was at (200, 700) must now be at (260, 730). If lines, numbers or colours were one
      // frame late, they would differ here.
      const int old = before.At(x, y)[1], moved = after.At(x + way.x, y + way.y)[1];
      // Small differences of up to 8 are allowed, as edges may be drawn slightly differently.
      differences += std::abs(old - moved) > 8;
      drawn += old < 200;
    }
  }
  // An almost empty region would make the comparison below worthless.
  EXPECT_GT(drawn, 5000);
  // With 6000 drawn pixels, fewer than 60 may differ.
  EXPECT_LT(differences, drawn / 100);
}
