#include "framework/GameSystem.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "framework/GameStatus.h"

namespace vessa {

constinit Event<bool> GameSystem::onApplicationPauseCallback;
constinit Event<bool> GameSystem::onApplicationPauseCallbackEngine;
constinit Event<> GameSystem::onBeforeLastSave;

void GameSystem::OnInit()
{
  const Vec2 size = Application::GetScreenSize();
  m_screenWidth = int(size.x);
  m_screenHeight = int(size.y);
  GameStatus::isPlayingPaintBucketEffect = GameStatus::isNowPaintintByTestTools = false;
  Log::SetOutput(LogLevel::Error);
  Subscribe(Application::onPause, &GameSystem::OnPause);
  Subscribe(Application::onQuitRequest, &GameSystem::QuitGame);
}

bool GameSystem::IsInApp()
{
  const GameSystem* const system = InstanceNotAutoCreate();
  return !system || !system->m_isPause;
}

void GameSystem::SetTimeScale(float scale)
{
  Clock::SetTimeScale(std::max(scale, 0.0f));
}

void GameSystem::QuitGame()
{
  Log::Guard("Error while preparing to quit", [] { onBeforeLastSave.Raise(); });
  if (onApplicationWillQuitCallback.CountListeners() > 0)
    return onApplicationWillQuitCallback.Raise();
  Preferences::Save();
  Application::Quit();
}

void GameSystem::OnPause(bool pause)
{
  if (pause)
    Log::Guard("Error while preparing to pause", [] { onBeforeLastSave.Raise(); });
  m_isPause = pause;
  onApplicationPauseCallback.Raise(pause);
  (pause ? onPauseGame : onResumeGame).Raise();
  onApplicationPauseCallbackEngine.Raise(pause);
}

}  // namespace vessa
