#pragma once

#include <cstdint>
#include <source_location>

namespace vessa {

// Steps of the game's start, in this order. Most steps create a manager. Managers that are created earlier
// usually receive events earlier, too.
enum class StartUpStep : std::int32_t {
  ExceptionHunter,
  NotificationCenter,
  CampaignManager,
  ChangeIconCenter,
  MovedClock,  // Sets the clock to the time that a developer has chosen.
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

// Registers the function that runs at this step; called by the Module.cpp files. Steps without a function are
// skipped, and registering a step twice ends the program at its start.
void Fill(StartUpStep step, void (*run)(), const std::source_location& by = std::source_location::current());
// Registers the manager that is created at this step.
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
