#include <cstdlib>

#include "data/DataHelper.h"
#include "engine/kit/FilmStrip.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "engine/widgets/TextureImage.h"
#include "gallery/NewGalleryWindow.h"
#include "net/NetConfigDataLoadHelper.h"
#include "net/NetDataHelper.h"
#include "paint/TextureLoadAgent.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

// Opens pictures by touching their thumbnails in the gallery. Closed pictures fly back to their thumbnails.
struct ClosedPicture : PictureRun {
  explicit ClosedPicture(const RunOptions& options = {}) : PictureRun(options)
  {
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
    Wait(3);
  }
  void Wait(float seconds) { StepFor(app, seconds); }
  static SceneObject* Find(const std::string& picture)
  {
    return NewGalleryWindow::m_instance->GetPictureRectTransform(picture);
  }
  static TextureImage& Thumbnail(const std::string& picture)
  {
    return *Find(picture)->GetAllBelow<TextureImage>().front();
  }
  // Returns visible pictures that can be opened, have never been painted, aren't animated and belong to no
  // story.
  std::vector<std::string> GetOpenPictures() const
  {
    std::vector<std::string> names;
    for (const std::string& name : *NetDataHelper::GetNetPictureList(0)) {
      const SceneObject* const place = Find(name);
      const float y = place ? PlaceOnScreen(*place).Center().y : 0;
      if (y > 300 && y < 1500 && !DataHelper::IsPictureHasPainted(name) && !IsOfStory(name) &&
          !DataHelper::GetGenericPicData(name)->GetIsAPPic() &&
          DataHelper::GetPicUnlokData(DataHelper::GetGenericPicData(name)))
        names.push_back(name);
    }
    return names;
  }
  void Open(const std::string& picture)
  {
    ASSERT_TRUE(app.StepUntil([&] { return Thumbnail(picture).GetTexture() != nullptr; })) << picture;
    app.Tap(PlaceOnScreen(*Find(picture)).Center());
    ASSERT_TRUE(WaitForWindow("Panel_PaintView")) << picture;
  }
};

struct ClosedPictureScreenshots : ClosedPicture {
  ClosedPictureScreenshots() : ClosedPicture({.drawing = Drawing::Headless}) {}
};

}  // namespace

TEST_F(ClosedPicture, FliesBackToItsThumbnailAndUpdatesIt)
{
  for (int i = 0; i < 8 && !HasFailure(); ++i) {
    SCOPED_TRACE(i);
    const std::vector<std::string> pictures = GetOpenPictures();
    ASSERT_FALSE(pictures.empty());
    const std::string picture = pictures[i % pictures.size()];
    const bool isFinished = i % 2 == 0, listGrows = i % 4 > 1;
    Open(picture);
    if (listGrows)
      NetConfigDataLoadHelper::LoadGalleryPictureListByScrollUp(this, 0, "", {});
    if (isFinished) {
      PaintAll();
      ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
    } else {
      PaintController::Instance()->PaintRoomGroup(1, false, {});
      Wait(0.5f);
    }
    app.SendKey("Escape");
    ASSERT_TRUE(WaitForWindow("GameMainWindow"));
    const char* const window = isFinished ? "Panel_PaintFinishTransition" : "Panel_PaintViewTransition";
    const SceneObject& flying = *UIManager::Instance()->GetWindow(window)->GetObject().Find("picRoot");
    Rect last;
    while (UIManager::Instance()->IsWindowShown(window)) {
      last = PlaceOnScreen(flying);
      app.Step();
    }
    TextureImage& thumbnail = Thumbnail(picture);
    const Rect place = PlaceOnScreen(thumbnail.GetObject());
    EXPECT_LT((last.Min() - place.Min()).Length() + (last.Max() - place.Max()).Length(), 4);
    EXPECT_TRUE(thumbnail.GetObject().IsActiveInTree());
    EXPECT_TRUE(app.StepUntil([&] {
      const auto* const agent = thumbnail.GetObject().Get<TextureLoadAgent>();
      return thumbnail.GetTexture() && agent->GetRequest().type == PicTextureType::Paint_Low;
    }));
    app.Drag({540, 700}, {540, 1200}, 0.3f);
    Wait(3);
  }
}

// Draws a film strip of pictures flying back for visual checks. Runs only if the environment variable
// VESSA_SHEETS names a folder.
TEST_F(ClosedPictureScreenshots, SaveAFilmStripForVisualChecks)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  FilmStrip strip(app, 0.08f, 8, 270);
  strip.Record(0.1f);
  const std::vector<std::string> pictures = GetOpenPictures();
  Open(pictures[0]);
  PaintAll();
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  app.StepUntil([&] {
    app.Tap("finishPicPanel/btn");
    return app.Find("btn_continue")->IsActiveInTree();
  });
  app.Tap("btn_continue");
  strip.Record(1);
  Open(pictures[1]);
  PaintController::Instance()->PaintRoomGroup(3, false, {});
  Wait(1);
  app.SendKey("Escape");
  strip.Record(1.8f);
  EXPECT_TRUE(strip.Save(std::string(folder) + "/home.png"));
}
