#include "picture/GameStartController.h"

#include "config/ServerConfigHelper.h"
#include "config/UIConfigHelper.h"
#include "data/DataHelper.h"
#include "data/GameAssetBackgroundLoader.h"
#include "data/PathDefine.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "framework/events/Load.h"
#include "framework/events/Paint.h"
#include "paint/PaintController.h"
#include "paint/PaintSetting.h"
#include "paint/TextureLoadAgent.h"

namespace vessa {

void GameStartController::OnInit()
{
  Subscribe(GameResponse::Paint::onPaintInitFinish, &GameStartController::OnPaintInitFinish);
  Subscribe(GameResponse::Paint::onExitPaint, &GameStartController::OnExitPaint);
}

PictureLoadState GameStartController::GetState(const std::string& picNameID) const
{
  return picNameID == m_picNameID && m_state != PictureLoadState::Painting ? m_state : PictureLoadState::Idle;
}

void GameStartController::StartGame(const std::string& picNameID, bool waitsForVideo)
{
  StopGame(m_picNameID);
  m_picNameID = picNameID;
  m_waitsForVideo = waitsForVideo;
  m_state = PictureLoadState::StartLoadingImageData;
  using Phase = PaintInitProcessArgs::ProcessPhase;
  GameResponse::Paint::onPaintInitProcess.Raise({.phase = Phase::LoadImageData, .picNameID = picNameID});
  const int number = ++m_startNumber;
  const auto take = [this, number](HeldImageData data, LoadResultType result) {
    if (number == m_startNumber)
      OnLoaded(std::move(data), result);
  };
  const auto report = [this, number](const LoadProgressInfo& info) {
    if (number == m_startNumber)
      OnProgress(info);
  };
  DataManager::LoadImageData(this, picNameID, LoadPriority::Immediate, ImageDataLoadType::CheckUpdate, take,
                             report);
}

void GameStartController::OnProgress(const LoadProgressInfo& info)
{
  if (info.isOnStart)
    m_state =
        info.isNet ? PictureLoadState::LoadingImageDataFromNet : PictureLoadState::LoadingImageDataFromLocal;
  GameResponse::Load::onImageDataLoadProgress.Raise({.isLoadFromNet = info.isNet,
                                                     .isOnStart = info.isOnStart,
                                                     .progress = info.progress,
                                                     .picNameID = m_picNameID});
}

void GameStartController::OnLoaded(HeldImageData data, LoadResultType result)
{
  if (!data) {
    Log::Warning((result == LoadResultType::Failed_NetLoadingTimeout
                      ? "加载失败，网络加载超时，id = "
                      : "加载失败，请确认图片id是否正确，id = ") +
                 m_picNameID);
    return Fail();
  }
  m_imageData = std::move(data);
  if (!m_waitsForVideo)
    EnterGame();
}

bool GameStartController::EnterPreparedPicture(const std::string& picNameID)
{
  if (GetState(picNameID) == PictureLoadState::Idle)
    return false;
  if (std::exchange(m_waitsForVideo, false) && m_imageData)
    EnterGame();
  return true;
}

void GameStartController::StopGame(const std::string& picNameID)
{
  if (GetState(picNameID) == PictureLoadState::Idle)
    return;
  ++m_startNumber;
  m_imageData = nullptr;
  if (m_state == PictureLoadState::LoadingImageDataFromNet)
    DataManager::AbortImageDataLoading(picNameID, true);
  if (std::exchange(m_state, PictureLoadState::Idle) == PictureLoadState::ProcessingImageData)
    PaintController::Instance()->ResetPaint();
}

void GameStartController::Fail()
{
  m_state = PictureLoadState::Idle;
  m_imageData = nullptr;
  using Phase = PaintInitProcessArgs::ProcessPhase;
  GameResponse::Paint::onPaintInitProcess.Raise(
      {.phase = Phase::LoadImageDataFailed, .picNameID = m_picNameID});
}

static void ApplySettings(const std::string& picNameID)
{
  PaintSetting& setting = PaintSetting::Get();
  setting.roomNumberShowType = RoomNumberShowType::AlwaysShowBigNumber;
  setting.AllowPaintTween = UIConfigHelper::GetFillAnimationSwitch();
  setting.paintHitCheckRadius = ServerConfigHelper::GetColoring_Experience_Optimize() ? 51 : 102;
  const PicDataPtr picture = DataHelper::GetGenericPicData(picNameID);
  const bool isGrayAllowed = picture && ServerConfigHelper::GetAllowUseGrayBgInPaint();
  setting.ApplyBgGrayFactorConfig(isGrayAllowed ? picture->GetBgGrayStr() : "");
  setting.UseNewResetLogic = ServerConfigHelper::UseNewPicReset();
  setting.currentGameClickPaintCount = setting.currentGameCancelClickPaintCount = 0;
  setting.AllowBucket = ServerConfigHelper::OpenBucketTest();
}

void GameStartController::EnterGame()
{
  PaintController* const controller = PaintController::Instance();
  const HeldImageData data = std::exchange(m_imageData, nullptr);
  if (!controller || controller->GetCurrentState() != PaintController::State::None)
    return Fail();  // another picture is still open
  m_state = PictureLoadState::ProcessingImageData;
  ApplySettings(m_picNameID);
  controller->SetConfig(data->imageData, m_picNameID);
  if (controller->IsUseAPScene())
    GameAssetBackgroundLoader::Instance()->StartLoadAPSceneBundle(m_picNameID);
  controller->StartPaint([this, number = m_startNumber] {
    if (number != m_startNumber)
      return;
    Files::Delete(PathDefine::GetDownloadedImageDataPath(m_picNameID));  // the next touch gets a better one
    Fail();
  });
}

void GameStartController::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  if (args.picNameID != m_picNameID)
    return;
  m_state = PictureLoadState::Painting;
  DataCacheHelper::ClearPicCache_OnStartPaint();  // the lists are hidden now
}

void GameStartController::OnExitPaint(const ExitPaintArgs& args)
{
  if (args.picNameID != m_picNameID || m_state != PictureLoadState::Painting)
    return;
  m_state = PictureLoadState::Idle;
  GameAssetBackgroundLoader::Instance()->StopLoadAPSceneBundleAndRelease();
}

}  // namespace vessa
