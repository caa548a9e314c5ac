/*
 * Runs an app with one picture scene and lets tests select colours and touch rooms as a player
 * would. The constructor registers the modules and Taps, makes the scene from a text template and
 * subscribes to three paint events. Select and Touch raise the events of the interface, and the
 * answers are added to one list of texts in the order in which they arrive. A picture must be open
 * before a room can be touched.
 */
#pragma once

#include <gtest/gtest.h>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "framework/events/Paint.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "tests/paint/OpenPicture.h"

using namespace vessa;

// Replaces the recognition of gestures. Tests raise onPressUp themselves to touch a room.
class Taps : public Component, public IPaintDragCtrl {
public:
  void InitParams() override {}
  void DoReset() override {}
  void SetStartScale(PaintSizeType, Vec2, const Rect&, const Rect&) override {}
  bool IsFocusTweening() const override { return false; }
  bool IsChangedByFocusTween() const override { return false; }
  bool IsResetTweening() const override { return false; }
  void TweenResetView() override {}
  // Calls back at once, so whatever should follow the movement runs inside this call. An empty
  // function would throw here.
  void TweenFinish(std::function<void()> onFinish) override { onFinish(); }
  void TweenFocusWithFactor(Vec3, float, std::function<void()> onFinish) override { onFinish(); }

  REFLECT_FIELDS(Taps)
};

struct PaintTest : testing::Test, Tracked {
  explicit PaintTest(Drawing drawing = Drawing::None) : app({.drawing = drawing, .pixelScale = 0.5f})
  {
    RegisterModules();
    // The template below uses Taps as a tag, so the type is registered before Make reads the text.
    Templates::Register<Taps>();
    Templates::SetText("picture", R"(<object name="scene">
      <object name="camera" tag="MainCamera"><Camera size="8.8889" clears="true" clearColor="#faf7f2"/></object>
      <object name="PictureRoot">
        <Taps/>
        <PaintController root="root" picRenderer="quad"/>
        <object name="root"><object name="quad"><MeshRenderer/></object></object>
      </object>
    </object>)");
    EXPECT_TRUE(Templates::Make("picture", Scenes::Root()));
    GameResponse::Paint::onPaintRoom.Subscribe(this, &PaintTest::OnPaintRoom);
    GameResponse::Paint::onFinishRoomGroup.Subscribe(this, &PaintTest::OnFinishRoomGroup);
    GameResponse::Paint::onFinishAllPaint.Subscribe(this, &PaintTest::OnFinishAllPaint);
  }

  PaintController& Controller() { return *PaintController::Instance(); }

  void Open(const std::string& name, const std::string& file) { ASSERT_TRUE(OpenPicture(app, file, name)); }

  void Select(int groupID) { UIBridge::onClickColorBlock.Raise({.groupId = groupID}); }

  void Touch(const Room& room)
  {
    // Passes only a screen position, so the controller has to find the room at that point by
    // itself.
    Controller().GetSide<IPaintDragCtrl>()->onPressUp.Raise(Controller().RoomToScreenPos(room));
  }

  // Paints room by room and colour by colour, at most "count" rooms.
  void PaintAll(int count = 100'000)
  {
    // A copy of the list, so painting can't change it during the loop.
    const auto groups = Controller().GetCurrentPaintTextureData()->roomGroups;
    for (const RoomGroupPtr& group : groups) {
      Select(group->groupID);
      for (const RoomPtr& room : group->rooms) {
        // With a count of 2, the value falls to 1 and 0 for two rooms, and the third room ends the
        // run.
        if (--count < 0)
          return;
        Touch(*room);
        app.Step();
      }
    }
  }

  void OnPaintRoom(const PaintRoomArgs& args)
  {
    // Touches with another result leave no entry.
    if (args.result == PaintResultType::Success)
      events.push_back("room " + std::to_string(args.roomID));
  }
  void OnFinishRoomGroup(const FinishRoomGroupArgs& args)
  {
    events.push_back("group " + std::to_string(args.groupID));
  }
  void OnFinishAllPaint() { events.push_back("all"); }

  Application app;
  std::vector<std::string> events;
};

struct PaintRendering : PaintTest {
  PaintRendering() : PaintTest(Drawing::Headless) {}
};
