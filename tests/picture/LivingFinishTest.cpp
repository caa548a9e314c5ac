/*
 * Follows the animated areas of a picture by counting how many are awake. They wake once their
 * colours are painted, sleep when the replay starts and wake again one after the other while it
 * plays. The scene comes from a sample server, which LateSceneRun lets answer late or with errors
 * to see that painting goes on without it. The last test only draws a film strip for visual
 * checks.
 */
#include "engine/HttpClient.h"
#include "engine/kit/FilmStrip.h"
#include "engine/kit/StepFor.h"
#include "paint/APAnimationController.h"
#include "paint/APScene.h"
#include "picture/PaintPlaybackController.h"
#include "sample/SampleServer.h"
#include "tests/paintview/PaintScreen.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

struct LivingRun : PictureRun {
  explicit LivingRun(const RunOptions& options = {}) : PictureRun(options)
  {
    // The server already exists here although it is declared further down, since members are
    // initialized before the constructor's body runs.
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  }

  APAnimationController& Scene() { return *APAnimationController::Instance(); }
  int CountAwake()
  {
    return int(
        std::ranges::count_if(Scene().GetAreas(), [](const APAreaMark* area) { return area->IsAwake(); }));
  }
  // The order matters: the data of the picture is there only after the gallery has loaded and
  // changed to the class of animated pictures. A failed assertion leaves just this function, and
  // the calling test goes on.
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

  std::shared_ptr<SampleServer> server =
      std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
};

// One can paint before the scene is there: all colours but the last.
struct LateSceneRun : LivingRun {
  void PaintWith(SampleFault fault)
  {
    // The fault must be in place before the picture is opened, because that is when the scene is
    // requested. The tests choose only the kind of fault.
    fault.path = ".aba";
    server->AddFault(fault);
    Open("cat-and-clock");
    const auto& groups = PaintController::Instance()->GetCurrentPaintTextureData()->roomGroups;
    // Of five groups, this paints the first four. With no groups it paints nothing, whereas size()
    // - 1 would wrap around.
    for (std::size_t i = 0; i + 1 < groups.size(); ++i)
      PaintController::Instance()->PaintRoomGroup(groups[i]->groupID, false, {});
  }
  void CheckScene()
  {
    ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }, 60));
    const int areas = int(Scene().GetAreas().size());
    EXPECT_TRUE(app.StepUntil([&] { return CountAwake() > 0; }));
    // The areas of the missing colour must still sleep, so a scene that wakes as a whole fails
    // here. Painting the rest then has to wake them all.
    EXPECT_LT(CountAwake(), areas);
    PaintAll();
    EXPECT_TRUE(app.StepUntil([&] { return CountAwake() == areas; }));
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
  // The button may not exist yet, so the pointer is checked first.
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
        // The number may stay or grow from step to step: 0, 2, 2, 5 is fine, 5, 4 is not.
        EXPECT_GE(CountAwake(), awake);
        awake = CountAwake();
        return replay.CurrentState() == PaintPlaybackController::State::FinishPlaying;
      },
      60);
  EXPECT_EQ(awake, areas);
}

TEST_F(LateSceneRun, WhatIsFinishedWakesWhenItComesLate)
{
  // The delay is longer than the painting takes, so the colours are finished before the scene
  // arrives.
  PaintWith({.delay = 10});
  EXPECT_FALSE(Scene().HasScene());
  CheckScene();
}

TEST_F(LateSceneRun, WhatIsFinishedWakesAfterTwoFailures)
{
  PaintWith({.times = 2, .status = 500});
  CheckScene();
  // Two failed requests and the one that succeeds make three. More would mean that the scene is
  // loaded again although it is there.
  EXPECT_EQ(
      std::ranges::count_if(server->TakeLog(),
                            [](const SampleRequest& request) { return request.path.ends_with(".aba"); }),
      3);
}

TEST_F(LateSceneRun, WithoutItThePictureIsAnOrdinaryOne)
{
  // The scene doesn't arrive at all here, and the last colour must still lead to the finish screen
  // and a complete replay.
  PaintWith({.status = 500});
  PaintAll();
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  EXPECT_FALSE(Scene().HasScene());
  EXPECT_TRUE(app.StepUntil([] {
    return PaintPlaybackController::Instance()->CurrentState() ==
           PaintPlaybackController::State::FinishPlaying;
  }));
}

TEST_F(DrawnLivingRun, FilmStrip)
{
  // Without a folder for the sheets there is nowhere to save the strip.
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
