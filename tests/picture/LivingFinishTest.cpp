#include "engine/kit/FilmStrip.h"
#include "engine/kit/StepFor.h"
#include "paint/APAnimationController.h"
#include "paint/APScene.h"
#include "picture/PaintPlaybackController.h"
#include "tests/paintview/PaintScreen.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

struct LivingRun : PictureRun {
  explicit LivingRun(const RunOptions& options = {}) : PictureRun(options) {}

  APAnimationController& Scene() { return *APAnimationController::Instance(); }
  int CountAwake()
  {
    return int(
        std::ranges::count_if(Scene().GetAreas(), [](const APAreaMark* area) { return area->IsAwake(); }));
  }
  void Open(const std::string& name)
  {
    constexpr int animated = 24;
    ASSERT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(0); }));  // by the gallery
    ASSERT_TRUE(WaitForWindow("GameMainWindow"));
    StepFor(app, 2);
    ScreenOpeners::ChangeGalleryClass(animated, false);
    ASSERT_TRUE(app.StepUntil([&] { return DataHelper::GetGenericPicData(name) != nullptr; }));
    ScreenOpeners::StartPicture(name, false);
    ASSERT_TRUE(WaitForWindow("Panel_PaintView")) << int(PaintController::Instance()->GetCurrentState());
  }
};

struct DrawnLivingRun : LivingRun {
  DrawnLivingRun() : LivingRun({.drawing = Drawing::Headless, .pixelScale = 0.5f}) {}
};

}  // namespace

TEST_F(LivingRun, LivesFromTheLastStrokeToTheReplaysEnd)
{
  Open("cat-and-clock");
  ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }));
  EXPECT_EQ(CountAwake(), 0);
  PaintAll();
  const int areas = int(Scene().GetAreas().size());
  ASSERT_TRUE(app.StepUntil([&] { return CountAwake() == areas; }));
  const auto next = [&] { return app.Find("Panel_PaintView/next"); };
  ASSERT_TRUE(app.StepUntil([&] { return next() && next()->IsActiveInTree(); })) << "it waits for the player";
  StepFor(app, 3);
  ASSERT_TRUE(app.Tap("Panel_PaintView/next"));
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  const PaintPlaybackController& replay = *PaintPlaybackController::Instance();
  ASSERT_TRUE(
      app.StepUntil([&] { return replay.CurrentState() == PaintPlaybackController::State::Playing; }));
  EXPECT_EQ(CountAwake(), 0);
  int awake = 0;
  app.StepUntil(
      [&] {
        EXPECT_GE(CountAwake(), awake);
        awake = CountAwake();
        return replay.CurrentState() == PaintPlaybackController::State::FinishPlaying;
      },
      60);
  EXPECT_EQ(awake, areas);
}

TEST_F(DrawnLivingRun, FilmStrip)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  Open("cat-and-clock");
  ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }));
  PaintAll();
  engine::FilmStrip strip(app, 0.25f, 10, 270);
  strip.Record(4);
  app.Tap("Panel_PaintView/next");
  strip.Record(16);
  EXPECT_TRUE(strip.Save(std::string(GetSheetFolder()) + "/living-finish.png"));
}
