#include <cstdlib>

#include "data/DataHelper.h"
#include "engine/TextureImage.h"
#include "engine/kit/FilmStrip.h"
#include "framework/events/UIBridge.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

// With the first wallpaper that the server has.
struct WallpaperTest : PictureRun {
  explicit WallpaperTest(const RunOptions& options = {}) : PictureRun(options)
  {
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
    EXPECT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(0); }));  // by the gallery
    for (;;) {
      const auto& list = *NetDataHelper::GetNetPictureList(0);
      const auto found = std::ranges::find_if(list, &DataHelper::IsWallpaperPic);
      if (found != list.end()) {
        wallpaper = *found;
        return;
      }
      bool isLoaded = false;
      NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(this, 0, "",
                                                                [&](auto, auto) { isLoaded = true; });
      app.StepUntil([&] { return isLoaded; });
    }
  }

  std::string wallpaper;
};

}  // namespace

TEST_F(WallpaperTest, ShowsItselfOverTheWholeScreen)
{
  Finish(wallpaper);
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  const auto isFullView = [] { return UIManager::Instance()->IsWindowShown("Panel_WallPaperFullView"); };
  const auto show = [&] {
    app.Tap("finishPicPanel/btn");
    ASSERT_TRUE(app.StepUntil([&] { return app.Find("btn_fullView")->IsActiveInTree(); }));
    EXPECT_TRUE(app.Tap("btn_fullView"));
    EXPECT_TRUE(isFullView());
  };
  app.StepUntil([] { return false; }, 1);
  show();
  EXPECT_TRUE(
      app.StepUntil([&] { return app.Find("img_fullView")->Get<TextureImage>()->GetTexture() != nullptr; }));
  app.Tap(Vec2(500, 900));
  EXPECT_FALSE(isFullView());
}

struct DrawnWallpaperTest : WallpaperTest {
  DrawnWallpaperTest() : WallpaperTest({.drawing = Drawing::Headless}) {}
};

// To look at: VESSA_SHEETS names a folder.
TEST_F(DrawnWallpaperTest, FitsItsScreens)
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
  app.SendKey("Escape");
  app.Step();
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("picName", wallpaper);
  context->Add("viewType", PicViewType::MyPaint);
  UIManager::Instance()->ShowWindow("Panel_PaintDetail", context);
  strip.Record(2);
  app.Tap("picturePanel/btn");
  strip.Record(0.5f);
  EXPECT_TRUE(strip.Save(std::string(folder) + "/wallpaper.png"));
}
