#pragma once

#include <cstdint>
#include <source_location>

namespace vessa {

// The managers that the game makes at its start, in this order: it is also the order in which they hear that
// the data is ready.
enum class StartUpStep : std::int32_t {
  ExceptionHunter,
  NotificationCenter,
  CampaignManager,
  ChangeIconCenter,
  MovedClock,  // where developers want to begin
  TimeManager,
  TimeEventManager,
  AdFailInfoSender,
  YTools,
  MainLoop,
  GameSystem,
  CheckActiveDay,
  DeliveryStatisticser_New,
  GameAdEnableChecker,
  CDNTestManager,
  DataDecodeAgent,
  DataCacheManager,
  AssetbundleCacheManager,
  DataManager,
  DataSaver,
  PreloadPictureManager,
  GameStartLoadBackupAssetsController,
  MainListener,
  CheckToShowPopWindowCtrl,
  PushManager,
  AdManager,
  AdShowChecker,
  GameVersion,
  ClearTempCacheFile,
  ServerConfig,
  UILogicController,
  PlayerDataSyncMerge,
  NotificationSysSettingStatusManager,
  FileIOErrorListener,
  ClickPaintLogic,
  ShareManager,
  UISkinManager,
  PetMgr,
  PetClothingMgr,
  FAQMgr,
  SeasonMgr,
  AdRevenuEventManager,
  AdBannerUICtrl,
  GamePackageLoader,
  GameSoundHelp,
  Count
};

namespace StartUp {

// For a module: what to do at this step. A step that nobody fills is left out; a second owner stops the
// start.
void Fill(StartUpStep step, void (*run)(), const std::source_location& by = std::source_location::current());
// Makes this manager.
template <class Manager>
void Fill(StartUpStep step, const std::source_location& by = std::source_location::current())
{
  Fill(
      step, [] { Manager::Instance()->Init(); }, by);
}
bool IsFilled(StartUpStep step);

void Run();

}  // namespace StartUp

}  // namespace vessa
