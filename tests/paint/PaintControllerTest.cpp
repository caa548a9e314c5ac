/*
 * Drives the paint controller as a player would and checks its events, saved files, screenshots
 * and texture uploads. The tests open a made picture, then select colours, touch rooms or paint
 * whole groups while they step the application. Loading, saving and uploading can take several
 * steps, so the tests wait for a state, for idle files or for a number of frames before they
 * check. Two tests leave pictures at various moments and make sure that the next one opens.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "data/FileHelper.h"
#include "engine/base/Random.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/kit/StepFor.h"
#include "framework/events/Finish.h"
#include "tests/paint/PaintTest.h"
#include "tools/pictures/TestPicture.h"

using PaintControllerTest = PaintTest;

TEST_F(PaintControllerTest, PaintsEachAreaByTouchAndFinishesOnce)
{
  const std::string file = pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file;
  Open("test", file);
  const auto groups = Controller().GetCurrentPaintTextureData()->roomGroups;
  // Lists the events group by group, the order expected from PaintAll. Comparing the whole list
  // also catches repeated events and a second "all" before the end.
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
  // The record and the thumbnail may still be in writing when the last event comes.
  EXPECT_TRUE(app.StepUntil([] { return Files::IsIdle(); }));
  EXPECT_EQ(FileHelper::LoadPicSaveData("test")->record.steps.size(), 9u);
  const auto thumbnail = DecodeImage(Files::Read("PicTex/test_PL.png"));
  ASSERT_TRUE(thumbnail);
  EXPECT_EQ(thumbnail->width, 400);
}

TEST_F(PaintControllerTest, PaintsOnlyAreasOfTheSelectedColour)
{
  Open("test", pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file);
  const auto groups = Controller().GetCurrentPaintTextureData()->roomGroups;
  // No colour is selected yet, so the touch must do nothing.
  Touch(*groups[0]->rooms[0]);
  EXPECT_TRUE(events.empty());
  Select(2);
  Touch(*groups[1]->rooms[0]);
  EXPECT_EQ(events.size(), 1u);
  // While one room is locked, a touch on another room of the same colour must be ignored.
  Controller().LockPaintRoom(groups[1]->rooms[2]->roomID);
  Touch(*groups[1]->rooms[1]);
  EXPECT_EQ(events.size(), 1u);
  Controller().UnlockPaintRoom();
  // Paints the rooms of this colour that are left, which also clears the selection. The second
  // call below finds nothing to paint and returns false.
  EXPECT_TRUE(Controller().PaintRoomGroup(2, false, {}));
  EXPECT_EQ(events.back(), "group 2");
  EXPECT_EQ(Controller().GetCurrentSelectedGroupID(), -1);
  EXPECT_FALSE(Controller().PaintRoomGroup(2, false, {}));
}

TEST_F(PaintControllerTest, RestoresPaintedAreasWhenReopened)
{
  const std::string file = pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file;
  Open("test", file);
  PaintAll(5);
  UIBridge::onBeforePaintViewExit.Raise({.exitReason = PaintViewExitArgs::ExitReason::ClickBack});
  EXPECT_EQ(Controller().GetCurrentState(), PaintController::State::None);
  Open("test", file);
  // The five rooms come from the save, and restoring them must not count as an unsaved change.
  EXPECT_EQ(Controller().GetCurrentRuntimeData()->GetFinishedRooms().size(), 5u);
  EXPECT_FALSE(Controller().IsPaintDirty());
}

TEST_F(PaintControllerTest, SavesAutomaticallyOnceAfterPainting)
{
  Templates::SetText("saver", "<object><PaintAutoSaver/></object>");
  ASSERT_TRUE(Templates::Make("saver", Scenes::Root()));
  std::atomic<int> saves = 0;
  // The hook returns 0 for each step, so no fault occurs; it only counts writes of the saved
  // picture. The counter is atomic, so the hook may run on another thread.
  Files::SetFault([&](Files::Step step, const std::string& path) {
    saves += step == Files::Step::Write && path.ends_with("test.pg");
    return 0;
  });
  Open("test", pictures::MakeTestPicture({.rooms = 100, .colours = 10, .width = 1024, .height = 1024}).file);
  app.Step();
  const std::function<void()> strokes[] = {[&] { PaintAll(2); },
                                           [&] { Controller().PaintRoomGroup(2, false, {}); }};
  int expected = 0;
  for (const auto& paint : strokes) {
    paint();
    StepFor(app, 35);
    Files::WaitForAll();
    // Each burst of painting must cause exactly one more save, however many rooms it fills.
    EXPECT_EQ(saves, ++expected);
    const auto saved = FileHelper::LoadPicSaveData("test");
    EXPECT_EQ(saved ? saved->record.steps.size() : 0,
              Controller().GetCurrentRuntimeData()->GetFinishedRooms().size());
  }
  // The hook refers to the local counter, so it has to go before the test ends.
  Files::SetFault({});
}

TEST_F(PaintControllerTest, OpensTheNextPictureAfterLeavingWhileLoading)
{
  const std::string file = pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file;
  const auto image = std::make_shared<ImageData>(*ImageDataParser::ToImageData(file));
  // Leaves after 0 to 11 steps, so that loading is broken off at different stages.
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

// Also saves pictures for visual checks if the environment variable VESSA_SHEETS names a folder.
TEST_F(PaintRendering, ShowsPaintInTheFrameOfTheTouch)
{
  Open("test", pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file);
  for (int i = 0; i < 10; ++i)
    app.Step();
  const Pixels before = app.Screenshot();
  PaintSetting::Get().AllowPaintTween = false;
  Select(1);
  const auto& rooms = Controller().GetCurrentPaintTextureData()->roomGroups[0]->rooms;
  // Takes the room with the largest centre square, so the tested pixel lies well away from lines.
  const Room& room =
      **std::ranges::max_element(rooms, {}, [](const RoomPtr& r) { return r->centerGridRadius; });
  // Halved to get from screen positions to pixels of the screenshot.
  const Vec2 point = Controller().RoomToScreenPos(room) / 2;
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

TEST_F(PaintControllerTest, OpensTheNextPictureDespiteSlowBackgroundThreads)
{
  const std::string file = pictures::MakeTestPicture({.rooms = 9, .colours = 3}).file;
  const auto image = std::make_shared<ImageData>(*ImageDataParser::ToImageData(file));
  const int times = std::getenv("FULL_TESTS") ? 300 : 30;
  SlowWorkers slow;
  for (int i = 0; i < times; ++i) {
    // With a new name in each round, a late result of an earlier picture that takes over would
    // show.
    const std::string name = "picture " + std::to_string(i);
    Controller().SetConfig(image, name);
    Controller().StartPaint();
    const int frames = Random::Range(0, 40);
    for (int frame = 0; frame < frames; ++frame) {
      app.Step();
      if (Controller().GetCurrentState() == PaintController::State::Ready)
        Controller().PaintRoomGroup(Random::Range(1, 4), true, {});
    }
    EXPECT_EQ(Controller().GetCurrentPicNameID(), name);
    Controller().ResetPaint();
  }
  Open("last", file);
  EXPECT_EQ(Controller().GetCurrentPicNameID(), "last");
}

TEST_F(PaintRendering, UploadsOnlyChangedPartsOfThePicture)
{
  // uploadedBytes is a running total, so the difference is what this change sent. The screenshot
  // has the frame drawn before the second reading.
  const auto sentIn = [&](auto&& change) {
    const auto before = Texture::GetFigures().uploadedBytes;
    change();
    app.Step();
    app.Screenshot();
    return int(Texture::GetFigures().uploadedBytes - before);
  };
  Open("test", pictures::MakeTestPicture({.rooms = 100, .colours = 10, .width = 1024, .height = 1024}).file);
  PaintSetting::Get().AllowPaintTween = false;
  // Lets the uploads from opening the picture finish, so they aren't counted below.
  for (int i = 0; i < 30; ++i)
    app.Step();
  app.Screenshot();
  EXPECT_EQ(sentIn([] {}), 0);
  const int selected = sentIn([&] { Select(1); });
  EXPECT_GT(selected, 0);
  // The limit is 1,048,576 bytes, half of the two-byte mask of the whole picture.
  EXPECT_LT(selected, 1024 * 1024 * 2 / 2) << "a tenth of the picture is highlighted";
  const Room& room = *Controller().GetCurrentPaintTextureData()->roomGroups[0]->rooms[0];
  const int touched = sentIn([&] { Touch(room); });
  // Only the blocks of 64 × 64 pixels that the room touches are sent, at most 5 × 5 of them. Each pixel has
  // four bytes of colour and two bytes of the mask.
  EXPECT_GT(touched, 0);
  // The limit is 614,400 bytes, while the whole picture would take 1024 * 1024 * 6 = 6,291,456.
  EXPECT_LE(touched, 5 * 5 * 64 * 64 * 6);
  for (int i = 0; i < 30; ++i)
    app.Step();
  EXPECT_EQ(sentIn([] {}), 0);
}
