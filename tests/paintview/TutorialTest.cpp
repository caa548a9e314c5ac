#include <gtest/gtest.h>

#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "engine/base/Random.h"
#include "framework/events/Painting.h"
#include "paintview/PaintDragCtrl.h"
#include "paintview/Panel_NewUserGuide.h"
#include "tests/paintview/PaintScreen.h"

using namespace vessa;

namespace {

struct TutorialTest : testing::Test, PaintScreen {
  void Start(int rooms = 40)
  {
    Open({.rooms = rooms, .colours = 5, .width = 1024, .height = 1024});
    Wait(1);
    Panel_NewUserGuide::ShowView("test");
    Wait(0.5f);
  }
  void ChooseColour()
  {
    app.Tap(MiddleOf(PaintViewHost::Instance()->GetUnFinishBlockItem(2)->GetObject()));
    Wait(2);
  }
  void FinishAndOpenAgain()
  {
    for (int group = 1; group <= 5; ++group)
      Controller().PaintRoomGroup(group, false, {});
    EXPECT_TRUE(app.StepUntil([] { return !UIManager::Instance()->IsWindowShown<Panel_PaintView>(); }));
    Controller().ResetPaint();
    DataHelper::DeletePicSaveData("test", true);
    Open({.rooms = 40, .colours = 5, .width = 1024, .height = 1024});
  }
  bool Shows(const std::string& step)
  {
    const SceneObject* const object = app.Find("Panel_NewUserGuide/" + step);
    return object && object->IsActiveInTree();
  }
  Vec2 WhereTheHandTouches(const std::string& step)
  {
    return MiddleOf(*app.Find("Panel_NewUserGuide/" + step + "/hand"));
  }
  // Checks that everything the tutorial has disabled on the painting screen works again.
  void ExpectEverythingAsBefore()
  {
    EXPECT_FALSE(GlobalData::OfThisRun().IsInPaintGuide);
    UIBridge::onClickColorBlock.Raise({.groupId = 1});
    const auto remaining = [&] { return int(Controller().GetRemainRoomsInGroup(1).size()); };
    const int before = remaining();
    Controller().GetSide<IPaintDragCtrl>()->TweenResetView();
    Wait(1);
    Touch(*Controller().GetRemainRoomsInGroup(1).back());
    EXPECT_EQ(remaining(), before - 1);
    const Vec3 place = Controller().GetObject().GetToWorld().origin;
    app.SendWheel({540, 960}, {0, 3});
    Wait(0.5f);
    app.Drag({540, 960}, {400, 900});
    EXPECT_NE(Controller().GetObject().GetToWorld().origin, place);
    EXPECT_NE(app.Find("hintTool/lb_count")->Get<Text>()->GetText(), "Free");
  }
};

}  // namespace

TEST_F(TutorialTest, CanBeCompletedWithAMouseAlone)
{
  Start();
  EXPECT_TRUE(Shows("guide1"));
  const int rooms = int(Controller().GetCurrentRuntimeData()->GetFinishedRooms().size());
  app.Tap({540, 1200});
  Wait(1);
  EXPECT_TRUE(Shows("guide1")) << "only the palette can be touched";
  for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
    app.SendTouch(0, phase, WhereTheHandTouches("guide1"), TouchKind::Mouse);
  Wait(2);
  ASSERT_TRUE(Shows("guide2"));
  app.Tap({100, 1500});
  Wait(1);
  EXPECT_TRUE(Shows("guide2")) << "only the spot can be touched";
  for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
    app.SendTouch(0, phase, WhereTheHandTouches("guide2"), TouchKind::Mouse);
  Wait(0.1f);
  EXPECT_EQ(int(Controller().GetCurrentRuntimeData()->GetFinishedRooms().size()), rooms + 1);
  Wait(2);
  ASSERT_TRUE(Shows("guide3"));
  EXPECT_EQ(app.Find("guide3")->GetAllBelow<Text>()[0]->GetText(),
            "Turn the mouse wheel, or scroll with two fingers, to see the whole picture");
  EXPECT_TRUE(Shows("guide3/hand/wheel"));
  EXPECT_FALSE(Shows("guide3/hand/pinch"));
  for (int i = 0; i < 5; ++i) {
    app.SendWheel({540, 960}, {0, 1});
    Wait(0.3f);
  }
  ASSERT_TRUE(app.StepUntil([&] { return Shows("guide4"); }));
  Wait(1);
  app.Tap({540, 960});
  Wait(1);
  EXPECT_TRUE(Shows("guide4")) << "only the hint can be touched";
  const int hints = DataHelper::GetPropCount(PropType::Hint);
  app.Tap(WhereTheHandTouches("guide4"));
  Wait(1);
  EXPECT_FALSE(app.Find("Panel_NewUserGuide"));
  EXPECT_EQ(Controller().GetSide<IPaintHint>()->GetUseHintCount(), 1);
  EXPECT_EQ(DataHelper::GetPropCount(PropType::Hint), hints) << "it was free";
}

TEST_F(TutorialTest, ContinuesOnlyAfterAPinchHasEnded)
{
  Start();
  ChooseColour();
  app.Tap(MiddleOf(*app.Find("circleBorder")));
  Wait(2);
  const auto pinch = [&](TouchPhase phase, float distance) {
    app.SendTouch(1, phase, {540 - distance, 960});
    app.SendTouch(2, phase, {540 + distance, 960});
    app.Step();
  };
  pinch(TouchPhase::Began, 400);
  for (float distance = 400; distance > 100; distance -= 5)
    pinch(TouchPhase::Moved, distance);
  EXPECT_TRUE(Shows("guide3"));
  pinch(TouchPhase::Ended, 100);
  EXPECT_TRUE(app.StepUntil([&] { return Shows("guide4"); }));
}

// The tutorial's zoom step must end after any zoom by wheel or pinch, at any speed and frame rate.
TEST_F(TutorialTest, ZoomStepEndsAfterAnyWheelTurnOrPinch)
{
  const Vec2 middle{540, 960}, bar{540, 1850};
  const auto turn = [this](Vec2 place, float notches, int events) {
    for (int i = 0; i < events; ++i) {
      app.SendWheel(place, {0, notches});
      Wait(0.1f);
    }
  };
  const auto pinch = [this, middle](float from, float to, int events) {
    const auto send = [&](TouchPhase phase, float distance) {
      app.SendTouch(1, phase, middle - Vec2(distance, 0));
      app.SendTouch(2, phase, middle + Vec2(distance, 0));
    };
    send(TouchPhase::Began, from);
    app.Step(0.1f);
    for (int i = 1; i <= events; ++i) {
      send(TouchPhase::Moved, Lerp(from, to, float(i) / float(events)));
      if (events > 1)
        app.Step();
    }
    send(TouchPhase::Ended, to);
    app.Step(0.1f);
  };
  const struct {
    const char* name;
    std::function<void()> play;
  } rows[] = {{"one notch after the other", [&] { turn(middle, -1, 8); }},
              {"small steps", [&] { turn(middle, -0.1f, 80); }},
              {"4 at once", [&] { turn(middle, -4, 1); }},
              {"5 at once", [&] { turn(middle, -5, 1); }},
              {"8 at once", [&] { turn(middle, -8, 1); }},
              {"25 at once, the other way", [&] { turn(middle, 25, 1); }},
              {"over a bar", [&] { turn(bar, -1, 1); }},
              {"in a slow frame",
               [&] {
                 app.SendWheel(middle, {0, -4});
                 app.Step(0.5f);
               }},
              {"a pinch", [&] { pinch(400, 60, 50); }},
              {"a fast pinch", [&] { pinch(400, 60, 1); }}};
  for (const auto& row : rows) {
    SCOPED_TRACE(row.name);
    Start();
    ChooseColour();
    const PaintDragCtrl& drag = *Controller().GetSide<PaintDragCtrl>();
    app.Tap(MiddleOf(*app.Find("circleBorder")));
    Wait(1.5f);
    ASSERT_TRUE(Shows("guide3"));
    row.play();
    EXPECT_TRUE(app.StepUntil([&] { return Shows("guide4"); }, 3));
    Wait(1);
    const float scale = drag.GetScale();
    const Vec3 place = drag.GetObject().GetLocalPosition();
    Controller().GetSide<IPaintDragCtrl>()->TweenResetView();
    Wait(1);
    EXPECT_NEAR(drag.GetScale(), scale, 0.01f) << "the whole picture is seen";
    EXPECT_LT((drag.GetObject().GetLocalPosition() - place).Length(), 0.01f);
    UIManager::Instance()->DestroyWindow("Panel_NewUserGuide");
    Controller().ResetPaint();
    DataHelper::DeletePicSaveData("test", true);
    UIManager::Instance()->HideWindow("Panel_PaintView", false);
  }
}

TEST_F(TutorialTest, ClickEndsTheZoomStepAfterSomeSeconds)
{
  const auto click = [&](Vec2 place) {
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
      app.SendTouch(0, phase, place, TouchKind::Mouse);
    Wait(1);
  };
  Start();
  const Vec3 whole = Controller().GetObject().GetLocalPosition();
  ChooseColour();
  click(MiddleOf(*app.Find("circleBorder")));
  ASSERT_TRUE(app.StepUntil([&] { return Shows("guide3"); }, 3));
  const auto isWhole = [&] { return (Controller().GetObject().GetLocalPosition() - whole).Length() < 0.01f; };
  Wait(4);
  click({540, 960});
  EXPECT_TRUE(Shows("guide3")) << "there was hardly time to read";
  EXPECT_FALSE(isWhole());
  Wait(1);
  click({540, 960});
  EXPECT_TRUE(Shows("guide4"));
  EXPECT_TRUE(isWhole());
}

// Steps of the tutorial that the player has already done must be skipped: choosing a colour and zooming out.
TEST_F(TutorialTest, SkipsStepsThatAreAlreadyDone)
{
  Open({.rooms = 40, .colours = 5, .width = 1024, .height = 1024});
  Wait(1);
  app.Tap(MiddleOf(PaintViewHost::Instance()->GetUnFinishBlockItem(0)->GetObject()));
  Panel_NewUserGuide::ShowView("test");
  ASSERT_TRUE(app.StepUntil([&] { return Shows("guide2"); }, 3));
  Wait(2);
  PaintDragCtrl& drag = *Controller().GetSide<PaintDragCtrl>();
  app.Tap(MiddleOf(*app.Find("circleBorder")));
  drag.GetObject().SetScale(PaintSetting::Get().paintScale_Min);
  EXPECT_TRUE(app.StepUntil([&] { return Shows("guide4"); }, 3));
}

TEST_F(TutorialTest, CanBeCompletedIfTheFirstColourHasOnlyOneArea)
{
  Start(5);
  ChooseColour();
  app.Tap(MiddleOf(*app.Find("circleBorder")));
  Wait(1);
  app.SendWheel({540, 960}, {0, -3});
  ASSERT_TRUE(app.StepUntil([&] { return Shows("guide4"); }));
  Wait(1);
  app.Tap(MiddleOf(*app.Find("hintTool")));
  Wait(1);
  EXPECT_FALSE(app.Find("Panel_NewUserGuide"));
  EXPECT_EQ(Controller().GetSide<IPaintHint>()->GetUseHintCount(), 1);
}

// The notice that the picture is damaged opens after the tutorial has begun.
TEST_F(TutorialTest, ContinuesAfterANoticeAboutADamagedPicture)
{
  ImageData damaged =
      *ImageDataParser::ToImageData(pictures::MakeTestPicture({.colours = 3}, {.paint = "png"}).file);
  damaged.imageOriginalColorBytes = "no image";
  ASSERT_TRUE(OpenPicture(app, ImageDataParser::ToImageDataBytes(damaged)));
  UIManager::Instance()->ShowWindow<Panel_PaintView>();
  Panel_NewUserGuide::ShowView("test");
  Wait(1.5f);
  ASSERT_TRUE(UIManager::Instance()->IsWindowShown("Panel_BlackPictureTipView"));
  app.Tap(MiddleOf(*app.Find("Panel_BlackPictureTipView/btn_ok")));
  Wait(1);
  ChooseColour();
  EXPECT_TRUE(Shows("guide2"));
}

TEST_F(TutorialTest, SkipsThePaintingStepIfTheColourIsFinished)
{
  Start();
  app.Tap(MiddleOf(PaintViewHost::Instance()->GetUnFinishBlockItem(2)->GetObject()));
  Controller().PaintRoomGroup(Controller().GetCurrentSelectedGroupID(), false, {});
  EXPECT_TRUE(app.StepUntil([&] { return Shows("guide3"); }));
}

TEST_F(TutorialTest, LeavesThePaintingScreenUsableWhenInterrupted)
{
  for (int i = 0; i < 16; ++i) {
    SCOPED_TRACE(i);
    Start();
    if (i >= 4)
      ChooseColour();
    if (i >= 8) {
      app.Tap(MiddleOf(*app.Find("circleBorder")));
      Wait(1.5f);
    }
    if (i >= 12) {
      app.SendWheel({540, 960}, {0, -3});
      Wait(1);
    }
    for (int frame = Random::Range(0, 60); frame > 0; --frame)
      app.Step();
    if (i % 4 == 0)
      UIManager::Instance()->DestroyWindow("Panel_NewUserGuide");
    else if (i % 4 == 1)
      UIManager::Instance()->HideWindow("Panel_NewUserGuide", false);
    else if (i % 4 == 2)
      app.SendKey("Escape");
    else
      FinishAndOpenAgain();
    Wait(1);
    ExpectEverythingAsBefore();
    Controller().ResetPaint();
    DataHelper::DeletePicSaveData("test", true);
    UIManager::Instance()->HideWindow("Panel_PaintView", false);
  }
}
