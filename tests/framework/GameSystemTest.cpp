/*
 * Checks what GameSystem does when the application pauses, resumes, is asked to quit or changes
 * its time scale. A listener adds a note for each pause callback, so one string proves both the
 * calls and their order. The quit test starts the application repeatedly on one data folder to see
 * what was saved.
 */
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/files/Preferences.h"
#include "framework/GameSystem.h"

using namespace vessa;

namespace {

struct Listener : Tracked {
  Listener()
  {
    GameSystem::onApplicationPauseCallback.Subscribe(this, &Listener::OnPause);
    GameSystem::Instance()->onPauseGame.Subscribe(this, &Listener::OnPauseGame);
    GameSystem::Instance()->onResumeGame.Subscribe(this, &Listener::OnResumeGame);
    GameSystem::onApplicationPauseCallbackEngine.Subscribe(this, &Listener::OnPause);
  }
  void OnPause(bool paused) { notes += paused ? "pause " : "resume "; }
  // The note is written only if IsInApp has already changed, so a flag set too late would leave a
  // gap in the text.
  void OnPauseGame() { notes += GameSystem::IsInApp() ? "" : "game pauses "; }
  void OnResumeGame() { notes += GameSystem::IsInApp() ? "game goes on " : ""; }
  void SaveAndEnd() { Application::Quit(); }

  std::string notes;
};

TEST(GameSystem, ReportsPauseAndResumeInOrder)
{
  Application app;
  Listener listener;
  app.SetPaused(true);
  app.SetPaused(false);
  EXPECT_EQ(listener.notes, "pause game pauses pause resume game goes on resume ");
}

TEST(GameSystem, ClosingTheWindowSavesAndQuits)
{
  const std::string folder = testing::TempDir() + "closing";
  {
    Application app({.dataFolder = folder});
    Preferences::Set("key", 7);
    app.RequestQuit();
    EXPECT_TRUE(Application::IsQuitting()) << "during the start";
  }
  // Quitting must work without a subscriber, and also when the subscriber calls Quit itself.
  for (const bool hasSaver : {false, true}) {
    Application app({.dataFolder = folder});
    Listener listener;
    if (hasSaver)
      GameSystem::Instance()->onApplicationWillQuitCallback.Subscribe(&listener, &Listener::SaveAndEnd);
    Preferences::Set("key", 8);
    app.SetPaused(true);
    // Asked while paused, the application must leave the pause and still quit.
    app.RequestQuit();
    EXPECT_TRUE(Application::IsQuitting());
    EXPECT_FALSE(app.IsPaused());
  }
  Application app({.dataFolder = folder});
  // A fresh application reads 8 from the folder, so the value was written when the earlier ones
  // closed.
  EXPECT_EQ(Preferences::Get("key"), 8);
  EXPECT_TRUE(Application::Current());
}

TEST(GameSystem, TreatsNegativeTimeScalesAsZero)
{
  Application app;
  GameSystem::SetTimeScale(-1);
  app.Step(1);
  EXPECT_EQ(Clock::GameTime(), 0);
  GameSystem::SetTimeScale(2);
  app.Step(1);
  EXPECT_EQ(Clock::GameTime(), 2);
}

}  // namespace
