#pragma once

#include <string>

#include "framework/ScreenOpeners.h"
#include "loading/DataManager.h"
#include "picture/GameStartLoadBackupAssetsController.h"

namespace vessa {

struct ExitPaintArgs;
struct PaintInitFinishArgs;
struct PaintInitProcessArgs;

// Loads a picture's file and opens the picture for painting. One picture at a time: a new start cancels the
// previous one. The event onPaintInitProcess reports a failure, but not a cancelled start.
class GameStartController : public SceneSingleton<GameStartController> {
public:
  // waitsForVideo: the picture is loaded, but not opened before EnterPreparedPicture().
  void StartGame(const std::string& picNameID, bool waitsForVideo = false);
  void StartAnew(const std::string& picNameID);  // opens the picture unpainted
  // Opens a picture that was started with waitsForVideo, at once or when it is loaded. Returns false if the
  // picture must be started again, because it is neither loaded nor being loaded.
  bool EnterPreparedPicture(const std::string& picNameID);
  void StopGame(const std::string& picNameID);  // cancels the start at any stage
  PictureLoadState GetState(const std::string& picNameID) const;

protected:
  void OnInit() override;

private:
  void Load(const std::string& picNameID);
  void OnProgress(const LoadProgressInfo& info);
  void OnLoaded(HeldImageData data, LoadResultType result);
  void EnterGame();
  void Paint(std::shared_ptr<const ImageData> data, bool isFirstAttempt);
  void OnDamage();
  void RepairWith(const GameStartLoadBackupAssetsController::Images& images);
  void ForgetFiles();
  void Fail(PaintInitProcessArgs reason);
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnExitPaint(const ExitPaintArgs& args);

  std::string m_picNameID;      // picture that is loading or was loaded last
  std::string m_openPicNameID;  // picture that is being painted, while another one can load
  PictureLoadState m_state = PictureLoadState::Idle;
  bool m_waitsForVideo = false;
  bool m_beginsAnew = false;
  int m_startNumber = 0;
  HeldImageData m_imageData;  // file of the picture; released when the picture is open
  std::unique_ptr<GameStartLoadBackupAssetsController> m_backups;
};

}  // namespace vessa
