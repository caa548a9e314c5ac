#include <gtest/gtest.h>

#include <cstdlib>

#include "app/Modules.h"
#include "engine/Application.h"
#include "engine/Files.h"
#include "engine/Resources.h"
#include "engine/kit/FilmStrip.h"
#include "paint/PaintController.h"
#include "paintview/Panel_PaintView.h"
#include "tools/pictures/TestPicture.h"
#include "ui/UIManager.h"

using namespace vessa;

namespace {

struct PaintViewTest : testing::Test {
  explicit PaintViewTest(Drawing drawing = Drawing::None) : app({.drawing = drawing})
  {
    RegisterModules();
    EXPECT_TRUE(app.Start("Game"));
  }
  PaintController& Controller() { return *PaintController::Instance(); }
  BlockPanel& Palette() { return *app.Find("blockPanel")->Get<BlockPanel>(); }

  void Open(const std::string& file)
  {
    Controller().SetConfig(std::make_shared<ImageData>(*ImageDataParser::ToImageData(file)), "test");
    Controller().StartPaint();
    ASSERT_TRUE(
        app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Ready; }));
    Controller().Show();
    ASSERT_TRUE(UIManager::Instance()->ShowWindow<Panel_PaintView>());
    app.Step();
  }
  void Touch(const Room& room)
  {
    const GridCoreData& grid = *GridCoreData::current;
    app.Tap(Controller().GridPosToScreenPos(grid.GetGX(room.centerGrid), grid.GetGY(room.centerGrid)));
  }

  Application app;
};

struct DrawnPaintViewTest : PaintViewTest {
  DrawnPaintViewTest() : PaintViewTest(Drawing::Headless) {}
};

}  // namespace

TEST_F(PaintViewTest, APictureIsPaintedByTouchesAlone)
{
  Open(pictures::MakeTestPicture({.rooms = 12, .colours = 4, .width = 512, .height = 512}).file);
  const auto groups = Controller().GetCurrentPaintTextureData()->roomGroups;
  EXPECT_EQ(Controller().GetCurrentSelectedGroupID(), 1);
  // Backwards, so that each colour is chosen in the palette.
  for (int i = int(groups.size()) - 1; i >= 0; --i) {
    BlockItem& block = *Palette().FindItem(groups[i]->groupID);
    ASSERT_TRUE(app.StepUntil([&] { return !Palette().IsPlayingAnimation() && !block.IsFlying(); }));
    for (int frame = 0; frame < 60; ++frame)
      app.Step();
    const auto corners = block.GetObject().GetWorldCorners();
    app.Tap(Vec2(corners[0] + corners[2]) / 2);
    EXPECT_EQ(Controller().GetCurrentSelectedGroupID(), groups[i]->groupID);
    for (const RoomPtr& room : groups[i]->rooms)
      Touch(*room);
  }
  EXPECT_TRUE(
      app.StepUntil([&] { return Controller().GetCurrentState() == PaintController::State::Finished; }));
}

TEST_F(PaintViewTest, TheWayBackClosesThePicture)
{
  Open(pictures::MakeTestPicture({}).file);
  EXPECT_TRUE(app.Tap("back"));
  app.Step();
  EXPECT_EQ(Controller().GetCurrentState(), PaintController::State::None);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown<Panel_PaintView>());
}

// To look at: VESSA_SHEETS names a folder. From the last touch of a colour to the next one.
TEST_F(DrawnPaintViewTest, AFinishedColourIsAReward)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  Open(Files::Read(Resources::FindFile("ImageDatas/cottage.npic")));
  for (int i = 0; i < 40; ++i)
    app.Step();
  Palette().SelectItemByGroupId(5, true);
  for (int i = 0; i < 40; ++i)
    app.Step();
  for (const RoomPtr& room : Controller().GetCurrentPaintTextureData()->GetRoomGroup(5)->rooms)
    Touch(*room);
  FilmStrip strip(app, 0.05f, 8, 360);
  strip.Record(1.9f);
  EXPECT_TRUE(strip.Save(std::string(folder) + "/finished-colour.png"));
}
