#include <gtest/gtest.h>

#include <cstdlib>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "data/DataHelper.h"
#include "engine/kit/FilmStrip.h"
#include "framework/ScreenOpeners.h"
#include "paint/PaintController.h"
#include "picture/PaintPlaybackController.h"
#include "ui/UIManager.h"

using namespace vessa;

namespace {

struct FinishTest : testing::Test {
  explicit FinishTest(Drawing drawing = Drawing::None) : app({.drawing = drawing})
  {
    RegisterModules();
    EXPECT_TRUE(app.Start("Game"));
    GameManager::Instance();
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
  }
  bool WaitForWindow(const std::string& name)
  {
    return app.StepUntil([&] {
      const BaseWindow* const window = UIManager::Instance()->GetWindow(name);
      return window && window->IsShown() && !window->IsLock();
    });
  }
  // All of it but one room, in no time; the last one by touch.
  void Finish(const std::string& picture)
  {
    ScreenOpeners::StartPicture(picture, false);
    ASSERT_TRUE(WaitForWindow("Panel_PaintView"));
    PaintController& painting = *PaintController::Instance();
    for (const RoomGroupPtr& group : painting.GetCurrentPaintTextureData()->roomGroups)
      painting.PaintRoomGroup(group->groupID, false, {});
  }

  Application app;
};

struct DrawnFinishTest : FinishTest {
  DrawnFinishTest() : FinishTest(Drawing::Headless) {}
};

PaintPlaybackController::State ReplayState()
{
  return PaintPlaybackController::Instance()->CurrentState();
}

}  // namespace

TEST_F(FinishTest, AFinishedPictureIsReplayedAndLeadsBack)
{
  using State = PaintPlaybackController::State;
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  EXPECT_TRUE(DataHelper::IsPictureHasFinished("cottage"));
  ASSERT_TRUE(app.StepUntil([] { return ReplayState() == State::Playing; }));
  EXPECT_FALSE(app.Find("btn_continue")->IsActiveInTree());
  EXPECT_TRUE(app.Tap("finishPicPanel/btn"));
  EXPECT_EQ(ReplayState(), State::FinishPlaying);
  app.Step(1);
  EXPECT_TRUE(app.Tap("likeRoot"));
  EXPECT_TRUE(DataHelper::IsPicMyFavourite("cottage"));
  EXPECT_TRUE(app.Tap("btn_playBack"));
  ASSERT_TRUE(app.StepUntil([] { return ReplayState() == State::FinishPlaying; }, 60));
  EXPECT_TRUE(app.Tap("btn_continue"));
  EXPECT_TRUE(WaitForWindow("GameMainWindow"));
  EXPECT_EQ(PaintController::Instance()->GetCurrentState(), PaintController::State::None);
  EXPECT_EQ(ReplayState(), State::None);
}

// To look at: VESSA_SHEETS names a folder.
TEST_F(DrawnFinishTest, LooksLikeAGift)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  Finish("cottage");
  FilmStrip strip(app, 0.5f, 8, 270);
  strip.Record(11.5f);
  EXPECT_TRUE(strip.Save(std::string(folder) + "/finish.png"));
}
