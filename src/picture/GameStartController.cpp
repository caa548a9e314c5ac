#include "picture/GameStartController.h"

#include "config/ServerConfigHelper.h"
#include "config/UIConfigHelper.h"
#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Pool.h"
#include "engine/Resources.h"
#include "framework/events/Load.h"
#include "framework/events/Paint.h"
#include "paint/ImageData.h"
#include "paint/PaintController.h"
#include "paint/PaintSetting.h"

namespace vessa {

// For the pool.
static std::shared_ptr<const ImageData> ReadPicture(const std::string& picNameID)
{
  const auto shipped = Resources::ReadBytes(PathDefine::GetLocalImageDataSubPath(picNameID));
  const std::string file =
      shipped ? *shipped : Files::Read(PathDefine::GetDownloadedImageDataPath(picNameID));
  auto data = ImageDataParser::ToImageData(file);
  return data ? std::make_shared<ImageData>(std::move(*data)) : nullptr;
}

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
  if (PathDefine::GetLocalImageDataSubPath(picNameID).empty())
    return Log::Error("No picture can be called " + picNameID);
  m_picNameID = picNameID;
  m_waitsForVideo = waitsForVideo;
  m_state = PictureLoadState::LoadingImageDataFromLocal;
  using Phase = PaintInitProcessArgs::ProcessPhase;
  GameResponse::Paint::onPaintInitProcess.Raise({.phase = Phase::LoadImageData, .picNameID = picNameID});
  GameResponse::Load::onImageDataLoadProgress.Raise({.isOnStart = true, .picNameID = picNameID});
  Pool::Run(
      this, [picNameID] { return ReadPicture(picNameID); },
      [this, number = ++m_startNumber](std::shared_ptr<const ImageData> imageData) {
        if (number == m_startNumber)
          OnLoaded(std::move(imageData));
      });
}

void GameStartController::OnLoaded(std::shared_ptr<const ImageData> imageData)
{
  if (!imageData) {
    Log::Warning("加载失败，请确认图片id是否正确，id = " + m_picNameID);
    return Fail();
  }
  m_imageData = std::move(imageData);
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
  if (std::exchange(m_state, PictureLoadState::Idle) == PictureLoadState::ProcessingImageData)
    PaintController::Instance()->ResetPaint();
}

void GameStartController::Fail()
{
  m_state = PictureLoadState::Idle;
  m_imageData = nullptr;
  Files::Delete(PathDefine::GetDownloadedImageDataPath(m_picNameID));  // the next touch gets a better one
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
  const auto imageData = std::exchange(m_imageData, nullptr);
  if (!controller || controller->GetCurrentState() != PaintController::State::None) {
    m_state = PictureLoadState::Idle;
    return;
  }
  m_state = PictureLoadState::ProcessingImageData;
  ApplySettings(m_picNameID);
  controller->SetConfig(imageData, m_picNameID);
  controller->StartPaint([this, number = m_startNumber] {
    if (number == m_startNumber)
      Fail();
  });
}

void GameStartController::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  if (args.picNameID == m_picNameID)
    m_state = PictureLoadState::Painting;
}

void GameStartController::OnExitPaint(const ExitPaintArgs& args)
{
  if (args.picNameID == m_picNameID && m_state == PictureLoadState::Painting)
    m_state = PictureLoadState::Idle;
}

}  // namespace vessa
