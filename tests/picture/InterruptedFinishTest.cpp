#include <cstdlib>

#include "data/FileHelper.h"
#include "engine/files/Files.h"
#include "engine/kit/LastingFolder.h"
#include "framework/events/Paint.h"
#include "tests/picture/PictureRun.h"

using namespace vessa;

namespace {

// A reward for a finished picture. It is counted in a file, to detect lost or repeated rewards.
struct Reward : Tracked {
  Reward() { GameResponse::Paint::onFinishAllPaint.Subscribe(this, &Reward::OnFinishAllPaint); }
  void OnFinishAllPaint() { Files::Save("reward", std::to_string(Count() + 1), Files::Previous::Keep); }
  static int Count() { return std::atoi(Files::Read("reward").c_str()); }
};

void Expect(bool isFinished)
{
  EXPECT_EQ(DataHelper::IsPictureHasFinished("cottage"), isFinished);
  EXPECT_EQ(DataHelper::IsPicHaveFinished("cottage"), isFinished);
  EXPECT_EQ(Reward::Count(), isFinished ? 1 : 0);
}

void Come(Application& app, Call call)
{
  if (call == Call::Pause) {
    app.SetPaused(true);
    app.Step();
    Expect(true);
    app.SetPaused(false);
  } else if (call == Call::LostFocus) {
    app.SendFocus(false);
    app.Step();
    Expect(true);
    app.SendFocus(true);
  } else if (call == Call::Quit) {
    app.RequestQuit();
    EXPECT_TRUE(app.StepUntil([] { return Application::IsQuitting(); }));
    Expect(true);
  }
}

// Finishes a picture, steps the given number of frames and interrupts the game as `call` says. Returns false
// if the finish screen was already shown, so later frames need no test.
bool FinishMeanwhile(const std::string& folder, Call call, int frames)
{
  Application app({.dataFolder = folder});
  PictureGame game(app);
  const Reward reward;
  EXPECT_TRUE(game.WaitForWindow("GameMainWindow"));
  game.Finish("cottage");
  for (int i = 0; i < frames; ++i)
    app.Step();
  const bool isEarly = !UIManager::Instance()->IsWindowShown("Panel_PaintFinish");
  Come(app, call);
  if (call != Call::Quit) {
    EXPECT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
    Expect(true);
  }
  return isEarly;
}

}  // namespace

struct InterruptedFinish : testing::TestWithParam<Call> {};

TEST_P(InterruptedFinish, KeepsThePictureFinishedAndRewardedOnce)
{
  const int step = std::getenv("FULL_TESTS") ? 1 : 7;
  bool isEarly = true;
  for (int frames = 0; isEarly && !HasFailure(); frames += step) {
    SCOPED_TRACE(frames);
    const LastingFolder folder;
    isEarly = FinishMeanwhile(folder.path, GetParam(), frames);
    Application app({.dataFolder = folder.path});
    PictureGame game(app);
    const Reward reward;
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    Expect(true);
  }
}

INSTANTIATE_TEST_SUITE_P(, InterruptedFinish, testing::Values(Call::Pause, Call::LostFocus, Call::Quit));

// Copies the data folder in the frames after the last touch, as a kill would leave the folder. On the next
// start, the picture must be finished with its reward, or finish as soon as it is opened.
TEST(KilledGame, FinishesThePictureOnReopeningAtTheLatest)
{
  const LastingFolder folder;
  std::vector<std::unique_ptr<LastingFolder>> left;
  {
    Application app({.dataFolder = folder.path});
    PictureGame game(app);
    const Reward reward;
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    game.Finish("cottage");
    const int step = std::getenv("FULL_TESTS") ? 1 : 6;
    for (int frame = 0; !UIManager::Instance()->IsWindowShown("Panel_PaintFinish"); ++frame) {
      if (frame % step == 0)
        left.push_back(std::make_unique<LastingFolder>(folder.path));
      app.Step();
    }
    left.push_back(std::make_unique<LastingFolder>(folder.path));
    Files::WaitForAll();
    left.push_back(std::make_unique<LastingFolder>(folder.path));
  }
  int finished = 0;
  for (const auto& killed : left) {
    Application app({.dataFolder = killed->path});
    PictureGame game(app);
    const Reward reward;
    ASSERT_TRUE(game.WaitForWindow("GameMainWindow"));
    const bool isFinished = DataHelper::IsPictureHasFinished("cottage");
    Expect(isFinished);
    finished += isFinished;
    if (isFinished)
      continue;
    ScreenOpeners::StartPicture("cottage", false);
    ASSERT_TRUE(game.WaitForWindow("Panel_PaintView"));
    if (FileHelper::LoadPicSaveData("cottage"))
      ASSERT_TRUE(game.WaitForWindow("Panel_PaintFinish"));
    else  // the kill came before the first stroke was saved
      continue;
    Expect(true);
  }
  EXPECT_GT(finished, 0);
}
