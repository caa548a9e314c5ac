/*
 * Checks how touches, pinches and the mouse wheel move, zoom and paint a picture, with the camera
 * and picture created directly and no window around them. The tests queue input in the app and
 * then step it with chosen frame lengths, because the view must behave alike at different frame
 * rates. Under and ToScreen convert between the screen and the picture: a test remembers the place
 * under a finger, moves on, and checks where that place is now. DoReset brings the view back
 * between gestures in the same test.
 */
#include <gtest/gtest.h>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "engine/input/InputQueue.h"
#include "engine/kit/StepFor.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "paintview/PaintDragCtrl.h"
#include "tests/paint/OpenPicture.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

struct PaintDragCtrlTest : testing::Test, Tracked {
  PaintDragCtrlTest()
  {
    RegisterModules();
    EXPECT_TRUE(Templates::Make("scenes/PaintCamera", Scenes::Root()));
    EXPECT_TRUE(Templates::Make("scenes/PictureRoot", Scenes::Root()));
    GameResponse::Paint::onPaintRoom.Subscribe(this, &PaintDragCtrlTest::OnPaintRoom);
    // All nine rooms have the same colour, so selecting colour 1 makes each of them paintable.
    const auto file = pictures::MakeTestPicture({.rooms = 9, .colours = 1}).file;
    EXPECT_TRUE(OpenPicture(app, file));
    // There is no palette here, so the event that a click on a colour raises is sent by hand.
    UIBridge::onClickColorBlock.Raise({.groupId = 1});
  }

  PaintController& Controller() { return *PaintController::Instance(); }
  PaintDragCtrl& View() { return *Controller().GetObject().Get<PaintDragCtrl>(); }
  void OnPaintRoom() { ++painted; }

  // Returns the position in the picture that lies under this point of the screen.
  Vec2 Under(Vec2 point)
  {
    // This is the inverse of ToScreen as long as the view stands still. Once the view moves, the
    // difference between the two shows how far.
    return Vec2(View().GetObject().GetToWorld().Inverse() * Camera::Main()->ScreenToWorld(point));
  }
  Vec2 ToScreen(Vec2 place)
  {
    return Camera::Main()->WorldToScreen(View().GetObject().GetToWorld() * Vec3(place));
  }

  Application app;
  int painted = 0;
};

void ExpectNear(Vec2 a, Vec2 b, float most)
{
  EXPECT_LT((a - b).Length(), most) << a.x << " " << a.y << " against " << b.x << " " << b.y;
}

}  // namespace

TEST_F(PaintDragCtrlTest, PictureFollowsTheFingerInEveryFrame)
{
  for (float frame : {1 / 60.0f, 1 / 30.0f, 0.05f}) {
    const Vec2 start{540, 900};
    app.SendTouch(1, TouchPhase::Began, start);
    app.Step(frame);
    // The place is taken once, at the start. Errors that add up over the frames therefore show up
    // in the later comparisons.
    const Vec2 place = Under(start);
    for (int i = 1; i <= 12; ++i) {
      const Vec2 finger = start + Vec2{i * 17.3f, i * 7.9f};
      app.SendTouch(1, TouchPhase::Moved, finger);
      app.Step(frame);
      ExpectNear(ToScreen(place), finger, 1);
    }
    app.Step(1);  // the finger rests before it is lifted, so the picture doesn't keep moving
    // This is where the last move ended: 12 * 17.3 = 207.6 and 12 * 7.9 = 94.8. Lifting the finger
    // adds no movement.
    app.SendTouch(1, TouchPhase::Ended, start + Vec2{207.6f, 94.8f});
    app.Step(frame);
    // The next frame length must start from the same view, not from the dragged one.
    View().DoReset();
  }
  EXPECT_EQ(painted, 0);
}

TEST_F(PaintDragCtrlTest, PinchZoomsAroundItsMiddleAndSpringsBack)
{
  const Vec2 middle{500, 1000};
  // Puts the fingers at equal distances to the left and right of the middle. The distance is half
  // the gap between them, and the middle never moves.
  const auto place = [&](float distance, TouchPhase phase) {
    app.SendTouch(1, phase, middle - Vec2{distance, 0});
    app.SendTouch(2, phase, middle + Vec2{distance, 0});
    app.Step();
  };
  place(60, TouchPhase::Began);
  const Vec2 under = Under(middle);
  // The distance grows from 60 to 360, so the gap becomes six times as wide.
  for (int i = 1; i <= 30; ++i) {
    place(60 + i * 10, TouchPhase::Moved);
    ExpectNear(ToScreen(under), middle, 1);
  }
  EXPECT_GT(View().GetScale(), 2);
  // The distance shrinks to 360 - 200 * 1.7 = 20, far less than at the start of the pinch.
  for (int i = 1; i <= 200; ++i)
    place(360 - i * 1.7f, TouchPhase::Moved);
  // While the fingers are down, the scale may go below the minimum. It returns to the minimum
  // after they are lifted.
  EXPECT_LT(View().GetScale(), PaintSetting::Get().paintScale_Min);
  place(20, TouchPhase::Ended);
  app.StepUntil([&] { return !View().IsInTweening(); });
  EXPECT_FLOAT_EQ(View().GetScale(), PaintSetting::Get().paintScale_Min);
  EXPECT_EQ(painted, 0);
}

TEST_F(PaintDragCtrlTest, PinchInASlowFrameDoesNotZoomTooFar)
{
  // Widens the gap from 200 to 440 pixels in the given number of frames and returns by how much
  // the scale grew above 1. The scale is read before the fingers are lifted.
  const auto zoom = [&](int frames, float length) {
    app.SendTouch(1, TouchPhase::Began, {400, 900});
    app.SendTouch(2, TouchPhase::Began, {600, 900});
    app.Step();
    for (int i = 1; i <= frames; ++i) {
      app.SendTouch(2, TouchPhase::Moved, {600 + 240.0f * i / frames, 900});
      app.Step(length);
    }
    const float scale = View().GetScale();
    View().DoReset();
    app.SendTouch(1, TouchPhase::Ended, {400, 900});
    app.SendTouch(2, TouchPhase::Ended, {840, 900});
    app.Step();
    return scale - 1;
  };
  const float quick = zoom(12, 1 / 60.0f);
  EXPECT_GT(quick, 0.5f);
  // One frame of 0.2 seconds lasts as long as the 12 quick frames together. If those add 0.6 to
  // the scale, the slow frame may add at most about 1.2.
  EXPECT_LE(zoom(1, 0.2f), 2.01f * quick);
}

TEST_F(PaintDragCtrlTest, WheelZoomsEquallyFarAtAnyFrameRate)
{
  const auto zoom = [&](float length) {
    app.SendWheel({540, 900}, {0, 4});
    // Steps through about 1.5 seconds whatever the frame length is: some 90 frames at 60 per
    // second, 45 at 30.
    for (float time = 0; time < 1.5f; time += length)
      app.Step(length);
    const float scale = View().GetScale();
    View().DoReset();
    return scale;
  };
  const float usual = zoom(1 / 60.0f);
  // Without this, the comparison below would also hold if the wheel did nothing.
  EXPECT_GT(usual, 1.5f);
  // The rate is a float, so 1 / rate isn't a whole-number division.
  for (const float rate : {30, 144, 240})
    EXPECT_NEAR(zoom(1 / rate), usual, 0.05f * usual) << rate;
}

// The player clicks during the animation of the mouse wheel and moves the mouse away at once. The click must
// paint the room that was under the mouse.
TEST_F(PaintDragCtrlTest, ClickWhileZoomingPaintsTheAreaUnderTheMouse)
{
  const Vec2 wheel{300, 1200};
  app.SendWheel(wheel, {0, 2});
  for (int i = 0; i < 9; ++i)
    app.Step();
  const Room& room = *Controller().GetCurrentPaintTextureData()->rooms[4];
  // The zoom is still running, so this position is true for the present frame only.
  const Vec2 point = Controller().RoomToScreenPos(room);
  // Press, release and mouse movement are all queued before the next step. The view has to handle
  // the click with the position it came with, not with the last position of the mouse.
  app.SendTouch(0, TouchPhase::Began, point, TouchKind::Mouse);
  app.SendTouch(0, TouchPhase::Ended, point, TouchKind::Mouse);
  inputqueue::Add({.kind = inputqueue::Event::Kind::MouseMove, .position = {5, 5}});
  for (int i = 0; i < 3; ++i) {
    app.Step();
    // The zoom must stop at the click, or the room would drift away from the point.
    ExpectNear(Controller().RoomToScreenPos(room), point, 1);
  }
  EXPECT_TRUE(Controller().GetCurrentRuntimeData()->IsPainted(room.roomID));
  EXPECT_EQ(Input::GetMousePosition(), Vec2(5, 5));
}

TEST_F(PaintDragCtrlTest, PictureGlidesAfterAFlickAndStops)
{
  const Vec2 start{300, 900};
  app.SendTouch(1, TouchPhase::Began, start);
  app.Step();
  // The finger covers 200 pixels in six frames and is lifted while still moving fast.
  for (int i = 1; i <= 6; ++i) {
    app.SendTouch(1, i < 6 ? TouchPhase::Moved : TouchPhase::Ended, start + Vec2{i * 200 / 6.0f, 0});
    app.Step();
  }
  // Taken after the finger was lifted, so the distance measured below comes from the gliding
  // alone.
  const Vec2 place = Under(start);
  StepFor(app, 0.5f);
  const Vec2 rest = ToScreen(place);
  // The glide must cover more than a quarter of the screen's width, which is 270 pixels.
  EXPECT_GT(rest.x - start.x, 1080 / 4.0f);
  // One more frame must change nothing, which shows that the glide is over.
  app.Step();
  ExpectNear(ToScreen(place), rest, 0.01f);
}

TEST_F(PaintDragCtrlTest, OnlyShortTapsPaint)
{
  const Room& room = *Controller().GetCurrentPaintTextureData()->rooms[4];
  const Vec2 point = Controller().RoomToScreenPos(room);
  // Presses on the room, holds for one frame of the given length, moves if asked to, and ends the
  // touch at the moved position.
  const auto press = [&](TouchPhase end, Vec2 moved, float held) {
    app.SendTouch(1, TouchPhase::Began, point);
    app.Step();
    app.Step(held);
    if (moved != Vec2()) {
      app.SendTouch(1, TouchPhase::Moved, point + moved);
      app.Step();
    }
    app.SendTouch(1, end, point + moved);
    app.Step();
    app.Step();
  };
  press(TouchPhase::Cancelled, {}, 0);
  press(TouchPhase::Ended, {}, 0.7f);        // a long press
  press(TouchPhase::Ended, {300, 0}, 0.3f);  // a drag
  EXPECT_EQ(painted, 0);
  // The drag has moved the picture, and the point was calculated before that. Without the reset it
  // might no longer lie on the room.
  View().DoReset();
  // A finger is never quite still: a shift of about 9 pixels must still count as a tap.
  press(TouchPhase::Ended, {8, 5}, 0.1f);
  EXPECT_EQ(painted, 1);
}
