#pragma once

#include "framework/SceneSingleton.h"

namespace vessa {

// The program as a whole: its pauses, its speed and its end.
class GameSystem : public SceneSingleton<GameSystem> {
public:
  int screenWidth() const { return m_screenWidth; }  // in pixels, at the start
  int screenHeight() const { return m_screenHeight; }
  // False while a pause lasts: the window is minimised, or something of the phone covers the game.
  static bool IsInApp();

  static void SetTimeScale(float scale);
  // Asks the data saver to save everything and end the program. Without one, the program ends at once.
  void QuitGame();

  // True: a pause begins. The second is for what must hear of a pause behind the game's own managers.
  static Event<bool> onApplicationPauseCallback;
  static Event<bool> onApplicationPauseCallbackEngine;
  // What the player has set going is brought to its end now, before it is saved.
  static Event<> onBeforeQuit;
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
