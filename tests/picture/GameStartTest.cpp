#include <gtest/gtest.h>

#include "app/Modules.h"
#include "data/PathDefine.h"
#include "engine/Application.h"
#include "engine/Files.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"
#include "picture/GameStartController.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

struct GameStartTest : testing::Test, Tracked {
  GameStartTest()
  {
    RegisterModules();
    EXPECT_TRUE(app.Start("Game"));
    const auto file = pictures::MakeTestPicture({.rooms = 6, .colours = 2, .width = 256, .height = 256}).file;
    for (const char* name : {"first", "second"})
      Files::Save(PathDefine::GetDownloadedImageDataPath(name), file);
    Files::Save(PathDefine::GetDownloadedImageDataPath("broken"), "no picture");
    GameResponse::Paint::onPaintInitProcess.Subscribe(this, &GameStartTest::OnProcess);
  }
  void OnProcess(const PaintInitProcessArgs& args)
  {
    if (args.phase == PaintInitProcessArgs::ProcessPhase::LoadImageDataFailed)
      failed.push_back(args.picNameID);
  }
  bool WaitFor(const std::string& name)
  {
    return app.StepUntil([&] {
      return PaintController::Instance()->GetCurrentState() == PaintController::State::Ready &&
             PaintController::Instance()->GetCurrentPicNameID() == name;
    });
  }

  Application app;
  std::vector<std::string> failed;
  GameStartController& starts = *GameStartController::Instance();
};

}  // namespace

TEST_F(GameStartTest, TheLastTouchedPictureOpens)
{
  for (const auto state :
       {PictureLoadState::LoadingImageDataFromLocal, PictureLoadState::ProcessingImageData}) {
    starts.StartGame("first");
    ASSERT_TRUE(app.StepUntil([&] { return starts.GetState("first") == state; }));
    starts.StartGame("second");
    EXPECT_EQ(starts.GetState("first"), PictureLoadState::Idle);
    EXPECT_TRUE(WaitFor("second"));
    app.StepUntil([&] { return starts.GetState("second") == PictureLoadState::Idle; });
    PaintController::Instance()->ResetPaint();
  }
  EXPECT_TRUE(failed.empty());
}

TEST_F(GameStartTest, APictureThatCannotBePaintedLeavesTheWayFree)
{
  for (const char* name : {"broken", "unknown"}) {
    starts.StartGame(name);
    EXPECT_TRUE(app.StepUntil([&] { return starts.GetState(name) == PictureLoadState::Idle; }));
  }
  EXPECT_EQ(failed, (std::vector<std::string>{"broken", "unknown"}));
  EXPECT_FALSE(Files::Exists(PathDefine::GetDownloadedImageDataPath("broken")));
  starts.StartGame("first");
  EXPECT_TRUE(WaitFor("first"));
}

TEST_F(GameStartTest, APictureWaitsForItsVideo)
{
  starts.StartGame("first", true);
  app.Step(1);
  EXPECT_EQ(PaintController::Instance()->GetCurrentState(), PaintController::State::None);
  EXPECT_TRUE(starts.EnterPreparedPicture("first"));
  EXPECT_TRUE(WaitFor("first"));
  EXPECT_FALSE(starts.EnterPreparedPicture("second"));
}
