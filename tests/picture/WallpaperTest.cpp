/*
 * Tests the screens that show a wallpaper: the full view opened from the finish panel, and the
 * large view with its replay. The fixture starts the game and looks up a wallpaper, which the
 * tests then finish and open. One test puts a slow server in place of the network to observe the
 * large view while it waits, and another records the screens as a film strip.
 */
#include <cstdlib>

#include "data/PathDefine.h"
#include "engine/files/Files.h"
#include "engine/kit/FilmStrip.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/widgets/TextureImage.h"
#include "sample/SampleServer.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

struct WallpaperTest : PictureRun {
  // Uses EXPECT_TRUE because GoogleTest's fatal assertions can't be used in a constructor. The
  // wallpaper is looked up after the main window has opened.
  explicit WallpaperTest(const RunOptions& options = {}) : PictureRun(options)
  {
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
    wallpaper = FindWallpaper();
  }

  std::string wallpaper;
};

}  // namespace

TEST_F(WallpaperTest, CanBeShownOnTheWholeScreen)
{
  Finish(wallpaper);
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  const auto isFullView = [] { return UIManager::Instance()->IsWindowShown("Panel_WallPaperFullView"); };
  // A failed ASSERT_TRUE in here leaves only the lambda, not the test.
  const auto show = [&] {
    app.Tap("finishPicPanel/btn");
    ASSERT_TRUE(app.StepUntil([&] { return app.Find("btn_fullView")->IsActiveInTree(); }));
    EXPECT_TRUE(app.Tap("btn_fullView"));
    EXPECT_TRUE(isFullView());
  };
  StepFor(app, 1);
  show();
  // The view opens at once, but its texture may arrive some steps later.
  EXPECT_TRUE(
      app.StepUntil([&] { return app.Find("img_fullView")->Get<TextureImage>()->GetTexture() != nullptr; }));
  app.Tap(Vec2(500, 900));
  EXPECT_FALSE(isFullView());
}

TEST_F(WallpaperTest, LargeViewShowsButtonsWhileTheReplayLoads)
{
  Finish(wallpaper);
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  StepFor(app, 4);  // until the caches have released the picture
  // With the local file gone, the large view has to fetch the picture again, which makes the delay
  // below noticeable.
  Files::Delete(PathDefine::GetDownloadedImageDataPath(wallpaper));
  const auto server =
      std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
  server->AddFault({.path = ".npic", .delay = 5});
  // Must be set before the large view opens, so that its request already goes to the slow server.
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));

  const auto isVisible = [&](const char* part) { return app.Find(part)->IsActiveInTree(); };
  ShowLarge(wallpaper);
  ASSERT_TRUE(WaitForWindow("Panel_PaintDetail"));
  // The waiting sign must not flash up at once: it is absent when the window opens and present
  // after StepFor. The close button is there from the beginning.
  EXPECT_FALSE(isVisible("Panel_PaintDetail/waiting"));
  EXPECT_TRUE(isVisible("Panel_PaintDetail/btn_close"));
  StepFor(app, 1);
  EXPECT_TRUE(isVisible("Panel_PaintDetail/waiting"));
  EXPECT_TRUE(isVisible("Panel_PaintDetail/likeRoot"));
  EXPECT_TRUE(app.StepUntil([&] { return !isVisible("Panel_PaintDetail/waiting"); }));
  EXPECT_FALSE(isVisible("Panel_PaintDetail/likeRoot")) << "the replay has begun";
}

struct WallpaperScreenshots : WallpaperTest {
  WallpaperScreenshots() : WallpaperTest({.drawing = Drawing::Headless}) {}
};

// Draws a film strip of a wallpaper's screens for visual checks. Runs only if the environment variable
// VESSA_SHEETS names a folder.
TEST_F(WallpaperScreenshots, SaveAFilmStripForVisualChecks)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  Finish(wallpaper);
  FilmStrip strip(app, 0.5f, 8, 270);
  strip.Record(5);
  app.Tap("finishPicPanel/btn");
  strip.Record(1);
  app.Tap("btn_fullView");
  strip.Record(0.5f);
  // The first Escape is for the full view and the second for the finish panel, with a step between
  // them so that the game handles them one after the other.
  app.SendKey("Escape");
  app.Step();
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  ShowLarge(wallpaper);
  strip.Record(2);
  app.Tap("picturePanel/btn");
  strip.Record(0.5f);
  EXPECT_TRUE(strip.Save(std::string(folder) + "/wallpaper.png"));
}
