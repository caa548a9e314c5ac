#pragma once

#include "framework/SceneSingleton.h"

namespace vessa {

struct ExitPaintArgs;

// Decides when the player's data is saved: when the program pauses or ends, when a picture is opened, saved
// or closed, and when a new day begins. Data that isn't loaded yet is never saved.
class DataSaver : public SceneSingleton<DataSaver> {
public:
  bool CanSaveData() const;
  void SaveData();

  // Raised when the game is about to end but some of the player's work can't be written to disk. The listener
  // asks the player, and the game continues unless QuitAllTheSame() is called. Without a listener, or if
  // nobody could answer, the game ends.
  Event<> onWouldLose;
  void QuitAllTheSame();
  // Call this before asking the player whether to quit. Tries once more to write unsaved work. If some would
  // still be lost and the player can answer, raises onWouldLose and returns true.
  bool AskBeforeLoss();

protected:
  void OnInit() override;

private:
  void OnPause(bool isPaused);
  void OnLeaveGame();
  void OnNewDay();
  void OnQuit();
  void OnExitPaint(const ExitPaintArgs& args);
  void OnAfterSavePaintedData();
  bool MustAsk() const;
  Routine SaveAndQuit();

  bool m_isSaving = false;
  bool m_isQuitting = false;
  bool m_mayLose = false;
};

}  // namespace vessa
