#include "app/LoadingController.h"

#include <algorithm>
#include <cmath>

#include "analytics/PictureEvents.h"
#include "app/Panel_Loading.h"
#include "config/Texts.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "framework/events/Load.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "net/NetDataHelper.h"
#include "ui/windows/MessageBox.h"
#include "ui/windows/UIManager.h"

namespace vessa {

using StatisticsHelper::Action_LoadPicture;

void LoadingController::OnInit()
{
  GameResponse::Load::onImageDataLoadProgress.Subscribe(this, &LoadingController::OnImageDataLoadProgress);
  GameResponse::Paint::onPaintInitProcess.Subscribe(this, &LoadingController::OnPaintInitProcess);
  GameResponse::Paint::onPaintInitFinish.Subscribe(this, &LoadingController::OnPaintInitFinish);
}

void LoadingController::ShowLoadingWindow(const std::string& picName)
{
  if (win)
    return;
  win = UIManager::Instance()->ShowWindow<Panel_Loading>();
  win->SetFeatureInfo(NetDataHelper::GetPicFeaturePicInfo(picName));
  win->onBackBtnClickHandler = [] { Instance()->OnBackBtnClick(); };
  win->SetSkeletalActive(m_netLoadStartTime > 0);
  win->SetProgress(m_targetProgress);
}

void LoadingController::HideLoadingWindow()
{
  m_picName.clear();
  if (!win)
    return;
  win->onBackBtnClickHandler = nullptr;
  std::exchange(win, nullptr)->Hide();
}

void LoadingController::OnImageDataLoadProgress(const ImageDataLoadProgressArgs& args)
{
  if (args.picNameID != m_picName)
    return;
  if (!args.isOnStart) {
    m_targetProgress = std::clamp(args.progress, 0.0f, 1.0f) * 90;
    if (win)
      win->SetProgress(m_targetProgress);
    return;
  }
  m_netLoadStartTime = args.isLoadFromNet ? Clock::RealTime() : 0;
  if (win)
    win->SetSkeletalActive(args.isLoadFromNet);
  StatisticsHelper::Send_LoadPicture(Action_LoadPicture::load_picture, m_picName, 0);
}

void LoadingController::OnPaintInitProcess(const PaintInitProcessArgs& args)
{
  using Phase = PaintInitProcessArgs::ProcessPhase;
  if (args.phase == Phase::LoadImageData) {
    m_picName = args.picNameID;
    m_netLoadStartTime = 0;
    m_targetProgress = 0;
    if (win)
      win->SetProgress(0);
  }
  if (args.picNameID != m_picName)
    return;
  if (args.phase == Phase::LoadImageDataFailed) {
    // Without a window, the picture was being loaded while a video played. No error is shown then, because
    // loading starts again after the video.
    if (!win)
      return m_picName.clear();
    if (args.isDamaged || args.isRecordUnreadable)
      MessageBox::ShowWith1ButtonOnlyContent(
          this, DataHelper::GetLocalizationText(args.isDamaged ? "This picture can't be opened"
                                                               : "Your painting can't be read now"));
    else
      MessageBox::ShowNetError(this);
    Leave({.exitReason = LoadingViewExitArgs::ExitReason::LoadingFailed});
  } else if (win && args.phase == Phase::ProcessTexture) {
    // Hides the back button and the hint about the network, because the rest of the loading takes only a
    // moment.
    win->StopNetworkTipRoutine();
    win->SetBackBtnActive(false);
    win->SetNetworkTipActive(false);
  } else if (win && args.phase == Phase::LoadBackupTextureAssets) {
    win->ResetLoad();
  }
}

void LoadingController::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  if (args.picNameID != m_picName)
    return;
  if (m_netLoadStartTime > 0) {
    const double time = std::floor((Clock::RealTime() - m_netLoadStartTime) * 1000);
    Log::Info("cost time: " + std::to_string(int(time)) + "ms");
    StatisticsHelper::Send_LoadPicture(Action_LoadPicture::load_picture_success, m_picName, time);
  }
  if (win)
    win->SetProgress(100);
  UIBridge::onLoadPaintPictureFinished.Raise({.picName = args.picNameID,
                                              .runtimeData = args.runtimeData,
                                              .isDetectedBlackTexture = args.isDetectedBlackTexture});
  HideLoadingWindow();
}

void LoadingController::OnBackBtnClick()
{
  UIBridge::onRequestExitLoadingView.Raise({.picName = m_picName, .onResultReply = [](bool mayLeave) {
                                              if (mayLeave)
                                                Instance()->Leave(
                                                    {LoadingViewExitArgs::ExitReason::ClickBack});
                                            }});
}

void LoadingController::Leave(const LoadingViewExitArgs& args)
{
  UIBridge::onLoadingViewExit.Raise(args);
  HideLoadingWindow();
}

}  // namespace vessa
