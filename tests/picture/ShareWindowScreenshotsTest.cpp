/*
 * Finishes a picture, opens the share sheet from the finish panel, has a video made there and
 * closes the sheet with Escape, while a film strip records the stages. Both tests differ only in
 * the picture and the name of the saved file.
 */
#include <cstdlib>

#include "engine/kit/FilmStrip.h"
#include "engine/kit/StepFor.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

// Draws film strips of the share sheet for visual checks. Runs only if the environment variable VESSA_SHEETS
// names a folder.
struct ShareWindowScreenshots : PictureRun {
  ShareWindowScreenshots() : PictureRun({.drawing = Drawing::Headless}) {}

  void Record(const std::string& picture, const std::string& name)
  {
    // The check comes first, so that a normal test run doesn't spend time on painting.
    const char* const folder = std::getenv("VESSA_SHEETS");
    if (!folder)
      GTEST_SKIP();
    ASSERT_TRUE(WaitForWindow("GameMainWindow"));
    Finish(picture);
    ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
    app.Tap("finishPicPanel/btn");
    StepFor(app, 1.5f);
    app.Tap("finishPicPanel/btn");
    FilmStrip strip(app, 0.15f, 8, 270);
    strip.Record(0.4f);
    app.Tap("btn_share");
    strip.Record(1);
    app.Tap("Panel_ShareAndSaveView/btn_video");
    strip.Record(3);
    // Records while the video is being made, but for at most 40 turns of 0.3, which is 12 in
    // total. After that the strip goes on even if the video isn't ready.
    for (int i = 0; i < 40 && app.Find("videoCreateComp")->IsActiveInTree(); ++i)
      strip.Record(0.3f);
    strip.Record(1);
    app.SendKey("Escape");
    strip.Record(1);
    EXPECT_TRUE(strip.Save(std::string(folder) + "/" + name));
  }
};

TEST_F(ShareWindowScreenshots, SaveAFilmStripOfASquarePictureForVisualChecks)
{
  Record("cottage", "share.png");
}
TEST_F(ShareWindowScreenshots, SaveAFilmStripOfAWallpaperForVisualChecks)
{
  Record(FindWallpaper(), "share-wallpaper.png");
}
