#pragma once

#include "framework/SceneSingleton.h"
#include "framework/events/Opening.h"

namespace vessa {

struct AfterSavePaintedDataArgs;
struct ClickEnterGameArgs;
struct ExitPaintArgs;

// Decides when the player's data is written: whenever the program could be ended, and when a picture is
// opened or left. What has not been loaded yet is never written.
class DataSaver : public SceneSingleton<DataSaver> {
public:
  bool CanSaveData() const;
  void SaveData();

protected:
  void OnInit() override;

private:
  void OnPause(bool isPaused);
  void OnLeaveGame();
  void OnQuit();
  void OnClickEnterGame(const ClickEnterGameArgs&) { SaveData(); }
  void OnExitPaint(const ExitPaintArgs& args);
  void OnAfterSavePaintedData(const AfterSavePaintedDataArgs&);
  Routine SaveAndQuit();

  bool m_isSaving = false;
  bool m_isQuitting = false;
};

}  // namespace vessa
