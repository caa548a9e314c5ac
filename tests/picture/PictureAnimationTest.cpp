#include <cstdlib>
#include <random>
#include <ranges>
#include <span>

#include "data/PathDefine.h"
#include "engine/drawing/Resources.h"
#include "engine/kit/Counts.h"
#include "engine/kit/FilmStrip.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Scenes.h"
#include "engine/video/VideoReader.h"
#include "framework/pools/PoolManager.h"
#include "loading/GameAssetBackgroundLoader.h"
#include "net/NetUrlDefine.h"
#include "paint/APAnimationController.h"
#include "paint/APScene.h"
#include "picture/EndingFrameHelper.h"
#include "picture/GameStartController.h"
#include "picture/PaintPlaybackController.h"
#include "picture/PaintPlaybackFrameRenderer.h"
#include "sample/SampleServer.h"
#include "tests/paintview/PaintScreen.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

struct PictureAnimation : PictureRun {
  explicit PictureAnimation(const RunOptions& options = {}) : PictureRun(options)
  {
    HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  }

  APAnimationController& Scene() { return *APAnimationController::Instance(); }
  int CountAwake()
  {
    return int(
        std::ranges::count_if(Scene().GetAreas(), [](const APAreaMark* area) { return area->IsAwake(); }));
  }
  void Open(const std::string& name)
  {
    constexpr int animated = 24;
    // Waits until the gallery has loaded its list.
    ASSERT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(0); }));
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

// The animated scene is loaded late. All colours except the last are painted before it is available.
struct LatePictureAnimation : PictureAnimation {
  void PaintWith(SampleFault fault)
  {
    fault.path = "/cat-and-clock.aba";
    server->AddFault(fault);
    Open("cat-and-clock");
    const auto& groups = PaintController::Instance()->GetCurrentPaintTextureData()->roomGroups;
    for (std::size_t i = 0; i + 1 < groups.size(); ++i)
      PaintController::Instance()->PaintRoomGroup(groups[i]->groupID, false, {});
  }
  void CheckScene()
  {
    ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }, 60));
    const int areas = int(Scene().GetAreas().size());
    EXPECT_TRUE(app.StepUntil([&] { return CountAwake() > 0; }));
    EXPECT_LT(CountAwake(), areas);
    PaintAll();
    EXPECT_TRUE(app.StepUntil([&] { return CountAwake() == areas; }));
  }
};

// Opens, paints, repairs, replays and leaves pictures at random moments.
struct FinishedAnimation : PictureAnimation {
  void Step(int frames)
  {
    for (int i = 0; i < frames; ++i) {
      app.Step();
      if (!Scene().HasScene())
        continue;
      const std::string& name = Scene().GetAreas().at(0)->GetObject().GetAbove<APRoot>()->GetObject().name;
      ASSERT_TRUE(name == PaintController::Instance()->GetCurrentPicNameID() ||
                  name == PaintPlaybackController::Instance()->CurrentPicNameID())
          << name;
    }
  }
  // Serves the picture with unreadable lines, and a correct backup of the lines.
  void Damage(const std::string& name)
  {
    const std::string file = "vessa/1.0/pictures/" + name + ".npic";
    ImageData data = *ImageDataParser::ToImageData(Resources::ReadBytes("sample/files/" + file).value());
    const NetUrl url = NetUrlDefine::GetBackupImageDataTextureUrl(name, false);
    server->SetFile(url.GetContent().substr(1), std::exchange(data.imageBytes, "no image"));
    server->SetFile(file, ImageDataParser::ToImageDataBytes(data));
  }
  void PaintSome()
  {
    PaintController& painting = *PaintController::Instance();
    const PaintTextureData* const picture = painting.GetCurrentPaintTextureData();
    const std::vector<RoomGroupPtr> groups = picture ? picture->roomGroups : std::vector<RoomGroupPtr>();
    const std::size_t colours = groups.empty() ? 0 : random() % (groups.size() * 2);
    for (std::size_t i = 0; i < std::min(colours, groups.size()); ++i)
      painting.PaintRoomGroup(groups[i]->groupID, false, {});
  }
  void StartPicture(const std::string& name)
  {
    picture = name;
    ScreenOpeners::StartPicture(name, false);
    Step(1);
  }
  void GoHome()
  {
    const auto isHome = [&] {
      return GameStartController::Instance()->GetState(picture) == PictureLoadState::Idle &&
             PaintController::Instance()->GetCurrentState() == PaintController::State::None &&
             !UIManager::Instance()->IsWindowShown("Panel_PaintDetail") &&
             UIManager::Instance()->IsWindowShown("GameMainWindow");
    };
    for (int i = 0; i < 40 && !isHome(); ++i) {
      app.SendKey("Escape");
      Step(30);
      CatchUpWithWorkers();  // waits for background threads, since the loop has a limited number of frames
    }
    ASSERT_TRUE(isHome());
    Step(60);
    EXPECT_FALSE(Scene().HasScene());
    EXPECT_TRUE(Scene().GetAreas().empty());
  }

  std::mt19937 random{31};
  std::string picture;  // the picture that was started last
};

struct DrawnPictureAnimation : PictureAnimation {
  DrawnPictureAnimation() : PictureAnimation({.drawing = Drawing::Headless, .pixelScale = 0.5f}) {}
};

}  // namespace

TEST_F(PictureAnimation, PlaysAfterTheLastStrokeAndInTheReplay)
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

// After the last stroke of a story's picture, the story's text must appear without a touch, and the scene
// must stay animated.
TEST_F(PictureAnimation, PlaysOnTheFinishScreensOfAStory)
{
  Open("whale-and-lighthouse");
  ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }));
  PaintAll();
  ASSERT_TRUE(WaitForWindow("Panel_FinishTransView"));
  const int areas = int(Scene().GetAreas().size());
  for (int i = 0; i < 60; ++i) {
    app.Step();
    ASSERT_EQ(CountAwake(), areas);
  }
  ASSERT_TRUE(app.Tap("Panel_FinishTransView/btn_continue"));
  ASSERT_TRUE(WaitForWindow("Panel_StoryFinish"));
  const PaintPlaybackController& replay = *PaintPlaybackController::Instance();
  ASSERT_TRUE(
      app.StepUntil([&] { return replay.CurrentState() == PaintPlaybackController::State::Playing; }));
  StepFor(app, 1);
  EXPECT_LT(CountAwake(), areas);
  PaintPlaybackHelper::BreakAndResetPlayback();
  EXPECT_EQ(CountAwake(), areas) << "a replay that is broken off leaves nothing asleep";
}

// On the finish screen, the player touches a locked picture but refuses the video. The scene of the finished
// picture must still be released when the player leaves.
TEST_F(PictureAnimation, IsReleasedOnLeavingEvenIfAnotherPictureWasPrepared)
{
  const std::string name = "cat-and-clock";
  const GameAssetBackgroundLoader& scenes = *GameAssetBackgroundLoader::Instance();
  Open(name);
  ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }));
  PaintAll();
  ASSERT_TRUE(app.StepUntil([&] { return app.Tap("Panel_PaintView/next"); }, 20));
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  GameStartController::Instance()->StartGame("cottage", true);
  StepFor(app, 1);
  GameStartController::Instance()->StopGame("cottage");
  EXPECT_TRUE(scenes.GetAPSceneBundle(name));
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  EXPECT_FALSE(scenes.GetAPSceneBundle(name));
}

TEST_F(PictureAnimation, IsNotDownloadedAfterLeavingThePicture)
{
  Open("cat-and-clock");
  app.SendKey("Escape");
  ASSERT_TRUE(app.StepUntil(
      [] { return PaintController::Instance()->GetCurrentState() == PaintController::State::None; }));
  StepFor(app, 2);
  server->AddFault({.path = ".aba", .status = 500});
  const std::string name = "koi-and-frog";
  ScreenOpeners::StartPicture(name, false);
  const GameStartController& starts = *GameStartController::Instance();
  ASSERT_TRUE(app.StepUntil([&] { return starts.GetState(name) == PictureLoadState::ProcessingImageData; }));
  GameStartController::Instance()->StopGame(name);
  StepFor(app, 1);
  server->TakeLog();  // ignores a request that was sent before the picture was left
  StepFor(app, 15);
  for (const SampleRequest& request : server->TakeLog())
    EXPECT_FALSE(request.path.ends_with("/" + name + ".aba"));
}

TEST_F(LatePictureAnimation, StartsFinishedPartsWhenItArrives)
{
  PaintWith({.delay = 10});
  EXPECT_FALSE(Scene().HasScene());
  CheckScene();
}

TEST_F(LatePictureAnimation, StartsAfterTwoFailedDownloads)
{
  PaintWith({.times = 2, .status = 500});
  CheckScene();
  EXPECT_EQ(std::ranges::count_if(
                server->TakeLog(),
                [](const SampleRequest& request) { return request.path.ends_with("/cat-and-clock.aba"); }),
            3);
}

TEST_F(LatePictureAnimation, PictureFinishesNormallyIfDownloadsFail)
{
  PaintWith({.status = 500});
  PaintAll();
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  EXPECT_FALSE(Scene().HasScene());
  EXPECT_TRUE(app.StepUntil([] {
    return PaintPlaybackController::Instance()->CurrentState() ==
           PaintPlaybackController::State::FinishPlaying;
  }));
}

TEST_F(FinishedAnimation, PlaysInTheLargeView)
{
  picture = "mill-and-hares";
  Open(picture);
  PaintAll();
  Step(60);
  GoHome();
  ASSERT_TRUE(DataHelper::IsPictureHasFinished(picture));
  ShowLarge(picture);
  ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }, 30));
  const PaintPlaybackController& replay = *PaintPlaybackController::Instance();
  ASSERT_TRUE(app.StepUntil(
      [&] { return replay.CurrentState() == PaintPlaybackController::State::FinishPlaying; }, 60));
  EXPECT_EQ(CountAwake(), int(Scene().GetAreas().size()));
  GoHome();
}

TEST_F(FinishedAnimation, NeverAppearsInAnotherPicture)
{
  const int visits = std::getenv("FULL_TESTS") ? 500 : 15;
  const std::vector<std::string> names = {"cat-and-clock", "cottage", "koi-and-frog", "mill-and-hares"};
  Damage("koi-and-frog");
  Open(names[0]);
  // Finishes a picture first, because an event opens after that and adds objects to the gallery.
  PaintAll();
  GoHome();
  DataHelper::DeletePicSaveData(names[0], true);
  StartPicture(names[0]);
  // Fills the pool of paint bursts in advance, because it otherwise grows until late in the test. At most 162
  // were in use at once.
  std::vector<IPoolObject*> bursts(300);
  for (IPoolObject*& burst : bursts)
    burst = PoolManager::Instance()->TakeOut("effects/PaintBurst");
  for (IPoolObject* const burst : bursts)
    burst->PutBack();
  std::vector<Counts> counts;  // object counts after each visit
  for (int visit = 0; visit < visits && !HasFailure(); ++visit) {
    SCOPED_TRACE(visit);
    server->AddFault({.path = ".aba", .times = 1, .delay = double(random() % 4)});
    Step(int(random() % 90));
    PaintSome();
    Step(int(random() % 300));
    GoHome();
    const std::string& next = names[random() % names.size()];
    if (random() % 3 == 0) {
      ShowLarge(next);
      Step(int(random() % 200));
      GoHome();
    }
    counts.push_back(Counts::Now());
    if (DataHelper::IsPictureHasFinished(next))
      DataHelper::DeletePicSaveData(next, true);
    StartPicture(next);
  }
  GoHome();

  // Object counts must not grow with the number of visits. The first 300 visits fill the pools, and the
  // lowest of several counts ignores messages that are shown only sometimes.
  constexpr std::size_t warm = 300, several = 50;
  if (counts.size() < warm + 2 * several)
    return;
  const auto findFewest = [&](int Counts::*count, std::size_t begin) {
    return std::ranges::min(std::span(counts).subspan(begin, several) | std::views::transform(count));
  };
  const auto growth = [&](int Counts::*count) {
    return findFewest(count, counts.size() - several) - findFewest(count, warm);
  };
  EXPECT_LE(growth(&Counts::objects), 50);
  EXPECT_LE(growth(&Counts::components), 50);
  EXPECT_LE(growth(&Counts::subscriptions), 2);
  EXPECT_LE(growth(&Counts::routines), 1);
  EXPECT_LE(growth(&Counts::textures), 4) << "thumbnails that show";
}

TEST_F(DrawnPictureAnimation, IsCompleteInTheReplayVideo)
{
  ASSERT_TRUE(app.StepUntil([] { return !EndingFrameHelper::Instance()->IsNeedLoadEndingFrame(); }));
  const std::string name = "cat-and-clock";
  Open(name);
  ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }));
  PaintAll();
  ASSERT_TRUE(app.StepUntil([&] { return app.Find("Panel_PaintView/next")->IsActiveInTree(); }));
  app.Tap("Panel_PaintView/next");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  app.Tap("finishPicPanel/btn");
  ASSERT_TRUE(app.StepUntil([&] { return app.Find("btn_share")->IsActiveInTree(); }, 60));
  const int rooms = PaintPlaybackHelper::CountRooms();
  app.Tap("btn_share");
  ASSERT_TRUE(WaitForWindow("Panel_ShareAndSaveView"));
  app.Tap("Panel_ShareAndSaveView/btn_video");
  const PaintPlaybackController& replay = *PaintPlaybackController::Instance();
  ASSERT_TRUE(
      app.StepUntil([&] { return replay.CurrentState() == PaintPlaybackController::State::Playing; }));
  const double living = replay.GetLivingTime();
  EXPECT_GT(living, 1.4);
  for (int i = 0; i < 1000 && !ScreenOpeners::IsVideoExist(name); ++i) {
    app.Step(1 / 15.0f);  // half the film's frame rate
    CatchUpWithWorkers();
  }
  ASSERT_TRUE(ScreenOpeners::IsVideoExist(name));

  VideoReader& film = Scenes::Current().AddChild("film").Add<VideoReader>();
  film.Prepare(PathDefine::GetVideoCachePath(name + ".mp4"));
  ASSERT_TRUE(app.StepUntil([&] { return film.GetTexture() != nullptr; }));
  // Number of frames besides the living scene: 2 before the replay, those of the replay and 50 of the ending.
  const int others = 2 + PaintPlaybackRecordContextData().CountPaintFrames(rooms) + 50;
  EXPECT_NEAR(film.GetLength(), living + others / 30.0, 0.1);
}

TEST_F(DrawnPictureAnimation, SavesAFilmStripOfItsFinishForVisualChecks)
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

TEST_F(DrawnPictureAnimation, SavesAFilmStripOfAStoryForVisualChecks)
{
  if (!GetSheetFolder())
    GTEST_SKIP();
  Open("whale-and-lighthouse");
  ASSERT_TRUE(app.StepUntil([&] { return Scene().HasScene(); }));
  PaintAll();
  engine::FilmStrip strip(app, 0.3f, 10, 270);
  strip.Record(9);
  app.Tap("Panel_FinishTransView/btn_continue");
  strip.Record(12);
  EXPECT_TRUE(strip.Save(std::string(GetSheetFolder()) + "/living-story.png"));
}
