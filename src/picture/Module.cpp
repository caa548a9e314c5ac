#include "engine/Templates.h"
#include "framework/ScreenOpeners.h"
#include "picture/GameStartController.h"
#include "picture/PaintRecoverTools.h"
#include "picture/Panel_FinishView.h"
#include "picture/Panel_PaintDetail.h"
#include "picture/Panel_PaintFinishTransition.h"
#include "picture/Panel_WallPaperFullView.h"
#include "ui/UIManager.h"

namespace vessa {

void RegisterPicture()
{
  Templates::Register<FinishPicturePanel>();
  Templates::Register<DetailPicturePanel>();
  UIManager::RegisterWindow<Panel_PaintDetail>();
  UIManager::RegisterWindow<Panel_PaintFinish>();
  UIManager::RegisterWindow<Panel_PaintFinishTransition>();
  UIManager::RegisterWindow<Panel_WallPaperFullView>();
  PaintRecoverTools::MendLatestWorksAtStart();
  ScreenOpeners::StartPicture.Fill([](const std::string& picName, bool waitsForVideo) {
    GameStartController::Instance()->StartGame(picName, waitsForVideo);
  });
  ScreenOpeners::EnterPreparedPicture.Fill([](const std::string& picName) {
    return GameStartController::Instance()->EnterPreparedPicture(picName);
  });
  ScreenOpeners::StopPicture.Fill(
      [](const std::string& picName) { GameStartController::Instance()->StopGame(picName); });
  ScreenOpeners::GetPictureLoadState.Fill(
      [](const std::string& picName) { return GameStartController::Instance()->GetState(picName); });
  ScreenOpeners::FlyFinishedPicture.Fill(&PictureFlight::Fly<Panel_PaintFinishTransition>);
}

}  // namespace vessa
