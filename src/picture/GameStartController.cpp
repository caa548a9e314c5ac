#include "picture/GameStartController.h"

#include "data/DataHelper.h"
#include "data/PathDefine.h"
#include "data/ServerConfigHelper.h"
#include "data/UIConfigHelper.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/Resources.h"
#include "engine/files/Files.h"
#include "framework/events/Load.h"
#include "framework/events/Paint.h"
#include "loading/GameAssetBackgroundLoader.h"
#include "paint/ClickPaintRecord.h"
#include "paint/PaintController.h"
#include "paint/PaintSetting.h"
#include "paint/PaintTextureIssueChecker.h"
#include "paint/TextureLoadAgent.h"

namespace vessa {

void GameStartController::OnInit()
{
  Subscribe(GameResponse::Paint::onPaintInitFinish, &GameStartController::OnPaintInitFinish);
  Subscribe(GameResponse::Paint::onExitPaint, &GameStartController::OnExitPaint);
  PaintTextureIssueChecker::Instance();
  m_backups = std::make_unique<GameStartLoadBackupAssetsController>();
}

PictureLoadState GameStartController::GetState(const std::string& picNameID) const
{
  return picNameID == m_picNameID ? m_state : PictureLoadState::Idle;
}

// Templates of the painting screen and the screens that follow it.
static const std::vector<std::string> screens{"ui/Panel_PaintView", "ui/Panel_PaintViewTransition",
                                              "ui/Panel_PaintFinish"};

void GameStartController::StartGame(const std::string& picNameID, bool waitsForVideo)
{
  m_waitsForVideo = waitsForVideo;
  m_beginsAnew = false;
  Load(picNameID);
}

void GameStartController::StartAnew(const std::string& picNameID)
{
  m_waitsForVideo = false;
  m_beginsAnew = true;
  Load(picNameID);
}

void GameStartController::Load(const std::string& picNameID)
{
  StopGame(m_picNameID);
  Resources::Preload(screens);
  m_picNameID = picNameID;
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
  DataManager::LoadImageData(this, picNameID, LoadPriority::Awaited, ImageDataLoadType::CheckUpdate, take,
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
    return Fail({.isDamaged = result == LoadResultType::Failed_Damaged});
  }
  m_imageData = std::move(data);
  if (m_waitsForVideo)
    return;
  Resources::Preload(screens, this, [this, number = m_startNumber] {
    if (number == m_startNumber)
      EnterGame();
  });
}

bool GameStartController::EnterPreparedPicture(const std::string& picNameID)
{
  if (GetState(picNameID) == PictureLoadState::Idle)
    return false;
  const bool hasWaited = std::exchange(m_waitsForVideo, false);
  if (hasWaited && m_imageData)
    EnterGame();
  return true;
}

// Stops loading the scene of an animated picture. Loading starts when the picture is passed to
// PaintController.
static void GiveUpScene(PictureLoadState state)
{
  if (state == PictureLoadState::ProcessingImageData || state == PictureLoadState::LoadingBackupTextures)
    GameAssetBackgroundLoader::Instance()->StopLoadAPSceneBundleAndRelease();
}

void GameStartController::StopGame(const std::string& picNameID)
{
  if (GetState(picNameID) == PictureLoadState::Idle)
    return;
  ++m_startNumber;
  m_imageData = nullptr;
  if (m_state == PictureLoadState::LoadingImageDataFromNet)
    DataManager::AbortImageDataLoading(picNameID, true);
  if (m_state == PictureLoadState::LoadingBackupTextures)
    m_backups->Abort();
  if (m_state == PictureLoadState::ProcessingImageData)
    PaintController::Instance()->ResetPaint();
  GiveUpScene(std::exchange(m_state, PictureLoadState::Idle));
}

void GameStartController::Fail(PaintInitProcessArgs reason)
{
  GiveUpScene(std::exchange(m_state, PictureLoadState::Idle));
  m_imageData = nullptr;
  reason.phase = PaintInitProcessArgs::ProcessPhase::LoadImageDataFailed;
  reason.picNameID = m_picNameID;
  GameResponse::Paint::onPaintInitProcess.Raise(reason);
}

static void ApplySettings(const std::string& picNameID)
{
  PaintSetting& setting = PaintSetting::Get();
  setting.roomNumberShowType = RoomNumberShowType::AlwaysShowBigNumber;
  setting.AllowPaintTween = UIConfigHelper::GetFillAnimationSwitch();
  setting.paintHitCheckRadius = ServerConfigHelper::GetColoring_Experience_Optimize() ? 51 : 102;
  setting.UseNewResetLogic = ServerConfigHelper::UseNewPicReset();
  setting.currentGameClickPaintCount = setting.currentGameCancelClickPaintCount = 0;
  setting.AllowBucket = ServerConfigHelper::OpenBucketTest();
  setting.record = ScreenOpeners::GetClickPaintRecord(picNameID);
  setting.CanUseClickPaintFunc = setting.record != nullptr;
  if (setting.record && setting.record->RemainClickPaintCount <= 0)
    setting.record->ClickPaintIsOpen = false;
}

void GameStartController::EnterGame()
{
  PaintController* const controller = PaintController::Instance();
  if (!controller || controller->GetCurrentState() != PaintController::State::None)
    return Fail({});  // another picture is still open
  ApplySettings(m_picNameID);
  PaintTextureIssueChecker::Instance()->OnStartPaint();
  Paint(m_imageData->imageData, true);
  if (controller->IsUseAPScene())
    GameAssetBackgroundLoader::Instance()->StartLoadAPSceneBundle(m_picNameID);
}

void GameStartController::Paint(std::shared_ptr<const ImageData> data, bool isFirstAttempt)
{
  PaintController& controller = *PaintController::Instance();
  m_state = PictureLoadState::ProcessingImageData;
  controller.SetConfig(std::move(data), m_picNameID);
  controller.SetBeginsAnew(m_beginsAnew);
  const auto onFailed = [this, isFirstAttempt, number = m_startNumber] {
    if (number != m_startNumber)
      return;
    const PictureDamage& damage = PaintController::Instance()->GetDamage();
    if (isFirstAttempt && damage.HasBackup() && !damage.record)
      return OnDamage();
    if (damage.record)
      return Fail({.isRecordUnreadable = true});
    if (damage.HasBackup() || damage.rooms)
      ForgetFiles();
    Fail({.isDamaged = true});
  };
  controller.StartPaint(onFailed, isFirstAttempt);
}

// Deletes damaged files, so that the next attempt downloads them again.
void GameStartController::ForgetFiles()
{
  DataCacheManager::Instance()->RemoveImageDataCache(m_picNameID);
  Files::Delete(PathDefine::GetDownloadedImageDataPath(m_picNameID));
  m_backups->Forget(m_picNameID);
}

// Downloads backups of damaged images and tries again. The painting screen isn't open yet, so the player
// doesn't notice.
void GameStartController::OnDamage()
{
  const PictureDamage& damage = PaintController::Instance()->GetDamage();
  Log::Info(Format("检测到黑图，尝试使用备份图片资源，lineTexBlack = {0}, colorTexBlack = {1}", damage.lines,
                   damage.colors));
  m_state = PictureLoadState::LoadingBackupTextures;
  using Phase = PaintInitProcessArgs::ProcessPhase;
  GameResponse::Paint::onPaintInitProcess.Raise(
      {.phase = Phase::LoadBackupTextureAssets, .picNameID = m_picNameID});
  m_backups->LoadBackupTextures(
      m_picNameID, damage.lines, damage.colors,
      [this](const GameStartLoadBackupAssetsController::Images& images) { RepairWith(images); },
      [this](float progress) { OnProgress({.isNet = true, .progress = progress}); });
}

// Replaces damaged images of the picture by their backups and opens the picture. Ignores backups of another
// size, because the areas to paint would be in the wrong places.
void GameStartController::RepairWith(const GameStartLoadBackupAssetsController::Images& images)
{
  auto repaired = std::make_shared<ImageData>(*m_imageData->imageData);
  const Vec2Int size{repaired->metaData.width, repaired->metaData.height};
  if (ReadImageSize(images.line) == size)
    repaired->imageBytes = images.line;
  if (ReadImageSize(images.color) == size)
    repaired->imageOriginalColorBytes = images.color;
  Paint(std::move(repaired), false);
}

void GameStartController::OnPaintInitFinish(const PaintInitFinishArgs& args)
{
  if (args.picNameID != m_picNameID)
    return;
  m_state = PictureLoadState::Idle;
  m_openPicNameID = args.picNameID;
  m_imageData = nullptr;
  DataCacheHelper::ClearPicCache_OnStartPaint();  // frees thumbnails of the lists, which are hidden now
}

void GameStartController::OnExitPaint(const ExitPaintArgs& args)
{
  if (args.picNameID != m_openPicNameID)
    return;
  m_openPicNameID.clear();
  PaintSetting::Get().record = nullptr;
  PaintSetting::Get().CanUseClickPaintFunc = false;
  GameAssetBackgroundLoader::Instance()->StopLoadAPSceneBundleAndRelease();
}

}  // namespace vessa
