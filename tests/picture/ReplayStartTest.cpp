#include <cstdlib>

#include "engine/kit/PictureSheet.h"
#include "engine/kit/StepFor.h"
#include "picture/PaintPlaybackController.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

// Compares the first frames of replays: the painting fades out for half a second, then the first strokes
// appear.
struct ReplayStart : PictureRun {
  using Film = std::vector<Pixels>;

  ReplayStart() : PictureRun({.drawing = Drawing::Headless, .pixelScale = 0.25f})
  {
    EXPECT_TRUE(WaitForWindow("GameMainWindow"));
  }
  // Saves all recorded frames if the environment variable VESSA_SHEETS names a folder.
  ~ReplayStart() override
  {
    const char* const folder = std::getenv("VESSA_SHEETS");
    const std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
    if (folder) {
      EXPECT_TRUE(sheet.Save(std::string(folder) + "/replays-" + name + ".png"));
    }
  }

  Film Record(const std::string& window)
  {
    const SceneObject* const replay = app.Find(window)->Find("img_replayPic");
    EXPECT_TRUE(app.StepUntil([&] { return replay->IsActive(); }, 20));
    Film film;
    for (int i = 0; i < frames; ++i) {
      film.push_back(app.Screenshot());
      sheet.Add(film.back());
      for (int step = 0; step < 4; ++step)
        app.Step();
    }
    return film;
  }
  void ExpectSame(const Film& first, const Film& next)
  {
    for (int i = 0; i < frames; ++i) {
      double sum = 0;
      for (std::size_t j = 0; j < first[i].bytes.size(); ++j)
        sum += std::abs(first[i].bytes[j] - next[i].bytes[j]);
      EXPECT_LT(sum / double(first[i].bytes.size()), 4) << "picture " << i;
    }
  }
  void EndReplay(const std::string& picture)
  {
    const auto isPlaying = [] {
      return PaintPlaybackController::Instance()->CurrentState() == PaintPlaybackController::State::Playing;
    };
    EXPECT_TRUE(app.StepUntil(isPlaying));
    EXPECT_TRUE(app.Tap(picture + "/btn"));
    StepFor(app, 1.5f);
  }
  // Compares the replay that starts automatically with two that are started by the button.
  void ExpectThree(const std::string& window, const std::string& picture, const std::string& button)
  {
    const Film first = Record(window);
    for (int i = 0; i < 2; ++i) {
      EndReplay(window + "/" + picture);
      ASSERT_TRUE(app.Tap(window + "/" + button));
      ExpectSame(first, Record(window));
    }
  }

  static constexpr int frames = 10;
  PictureSheet sheet{frames, 200};
};

}  // namespace

TEST_F(ReplayStart, LooksTheSameEachTimeForAPicture)
{
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  ExpectThree("Panel_PaintFinish", "finishPicPanel", "btn_playBack");
  app.SendKey("Escape");
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  ShowLarge("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintDetail"));
  ExpectThree("Panel_PaintDetail", "picturePanel", "btn_playback");
}

TEST_F(ReplayStart, LooksTheSameEachTimeForAStory)
{
  Finish("owl-wide-awake");
  ASSERT_TRUE(WaitForWindow("Panel_FinishTransView"));
  ASSERT_TRUE(app.StepUntil([&] { return app.Tap("Panel_FinishTransView/btn_continue"); }, 20));
  ASSERT_TRUE(WaitForWindow("Panel_StoryFinish"));
  ExpectThree("Panel_StoryFinish", "finishPicPanel", "btn_playBack");
}

// The share sheet shows the replay while a film is made. The replay must begin in the same way each time.
TEST_F(ReplayStart, LooksTheSameEachTimeInTheShareWindow)
{
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  EndReplay("Panel_PaintFinish/finishPicPanel");
  ASSERT_TRUE(app.Tap("Panel_PaintFinish/btn_share"));
  ASSERT_TRUE(WaitForWindow("Panel_ShareAndSaveView"));
  std::optional<Film> first;
  for (int i = 0; i < 3; ++i) {
    StepFor(app, 0.5f);
    ASSERT_TRUE(app.Tap("Panel_ShareAndSaveView/btn_video"));
    const Film film = Record("Panel_ShareAndSaveView");
    if (first)
      ExpectSame(*first, film);
    else
      first = film;
    ASSERT_TRUE(app.Tap("videoCreateComp/closeBtn"));
  }
}

using ReplayDrawing = ReplayStart;

// Each step of the replay draws only its own room. The result must equal the whole picture drawn at once.
TEST_F(ReplayDrawing, StepsAddUpToTheWholePicture)
{
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  PaintPlaybackController& replay = *PaintPlaybackController::Instance();
  const auto isDone = [&] { return replay.CurrentState() == PaintPlaybackController::State::FinishPlaying; };
  ASSERT_TRUE(app.StepUntil(isDone, 60));
  app.Step();
  const Pixels strokes = replay.Read();
  replay.Render();
  EXPECT_EQ(strokes.bytes, replay.Read().bytes);
}
