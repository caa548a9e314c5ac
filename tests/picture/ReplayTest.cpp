/*
 * Checks how the replay of a painted picture copes with disturbances, how long it runs and how a
 * touch ends it. The first and the last test paint a picture to its end and then open its large
 * view, which starts the replay. The other test drives PaintPlaybackHelper directly: Preprocess,
 * wait for Ready, Play, then reset. Both of the later tests follow the state of the one shared
 * PaintPlaybackController, so each pass must leave or reset the replay before the next one begins.
 */
#include <cstdlib>

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/base/Random.h"
#include "engine/files/Files.h"
#include "engine/kit/Counts.h"
#include "engine/kit/SlowWorkers.h"
#include "engine/kit/StepFor.h"
#include "engine/net/HttpClient.h"
#include "loading/DataCacheManager.h"
#include "net/NetAssetDataProxy.h"
#include "picture/PaintPlaybackController.h"
#include "sample/SampleServer.h"
#include "tests/picture/PictureRun.h"
#include "tools/pictures/TestPicture.h"

using namespace vessa;

namespace {

struct ReplayTest : PictureRun {
  void Wait(float seconds) { StepFor(app, seconds); }
  // Does one random thing that can get in the way of a replay. The results of the taps are
  // dropped, because at a random moment a button may be missing, which is no failure here.
  void Meet(const std::string& picture)
  {
    switch (Random::Range(0, 6)) {
      case 0:
        return app.SendKey("Escape");
      case 1:
        return (void)app.Tap("picturePanel/btn");
      case 2:
        return (void)app.Tap("btn_playback");
      case 3:
        app.SetPaused(true);
        app.Step();
        return app.SetPaused(false);
      case 4:
        return Files::Save(PathDefine::GetPicSaveDataPath(picture), "broken");
      case 5:
        return PaintPlaybackHelper::Preprocess(picture, [](bool) {});
    }
  }
  void GoBack()
  {
    // The condition acts by itself: each check sends the back key and lets 0.2 seconds pass, so
    // windows that lie on each other close one by one. The key is sent at least once, even if the
    // main window is already on top.
    const auto isHome = [&] {
      app.SendKey("Escape");
      Wait(0.2f);
      return UIManager::Instance()->GetCurrentTopWindow() ==
             UIManager::Instance()->GetWindow("GameMainWindow");
    };
    ASSERT_TRUE(app.StepUntil(isHome, 30));
  }
};

}  // namespace

TEST_F(ReplayTest, NextPictureOpensAfterAnInterruptedReplay)
{
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  const std::vector<std::string> pictures = {"cottage", "cat"};
  for (const std::string& picture : pictures) {
    Finish(picture);
    ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
    GoBack();
  }
  const SlowWorkers slow;
  const int times = std::getenv("FULL_TESTS") ? 200 : 20;
  // A failed ASSERT in GoBack leaves only GoBack, so the loop has to ask HasFailure to stop. The
  // number i is both seed and trace, so a report names the seed that repeats the random choices.
  for (int i = 0; i < times && !HasFailure(); ++i) {
    SCOPED_TRACE(i);
    Random::Seed(i);
    ShowLarge(pictures[i % 2]);
    for (int meetings = Random::Range(0, 4); meetings > 0; --meetings) {
      Wait(Random::Range(0.0f, 1.2f));
      Meet(pictures[i % 2]);
    }
    UIManager::Instance()->HideWindow("Panel_PaintDetail", false);
    ScreenOpeners::StartPicture("fish", false);
    EXPECT_TRUE(WaitForWindow("Panel_PaintView"));
    GoBack();
  }
  Wait(3);
  for (const std::string& picture : pictures)
    EXPECT_FALSE(DataCacheManager::Instance()->GetImageDataCache(picture)) << picture;
}

// The more strokes, the shorter the pause after each. With more than 200, one stroke is drawn in each frame.
TEST_F(ReplayTest, DurationDependsOnTheNumberOfStrokes)
{
  ASSERT_TRUE(WaitForWindow("GameMainWindow"));
  // Waits until the gallery has loaded its list.
  ASSERT_TRUE(app.StepUntil([] { return !NetDataHelper::IsNeedRequestData(0); }));
  // This is a copy, since names are taken out of it below. It must keep at least four names, one
  // for each case, so that no case meets a picture that an earlier one has prepared.
  std::vector<std::string> names = *NetDataHelper::GetNetPictureList(0);
  std::erase_if(names, &DataHelper::IsBuiltinPicData);
  const auto server =
      std::make_shared<SampleServer>(SampleContent::Load(&SampleContent::ReadShipped).value());
  HttpClient::SetTransport(".test", std::make_shared<SampleTransport>(server));
  const PaintPlaybackController& replay = *PaintPlaybackController::Instance();
  using State = PaintPlaybackController::State;
  // The wanted frames are strokes times frames per stroke: 50 * 6 = 300, 51 * 3 = 153, 200 * 2 =
  // 400 and 201 * 1 = 201. The pairs 50 and 51, and 200 and 201, lie on both sides of a change of
  // pace.
  for (const auto& [rooms, wanted] : {std::pair(50, 300), {51, 153}, {200, 400}, {201, 201}}) {
    SCOPED_TRACE(rooms);
    const std::string picture = names.back();
    names.pop_back();
    server->SetFile(
        NetAssetDataProxy::Get()->GetPicAssetConfig(picture)->npicUrl,
        pictures::MakeTestPicture({.rooms = rooms, .colours = 2, .width = 512, .height = 512}).file);
    PaintPlaybackHelper::Preprocess(picture, [](bool success) { EXPECT_TRUE(success); });
    ASSERT_TRUE(app.StepUntil([&] { return replay.CurrentState() == State::Ready; }));
    PaintPlaybackHelper::Play(picture, true, [] {});
    int frames = 0;
    for (; replay.CurrentState() == State::Playing; ++frames)
      app.Step();
    EXPECT_NEAR(frames, wanted, 2);
    PaintPlaybackHelper::BreakAndResetPlayback();
  }
}

TEST_F(ReplayTest, CanBeSkippedByATouchAtAnyTime)
{
  Finish("cottage");
  ASSERT_TRUE(WaitForWindow("Panel_PaintFinish"));
  GoBack();
  const PaintPlaybackController& replay = *PaintPlaybackController::Instance();
  using enum PaintPlaybackController::State;
  for (const auto state : {ProcessTex, Ready, Playing}) {
    SCOPED_TRACE(int(state));
    ShowLarge("cottage");
    ASSERT_TRUE(WaitForWindow("Panel_PaintDetail"));
    ASSERT_TRUE(app.StepUntil([&] { return replay.CurrentState() == state; }));
    const SceneObject& others = *app.Find("Panel_PaintDetail")->Find("otherPanel");
    EXPECT_FALSE(others.IsActive());
    EXPECT_TRUE(app.Tap("picturePanel/btn"));
    EXPECT_TRUE(others.IsActive());
    // The touch must end the replay within half a second, whichever of the three states it met.
    // The other buttons appear at once and must still be there afterwards.
    EXPECT_TRUE(app.StepUntil([&] { return replay.CurrentState() == FinishPlaying; }, 0.5f));
    EXPECT_TRUE(others.IsActive());
    GoBack();
  }
}
