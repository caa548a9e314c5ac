#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "app/Modules.h"
#include "data/FileHelper.h"
#include "engine/Application.h"
#include "engine/Camera.h"
#include "engine/Files.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "framework/events/Paint.h"
#include "framework/events/UIBridge.h"
#include "paint/PaintController.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

// A stand-in for gestures: every touch is one that paints.
class Taps : public Component, public IPaintDragCtrl {
public:
  void InitParams() override {}
  void DoReset() override {}
  void SetStartScale(PaintSizeType, Vec2, const Rect&, const Rect&) override {}
  bool IsFocusTweening() const override { return false; }
  bool IsChangedByFocusTween() const override { return false; }
  bool IsResetTweening() const override { return false; }
  void TweenResetView() override {}
  void TweenFocusWithFactor(Vec3, float, std::function<void()> onFinish) override { onFinish(); }

  REFLECT_FIELDS(Taps)
};

struct PaintTest : testing::Test, Tracked {
  explicit PaintTest(Drawing drawing = Drawing::None) : app({.drawing = drawing, .pixelScale = 0.5f})
  {
    RegisterModules();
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

  void Open(const std::string& name, const std::string& file)
  {
    Controller().SetConfig(std::make_shared<ImageData>(*ImageDataParser::ToImageData(file)), name);
    Controller().StartPaint();
    ASSERT_TRUE(
        app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Ready; }));
    Controller().Show();
  }

  void Select(int groupID) { UIBridge::onClickColorBlock.Raise({.groupId = groupID}); }

  void Touch(const Room& room)
  {
    const GridCoreData& grid = *GridCoreData::current;
    const Vec2 point =
        Controller().GridPosToScreenPos(grid.GetGX(room.centerGrid), grid.GetGY(room.centerGrid));
    Controller().GetSide<IPaintDragCtrl>()->onPressUp.Raise(point);
  }

  // Every room of every colour by a touch of its own, as far as the count goes.
  void PaintAll(int count = 100'000)
  {
    const auto groups = Controller().GetCurrentPaintTextureData()->roomGroups;
    for (const RoomGroupPtr& group : groups) {
      Select(group->groupID);
      for (const RoomPtr& room : group->rooms) {
        if (--count < 0)
          return;
        Touch(*room);
        app.Step();
      }
    }
  }

  void OnPaintRoom(const PaintRoomArgs& args)
  {
    if (args.result == PaintResultType::Success)
      events.push_back("room " + std::to_string(args.roomID));
  }
  void OnFinishRoomGroup(const FinishRoomGroupArgs& args)
  {
    events.push_back("group " + std::to_string(args.groupID));
  }
  void OnFinishAllPaint(const FinishAllPaintArgs&) { events.push_back("all"); }

  Application app;
  std::vector<std::string> events;
};

struct DrawnPaintTest : PaintTest {
  DrawnPaintTest() : PaintTest(Drawing::Headless) {}
};

}  // namespace

TEST_F(PaintTest, PaintsEachRoomByTouchAndFinishesOnce)
{
  const std::string file = pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file;
  Open("test", file);
  const auto groups = Controller().GetCurrentPaintTextureData()->roomGroups;
  std::vector<std::string> expected;
  for (const RoomGroupPtr& group : groups) {
    for (const RoomPtr& room : group->rooms)
      expected.push_back("room " + std::to_string(room->roomID));
    expected.push_back("group " + std::to_string(group->groupID));
  }
  expected.push_back("all");
  PaintAll();
  EXPECT_TRUE(app.StepUntil([&] { return !events.empty() && events.back() == "all"; }));
  EXPECT_EQ(events, expected);
  EXPECT_TRUE(app.StepUntil([] { return Files::IsIdle(); }));
  EXPECT_EQ(FileHelper::LoadPicSaveData("test")->record.steps.size(), 9u);
  const auto thumbnail = DecodeImage(Files::Read("PicTex/test_PL.png"));
  ASSERT_TRUE(thumbnail);
  EXPECT_EQ(thumbnail->width, 400);
}

TEST_F(PaintTest, OnlyRoomsOfTheSelectedColorTakePaint)
{
  Open("test", pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file);
  const auto groups = Controller().GetCurrentPaintTextureData()->roomGroups;
  Touch(*groups[0]->rooms[0]);
  EXPECT_TRUE(events.empty());
  Select(2);
  Touch(*groups[1]->rooms[0]);
  EXPECT_EQ(events.size(), 1u);
  Controller().LockPaintRoom(groups[1]->rooms[2]->roomID);
  Touch(*groups[1]->rooms[1]);
  EXPECT_EQ(events.size(), 1u);
  Controller().UnlockPaintRoom();
  EXPECT_TRUE(Controller().PaintRoomGroup(2, false, {}));
  EXPECT_EQ(events.back(), "group 2");
  EXPECT_EQ(Controller().GetCurrentSelectedGroupID(), -1);
  EXPECT_FALSE(Controller().PaintRoomGroup(2, false, {}));
}

TEST_F(PaintTest, ComesBackAsItWasLeft)
{
  const std::string file = pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file;
  Open("test", file);
  PaintAll(5);
  UIBridge::onBeforePaintViewExit.Raise({.exitReason = PaintViewExitArgs::ExitReason::ClickBack});
  EXPECT_EQ(Controller().GetCurrentState(), PaintController::State::None);
  Open("test", file);
  EXPECT_EQ(Controller().GetCurrentRuntimeData()->GetFinishedRooms().size(), 5u);
  EXPECT_FALSE(Controller().IsPaintDirty());
}

TEST_F(PaintTest, LeavingAtAnyFrameLetsTheNextPictureOpen)
{
  const std::string file = pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file;
  const auto image = std::make_shared<ImageData>(*ImageDataParser::ToImageData(file));
  for (int frames = 0; frames < 12; ++frames) {
    Controller().SetConfig(image, "left");
    Controller().StartPaint();
    for (int i = 0; i < frames; ++i)
      app.Step();
    Controller().ResetPaint();
  }
  Open("next", file);
  EXPECT_EQ(Controller().GetCurrentPicNameID(), "next");
}

// To look at: VESSA_SHEETS names a folder for pictures.
TEST_F(DrawnPaintTest, ATouchShowsInItsOwnFrame)
{
  Open("test", pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file);
  for (int i = 0; i < 10; ++i)
    app.Step();
  const Pixels before = app.Screenshot();
  PaintSetting::Get().AllowPaintTween = false;
  Select(1);
  const auto& rooms = Controller().GetCurrentPaintTextureData()->roomGroups[0]->rooms;
  const Room& room =
      **std::ranges::max_element(rooms, {}, [](const RoomPtr& r) { return r->centerGridRadius; });
  const GridCoreData& grid = *GridCoreData::current;
  const Vec2 point =
      Controller().GridPosToScreenPos(grid.GetGX(room.centerGrid), grid.GetGY(room.centerGrid)) / 2;
  app.Step();
  Touch(room);
  app.Step();
  const Pixels after = app.Screenshot();
  EXPECT_EQ(before.At(int(point.x), int(point.y))[0], 255);
  const std::uint8_t* const painted = after.At(int(point.x), int(point.y));
  EXPECT_EQ(Color32(painted[0], painted[1], painted[2]), room.color);
  if (const char* const folder = std::getenv("VESSA_SHEETS")) {
    const auto save = [&](const std::string& name, const Pixels& pixels) {
      std::ofstream(folder + ("/" + name), std::ios::binary) << EncodePng(pixels);
    };
    Select(2);
    app.Step();
    save("selected.png", app.Screenshot());
    PaintAll();
    app.Step();
    save("painted.png", app.Screenshot());
  }
}
