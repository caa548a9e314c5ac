#pragma once

#include <string>

#include "data/DataManager.h"
#include "framework/ScreenOpeners.h"
#include "picture/GameStartLoadBackupAssetsController.h"

namespace vessa {

struct ExitPaintArgs;
struct PaintInitFinishArgs;
struct PaintInitProcessArgs;

// Brings a picture from its file into the painting. One at a time: a new start takes the place of the one
// before.
class GameStartController : public SceneSingleton<GameStartController> {
public:
  // With waitsForVideo the picture is loaded and held until EnterPreparedPicture.
  void StartGame(const std::string& picNameID, bool waitsForVideo = false);
  void StartAnew(const std::string& picNameID);  // without what was painted
  // False: nothing was loaded, and the picture must be started again.
  bool EnterPreparedPicture(const std::string& picNameID);
  void StopGame(const std::string& picNameID);  // however far it is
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

  std::string m_picNameID;      // that loads, or has loaded last
  std::string m_openPicNameID;  // that is painted; another one can load meanwhile
  PictureLoadState m_state = PictureLoadState::Idle;
  bool m_waitsForVideo = false;
  bool m_beginsAnew = false;
  int m_startNumber = 0;
  HeldImageData m_imageData;  // until it is painted
  std::unique_ptr<GameStartLoadBackupAssetsController> m_backups;
};

}  // namespace vessa
