#include <cstdlib>

#include "data/DataHelper.h"
#include "data/FileHelper.h"
#include "engine/files/Files.h"
#include "engine/kit/FilmStrip.h"
#include "engine/kit/PlaceOnScreen.h"
#include "engine/kit/StepFor.h"
#include "engine/widgets/TextureImage.h"
#include "framework/events/Finish.h"
#include "picture/PaintPlaybackController.h"
#include "picture/PaintRecoverTools.h"
#include "picture/RepairMask.h"
#include "tests/analytics/Reports.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

struct FinishScreen : PictureRun {
  explicit FinishScreen(const RunOptions& options = {}) : PictureRun(options)
  {
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
  }
};

struct FinishScreenshots : FinishScreen {
  FinishScreenshots() : FinishScreen({.drawing = Drawing::Headless}) {}
};

// A window whose loading mask is still visible when the game ends.
struct Waiting : Component {
  std::optional<RepairMask> mask;
  REFLECT_FIELDS(Waiting)
};

PaintPlaybackController::State ReplayState()
{
  return PaintPlaybackController::Instance()->CurrentState();
}

}  // namespace

TEST_F(FinishScreen, ReplaysThePictureAndLeadsBackToTheGallery)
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

TEST_F(FinishScreen, SurvivesEarlyKeysPausesAndDoubleTaps)
{
  Finish("cottage");
  ASSERT_TRUE(app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_PaintFinish"); }));
  app.SendKey("Escape");  // has no effect, since the finish screen is still opening
  ASSERT_TRUE(app.StepUntil([] { return ReplayState() == PaintPlaybackController::State::Playing; }));
  Files::WaitForAll();
  const std::string thumbnail = Files::Read("PicTex/cottage_PL.png");
  EXPECT_FALSE(thumbnail.empty());
  app.SetPaused(true);
  app.Step();
  app.SetPaused(false);
  Files::WaitForAll();
  EXPECT_EQ(Files::Read("PicTex/cottage_PL.png"), thumbnail);

  app.Tap("finishPicPanel/btn");
  app.Step(1);
  const Vec2 button = PlaceOnScreen(*app.Find("btn_continue")).Center();
  app.Tap(button);
  app.Tap(button);
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  StepFor(app, 2);
  EXPECT_EQ(UIManager::Instance()->GetCurrentTopWindow(), UIManager::Instance()->GetWindow("GameMainWindow"));
}

TEST_F(FinishScreen, FinishedPictureFliesHomeDuringAReplay)
{
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  const auto picture = app.Find("finishPicPanel/img_highPic")->Get<TextureImage>()->GetTexture();
  ASSERT_TRUE(app.StepUntil([] { return ReplayState() == PaintPlaybackController::State::Playing; }));
  app.SendKey("Escape");
  ASSERT_TRUE(
      app.StepUntil([] { return UIManager::Instance()->IsWindowShown("Panel_PaintFinishTransition"); }));
  EXPECT_EQ(app.Find("Panel_PaintFinishTransition/rawImage")->Get<TextureImage>()->GetTexture(), picture);
}

TEST_F(FinishScreen, OpensWithoutThePaintingScreen)
{
  const auto context = std::make_shared<UIWindowContextData>();
  context->Add("viewData", FinishViewData{.picName = "cottage"});
  UIManager::Instance()->ShowWindow("Panel_PaintFinish", context);
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  ASSERT_TRUE(app.StepUntil([] { return ReplayState() == PaintPlaybackController::State::Playing; }));
  app.SendKey("Escape");
  EXPECT_TRUE(WaitForWindow("GameMainWindow"));
  StepFor(app, 1);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_PaintFinishTransition"));
}

// Draws a film strip of the finish screen for visual checks. Runs only if the environment variable
// VESSA_SHEETS names a folder.
TEST_F(FinishScreenshots, SaveAFilmStripOfTheFinishScreenForVisualChecks)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  Finish("cottage");
  FilmStrip strip(app, 0.5f, 8, 270);
  strip.Record(11.5f);
  EXPECT_TRUE(strip.Save(std::string(folder) + "/finish.png"));
}

using LargeView = FinishScreen;

TEST_F(LargeView, ReplaysAPictureAndCanCloseAtAnyFrame)
{
  using State = PaintPlaybackController::State;
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  const auto open = [&](const std::string& picture) {
    ShowLarge(picture);
    ASSERT_TRUE(WaitForWindow("Panel_PaintDetail"));
  };
  open("cottage");
  ASSERT_TRUE(app.StepUntil([] { return ReplayState() == State::Playing; }));
  EXPECT_TRUE(app.Tap("picturePanel/btn"));
  EXPECT_EQ(ReplayState(), State::FinishPlaying);
  app.Step();
  EXPECT_TRUE(app.Tap("Panel_PaintDetail/likeRoot"));
  EXPECT_TRUE(DataHelper::IsPicMyFavourite("cottage"));
  EXPECT_FALSE(app.Find("Panel_PaintDetail/btn_enter")->IsActiveInTree());
  app.SendKey("Escape");
  StepFor(app, 0.5f);
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_PaintDetail"));

  // The large view is closed 0 to 11 frames after it was opened. Afterwards, another picture must open
  // normally.
  for (int frames = 0; frames < 12; ++frames) {
    SCOPED_TRACE(frames);
    open("cottage");
    for (int i = 0; i < frames; ++i)
      app.Step();
    UIManager::Instance()->HideWindow("Panel_PaintDetail", false);
    EXPECT_EQ(ReplayState(), State::None);
  }
  ScreenOpeners::StartPicture("cat", false);
  EXPECT_TRUE(WaitForWindow("Panel_PaintView"));
}

TEST_F(LargeView, ShowsAPictureDespiteAFullDisk)
{
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  Files::Delete("PicTex/cottage_PL.png");
  Files::Delete("PicTex/cottage_PH.png");
  Files::WaitForAll();
  Files::SetFault(
      [](Files::Step step, const std::string&) { return step == Files::Step::Write ? ENOSPC : 0; });
  ShowLarge("cottage");
  EXPECT_TRUE(app.StepUntil([] { return ReplayState() == PaintPlaybackController::State::Playing; }));
  EXPECT_FALSE(UIManager::Instance()->IsWindowShown("Panel_MessageBox"));
  Files::SetFault({});
}

TEST_F(LargeView, ReportsSharingAndSavingToAnalytics)
{
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  for (const std::string action : {"share", "save"}) {
    ShowLarge("cottage");
    ASSERT_TRUE(WaitForWindow("Panel_PaintDetail"));
    ASSERT_TRUE(app.StepUntil([] { return ReplayState() == PaintPlaybackController::State::Playing; }));
    EXPECT_TRUE(app.Tap("picturePanel/btn"));
    app.Step();
    Reports reports;
    reports.Take();
    EXPECT_TRUE(app.Tap("Panel_PaintDetail/btn_" + action));
    EXPECT_NE(reports.Take().find(R"(v_detail_page {"e_action":")" + action), std::string::npos) << action;
    UIManager::Instance()->HideWindow("Panel_ShareAndSaveView", false);
    UIManager::Instance()->HideWindow("Panel_PaintDetail", false);
  }
}

TEST_F(FinishScreenshots, SaveAFilmStripOfTheLargeViewForVisualChecks)
{
  const char* const folder = std::getenv("VESSA_SHEETS");
  if (!folder)
    GTEST_SKIP();
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  ShowLarge("cottage");
  FilmStrip strip(app, 0.4f, 8, 270);
  strip.Record(3);
  app.Tap("picturePanel/btn");
  strip.Record(0.8f);
  EXPECT_TRUE(strip.Save(std::string(folder) + "/detail.png"));
}

using PictureRepair = FinishScreen;

TEST_F(PictureRepair, AllowsTheGameToQuitWhileTheLoadingMaskIsVisible)
{
  Waiting& window = UIManager::Instance()->GetObject().AddChild("window").Add<Waiting>();
  window.mask.emplace(window, [] {});
  EXPECT_TRUE(WaitForWindow("Panel_LoadingMask"));
}

TEST_F(PictureRepair, RestoresMissingFilesAndKeepsThePaintingOrder)
{
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  Files::WaitForAll();
  PictureSaveData record = *FileHelper::LoadPicSaveData("cottage");
  const std::vector<StepInfo> painted = record.record.steps;
  const std::string thumbnail = Files::Read("PicTex/cottage_PL.png");
  const auto recover = [&] {
    std::optional<bool> result;
    PaintRecoverTools::RecoverPic(this, "cottage", [&](bool success) { result = success; });
    app.StepUntil([&] { return result.has_value(); });
    return result == true;
  };
  const auto ids = [](const std::vector<StepInfo>& steps) {
    std::vector<int> rooms;
    for (const StepInfo& step : steps)
      rooms.push_back(step.roomID);
    return rooms;
  };

  // Damages the saved steps: the order is reversed, two rooms are missing and one is there twice.
  std::ranges::reverse(record.record.steps);
  record.record.steps.resize(painted.size() - 2);
  record.record.steps.push_back(record.record.steps.front());
  const std::vector<int> before = ids(record.record.steps);
  FileHelper::SavePicData(record);
  Files::Delete("PicTex/cottage_PL.png");
  EXPECT_TRUE(DataHelper::IsPicShouldRecover("cottage"));
  EXPECT_TRUE(recover());
  EXPECT_FALSE(DataHelper::IsPicShouldRecover("cottage"));
  EXPECT_EQ(Files::Read("PicTex/cottage_PL.png"), thumbnail);
  std::vector<int> after = ids(FileHelper::LoadPicSaveData("cottage")->record.steps);
  EXPECT_EQ(after.size(), before.size() + 2);
  after.resize(before.size());
  EXPECT_EQ(after, before);

  Files::Delete("PicSave/cottage.pg");
  EXPECT_TRUE(recover());
  EXPECT_EQ(FileHelper::LoadPicSaveData("cottage")->record.steps.size(), painted.size());

  Files::Delete("PicTex/cottage_PL.png");
  Files::WaitForAll();
  Files::SetFault([](Files::Step, const std::string& path) { return path.ends_with("_PL.png") ? EIO : 0; });
  EXPECT_FALSE(recover());
  Files::SetFault({});
}
