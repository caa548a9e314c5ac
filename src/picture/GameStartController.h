#pragma once

#include <string>

#include "data/DataManager.h"
#include "framework/ScreenOpeners.h"

namespace vessa {

struct ExitPaintArgs;
struct PaintInitFinishArgs;

// Brings a picture from its file into the painting. One at a time: a new start takes the place of the one
// before.
class GameStartController : public SceneSingleton<GameStartController> {
public:
  // With waitsForVideo the picture is loaded and held until EnterPreparedPicture.
  void StartGame(const std::string& picNameID, bool waitsForVideo = false);
  // False: nothing was loaded, and the picture must be started again.
  bool EnterPreparedPicture(const std::string& picNameID);
  void StopGame(const std::string& picNameID);  // however far it is
  PictureLoadState GetState(const std::string& picNameID) const;

protected:
  void OnInit() override;

private:
  void OnProgress(const LoadProgressInfo& info);
  void OnLoaded(HeldImageData data, LoadResultType result);
  void EnterGame();
  void Fail();
  void OnPaintInitFinish(const PaintInitFinishArgs& args);
  void OnExitPaint(const ExitPaintArgs& args);

  std::string m_picNameID;
  PictureLoadState m_state = PictureLoadState::Idle;
  bool m_waitsForVideo = false;
  int m_startNumber = 0;
  HeldImageData m_imageData;  // while it waits
};

}  // namespace vessa
