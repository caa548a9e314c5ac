#pragma once

#include "framework/SceneSingleton.h"
#include "framework/events/Opening.h"

namespace vessa {

struct AfterSavePaintedDataArgs;
struct ClickEnterGameArgs;
struct ExitPaintArgs;

// Decides when the player's data is written: whenever the program could be ended, when a picture is opened or
// left, and when a new day has begun. What has not been loaded yet is never written.
class DataSaver : public SceneSingleton<DataSaver> {
public:
  bool CanSaveData() const;
  void SaveData();

  // The game is about to end, by whatever way, and the disk still refuses some of the player's work. Who
  // hears it asks him, and the game goes on unless he quits all the same. Without a listener it ends.
  Event<> onWouldLose;
  void QuitAllTheSame();
  // For who would ask something else first. False: nothing is lost, as the disk may be well again.
  bool AskBeforeLoss();

protected:
  void OnInit() override;

private:
  void OnPause(bool isPaused);
  void OnLeaveGame();
  void OnNewDay();
  void OnQuit();
  void OnClickEnterGame(const ClickEnterGameArgs&) { SaveData(); }
  void OnExitPaint(const ExitPaintArgs& args);
  void OnAfterSavePaintedData(const AfterSavePaintedDataArgs&);
  bool MustAsk() const;
  Routine SaveAndQuit();

  bool m_isSaving = false;
  bool m_isQuitting = false;
  bool m_mayLose = false;
};

}  // namespace vessa
