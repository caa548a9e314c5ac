#pragma once

#include "framework/SceneSingleton.h"

namespace vessa {

// Reports when the game is paused, continued or ended, and sets its speed. Other managers subscribe to its
// events.
class GameSystem : public SceneSingleton<GameSystem> {
public:
  int screenWidth() const { return m_screenWidth; }  // screen width in pixels when the program started
  int screenHeight() const { return m_screenHeight; }
  // False while the game is paused: the window is minimised, or another screen of the phone covers the game.
  static bool IsInApp();

  static void SetTimeScale(float scale);
  // Raises onApplicationWillQuitCallback, on which the data saver saves everything and ends the program.
  // Without a listener the program ends at once.
  void QuitGame();

  // Raised with true when a pause begins and with false when it ends. onApplicationPauseCallbackEngine is
  // raised last, for listeners that must run after the game's own managers.
  static Event<bool> onApplicationPauseCallback;
  static Event<bool> onApplicationPauseCallbackEngine;
  // Raised before the game ends or pauses, because the system can kill a paused game. Listeners complete what
  // the player has started, so that the result is saved.
  static Event<> onBeforeLastSave;
  Event<> onPauseGame;
  Event<> onResumeGame;
  Event<> onApplicationWillQuitCallback;

private:
  void OnInit() override;
  void OnPause(bool pause);

  bool m_isPause = false;
  int m_screenWidth = 0;
  int m_screenHeight = 0;

  REFLECT_FIELDS(GameSystem)
};

}  // namespace vessa
