#include "engine/base/Clock.h"
#include "engine/kit/StepFor.h"
#include "framework/GameSystem.h"
#include "tests/sdk/PhoneTest.h"

using namespace vessa;

namespace {

// Records the events around an ad, and the game time at which the game is paused and resumed.
class VideoAds : public PhoneTest {
protected:
  VideoAds()
  {
    GameSystem::Instance();
    GameSystem::onApplicationPauseCallback.Subscribe(this, &VideoAds::OnPause);
    sdk.PlayVideoComplete.Set(this, [this] { notes += "seen "; });
    sdk.VideoPlayFailed(this, [this] { notes += "failed "; });
    sdk.PlayInterstitialComplete.Set(this, [this] { notes += "closed "; });
    SDKManager::OnAppReturnFront.Subscribe(this, &VideoAds::OnReturn);
  }
  void OnPause(bool paused)
  {
    notes += paused ? "pause " : "resume ";
    (paused ? gameTimeAtPause : gameTimeAtResume) = Clock::GameTime();
  }
  void OnReturn(int count) { notes += "back" + std::to_string(count) + " "; }

  std::string notes;
  double gameTimeAtPause = 0, gameTimeAtResume = 0;
};

TEST_F(VideoAds, PauseTheGameWhileTheyPlay)
{
  const double start = Clock::RealTime();
  sdk.ShowRewardVideo("null");
  EXPECT_EQ(notes, "");
  EXPECT_TRUE(app.StepUntil([&] { return notes == "pause resume seen "; }));
  EXPECT_EQ(gameTimeAtPause, gameTimeAtResume);
  EXPECT_NEAR(Clock::RealTime() - start, 3, 0.1);
}

TEST_F(VideoAds, CanFailAfterTheyStarted)
{
  const double start = Clock::RealTime();
  phone.SetAnswer("ShowRewardVideo", PhoneAnswer::Failed, 26);
  sdk.ShowRewardVideo("null");
  EXPECT_TRUE(app.StepUntil([&] { return notes == "pause resume failed "; }, 30));
  EXPECT_NEAR(Clock::RealTime() - start, 26, 0.1);
}

TEST_F(VideoAds, DoNotPauseTheGameIfNoneStarts)
{
  phone.SetAnswer("ShowRewardVideo", PhoneAnswer::Never);
  sdk.ShowRewardVideo("null");
  StepFor(app, 5);
  EXPECT_EQ(notes, "");
}

TEST_F(VideoAds, FailWhileAnotherAdIsShown)
{
  sdk.ShowInterstitialAD("null", 0, 0);
  sdk.ShowRewardVideo("null");
  EXPECT_TRUE(app.StepUntil([&] { return notes == "pause resume failed closed "; })) << notes;
}

TEST_F(VideoAds, DoNotPreventQuittingTheGame)
{
  sdk.ShowRewardVideo("null");
  app.Step();
  EXPECT_TRUE(app.IsPaused());
  app.RequestQuit();
  EXPECT_FALSE(app.IsPaused());
  EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(VideoAds, LeaveAHiddenGamePaused)
{
  sdk.ShowRewardVideo("null");
  app.Step();
  app.SetPaused(true);
  StepFor(app, 4);
  EXPECT_EQ(notes, "pause ");
  app.SetPaused(false);
  app.Step();
  app.Step();
  EXPECT_EQ(notes, "pause resume seen back1 ");
}

}  // namespace
