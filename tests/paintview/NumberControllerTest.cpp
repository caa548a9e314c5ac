/*
 * Tests the numbers that are drawn on the rooms of a picture. All of them are in one mesh with
 * four vertices per digit, so the tests read the vertices directly to find out where numbers are
 * and which are shown. The fixture builds only the camera and the root of the picture instead of
 * the whole painting screen, and draws nothing. A second fixture turns on drawing to save a sheet
 * of pictures for the eye.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "app/Modules.h"
#include "engine/app/Application.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "engine/kit/PictureSheet.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "framework/events/Painting.h"
#include "paint/PaintController.h"
#include "paintview/NumberController.h"
#include "paintview/PaintDragCtrl.h"
#include "tests/paint/OpenPicture.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

struct NumberControllerTest : testing::Test {
  explicit NumberControllerTest(Drawing drawing = Drawing::None) : app({.drawing = drawing})
  {
    // Comes before the templates are made, since they may contain parts from these modules.
    RegisterModules();
    EXPECT_TRUE(Templates::Make("scenes/PaintCamera", Scenes::Root()));
    EXPECT_TRUE(Templates::Make("scenes/PictureRoot", Scenes::Root()));
  }
  void Open(const std::string& file) { ASSERT_TRUE(OpenPicture(app, file)); }
  PaintController& Controller() { return *PaintController::Instance(); }

  Application app;
};

struct NumberScreenshots : NumberControllerTest {
  NumberScreenshots() : NumberControllerTest(Drawing::Headless) {}
};

}  // namespace

TEST_F(NumberControllerTest, NumbersFitIntoTheirAreas)
{
  // These counts give numbers of one, two and three digits.
  for (int colours : {9, 40, 120}) {
    Open(pictures::MakeTestPicture({.rooms = 120, .colours = colours, .width = 1024, .height = 1024}).file);
    // Fetched again for each picture, since opening another one changes the numbers.
    const Mesh& mesh = *Scenes::Root().Find("numbers")->Get<MeshRenderer>()->GetMesh();
    const PaintTextureData& data = *Controller().GetCurrentPaintTextureData();
    std::size_t vertex = 0;
    // The loops must follow the order of the mesh: by group, then by room, then by digit. A room
    // of group 12 takes eight vertices.
    for (const RoomGroupPtr& group : data.roomGroups) {
      for (const RoomPtr& room : group->rooms) {
        const int center = room->centerGrid;
        const Vec2 middle(
            Controller().GridPosToWorldPos(data.gridData->GetGX(center), data.gridData->GetGY(center)));
        const float radius = Controller().GridLengthToWorldLength(room->centerGridRadius);
        for (std::size_t i = 0; i < 4 * std::to_string(group->groupID).size(); ++i, ++vertex)
          EXPECT_LT((Vec2(mesh.vertices[vertex].position) - middle).Length(),
                    // The quads of the digits reach beyond the circle, since they include the margin of the
                    // distance field.
                    radius * 1.5f);
      }
    }
    // Any missing or surplus digit would show up here.
    EXPECT_EQ(vertex, mesh.vertices.size());
    Controller().ResetPaint();
  }
}

// The numbers of equally large rooms would all appear at the same zoom. Still, six of them must be visible
// from the start.
TEST_F(NumberControllerTest, ShowsSixNumbersAndThoseOfTheChosenColour)
{
  PaintSetting::Get().roomNumberShowType = RoomNumberShowType::AlwaysShowBigNumber;
  Open(pictures::MakeTestPicture({.rooms = 60, .colours = 6, .width = 1024, .height = 1024}).file);
  const Mesh& mesh = *Scenes::Root().Find("numbers")->Get<MeshRenderer>()->GetMesh();
  const auto countShown = [&] {
    // A vertex counts as shown if its extra.w is 0. Dividing by four gives digits, which equal
    // numbers here because the six colours have one digit each.
    return std::ranges::count_if(mesh.vertices, [](const auto& vertex) { return vertex.extra.w == 0; }) / 4;
  };
  EXPECT_EQ(countShown(), 6);
  UIBridge::onClickColorBlock.Raise({.groupId = 3});
  // With 60 rooms in 6 colours, a colour has about ten rooms, and all of its numbers must appear.
  EXPECT_GE(countShown(), 10);
  UIBridge::onClickColorBlock.Raise({.groupId = 4});
  // Ten of colour 4 and the six permanent ones make 16 at most. More would mean that the numbers
  // of colour 3 were still shown.
  EXPECT_LE(countShown(), 16);
  Controller().HideHighlightRoomGroup();
  EXPECT_EQ(countShown(), 6);
}

// Draws a sheet of numbers at several zoom levels for visual checks. Runs only if the environment variable
// VESSA_SHEETS names a folder.
TEST_F(NumberScreenshots, SavePicturesAtSeveralZoomsForVisualChecks)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  // the setting that the game uses
  PaintSetting::Get().roomNumberShowType = RoomNumberShowType::AlwaysShowBigNumber;
  const pictures::TestPicture wanted[] = {{.rooms = 12, .colours = 6, .width = 1024, .height = 1024},
                                          {.rooms = 500, .colours = 40, .width = 1024, .height = 1024},
                                          {.rooms = 3000, .colours = 120, .width = 2048, .height = 2048},
                                          {.rooms = 500, .colours = 110, .width = 1024, .height = 2048}};
  // Five pictures fit the five zoom levels, so each row shows one picture in one state.
  PictureSheet sheet(5, 540);
  for (const pictures::TestPicture& picture : wanted) {
    Open(pictures::MakeTestPicture(picture).file);
    // The state without a chosen colour comes first, because the choice then lasts until the
    // picture is reset.
    for (bool selected : {false, true}) {
      if (selected)
        UIBridge::onClickColorBlock.Raise({.groupId = 3});
      for (float zoom : {1, 2, 4, 8, 15}) {
        auto* const view = Controller().GetSide<PaintDragCtrl>();
        view->TweenFocusWithScale({1.5f, 1.2f, 0}, zoom, nullptr);
        // The screenshot must wait for the end of the movement, or it would show a zoom other than
        // the one in its label.
        app.StepUntil([&] { return !view->IsInTweening(); });
        sheet.Add(app.Screenshot(),
                  std::to_string(picture.rooms) + " rooms, zoom " + std::to_string(int(zoom)));
      }
    }
    Controller().ResetPaint();
  }
  EXPECT_TRUE(sheet.Save(std::string(folder) + "/numbers.png"));
}
