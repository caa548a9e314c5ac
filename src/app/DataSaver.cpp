#include "app/DataSaver.h"

#include "data/GamePrefs.h"
#include "data/PlayerDataProxy.h"
#include "engine/app/EndSignals.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "framework/GameEvents.h"
#include "framework/GameSystem.h"
#include "framework/ScreenOpeners.h"
#include "framework/events/Data.h"
#include "framework/events/Opening.h"
#include "framework/events/Paint.h"
#include "loading/DataManager.h"
#include "net/NetDataManager.h"
#include "paint/PaintController.h"
#include "sdk/SDKManager.h"

namespace vessa {

void DataSaver::OnInit()
{
  Subscribe(GameSystem::onApplicationPauseCallback, &DataSaver::OnPause);
  Subscribe(SDKManager::OnApplicationPauseCallFromAndroid, &DataSaver::OnLeaveGame);
  Subscribe(UIBridge::onClickEnterGame, &DataSaver::SaveData);
  Subscribe(GameResponse::Paint::onExitPaint, &DataSaver::OnExitPaint);
  Subscribe(GameResponse::Paint::onAfterSavePaintedData, &DataSaver::OnAfterSavePaintedData);
  Subscribe(eventOf<GameEventType::AfterOnEnterTomorrow>, &DataSaver::OnNewDay);
  if (GameSystem* const system = GameSystem::Instance())
    Subscribe(system->onApplicationWillQuitCallback, &DataSaver::OnQuit);
}

bool DataSaver::CanSaveData() const
{
  const DataManager* const manager = DataManager::InstanceNotAutoCreate();
  return manager && manager->IsDone() && !m_isSaving;
}

static void SavePainting()
{
  if (PaintController* const painting = PaintController::InstanceNotAutoCreate())
    Log::Guard("The open picture can't be saved", [&] { painting->CheckSave(); });
}

static void RaiseCheckPoint()
{
  Log::Guard("Part of the game's data can't be saved",
             [] { GameResponse::Data::onSaveGameDataCheckPoint.Raise({}); });
}

// Saves all data except the open painting. Preferences are saved last: if the program is killed before, the
// next start repeats the tasks of the new day.
static void SaveRecords()
{
  DataSets<LocalData>::Save(SavePart::BeforeServerData);
  if (NetDataManager* const server = NetDataManager::InstanceNotAutoCreate())
    server->Save();
  DataSets<LocalData>::Save(SavePart::AfterServerData);
  RaiseCheckPoint();
  GamePrefs::Save();
  Files::TryAgain();
}

void DataSaver::SaveData()
{
  if (!CanSaveData())
    return;
  m_isSaving = true;
  SavePainting();
  SaveRecords();
  m_isSaving = false;
}

// Saves at midnight, because the game may run untouched for days. The open painting isn't saved, because
// saving would cut short its finish animation.
void DataSaver::OnNewDay()
{
  if (!CanSaveData())
    return;
  m_isSaving = true;
  SaveRecords();
  m_isSaving = false;
}

// OnPause() and OnLeaveGame() wait until everything is written, because the system can kill the program at
// any moment afterwards.
void DataSaver::OnPause(bool isPaused)
{
  if (isPaused)
    OnLeaveGame();
}

void DataSaver::OnLeaveGame()
{
  SaveData();
  Files::WaitForAll();
}

void DataSaver::OnExitPaint(const ExitPaintArgs& args)
{
  PlayerDataProxy* const player = PlayerDataProxy::Get();
  if (args.isPainted && player)
    player->WriteToFile();
}

void DataSaver::OnAfterSavePaintedData()
{
  PlayerDataProxy* const player = PlayerDataProxy::Get();
  if (!m_isSaving && player)
    player->WriteToFile();
}

void DataSaver::OnQuit()
{
  if (!std::exchange(m_isQuitting, true))
    Run(SaveAndQuit());
}

void DataSaver::QuitAllTheSame()
{
  m_mayLose = true;
  GameSystem::Instance()->QuitGame();
}

// Whether the player must be asked before work is lost. Nobody could answer when the desktop session ends or
// when a script runs the game.
bool DataSaver::MustAsk() const
{
  return Files::HasRefusedWork() && onWouldLose.CountListeners() > 0 && !m_mayLose &&
         !EndSignals::HaveEverCome() && Settings::Get("script").empty();
}

bool DataSaver::AskBeforeLoss()
{
  if (Files::HasRefusedWork()) {
    Files::TryAgain();
    Files::WaitForAll();
  }
  if (!MustAsk())
    return false;
  onWouldLose.Raise();
  return true;
}

// Saves in several frames, so that the program keeps responding while the system may be shutting it down.
Routine DataSaver::SaveAndQuit()
{
  while (m_isSaving)
    co_yield Frames{1};
  if (CanSaveData()) {
    m_isSaving = true;
    SavePainting();
    co_yield Frames{1};
    co_yield DataSets<LocalData>::SpreadSave(SavePart::BeforeServerData);
    if (NetDataManager* const server = NetDataManager::InstanceNotAutoCreate())
      co_yield server->WriteToFile();
    co_yield DataSets<LocalData>::SpreadSave(SavePart::AfterServerData);
    RaiseCheckPoint();
    m_isSaving = false;
    // Saves what the player has painted during the steps above.
    SavePainting();
    GamePrefs::Save();
    Files::TryAgain();
    co_yield Until{&Files::IsIdle};
    co_yield Frames{1};  // lets the callbacks of the written files run
    if (MustAsk()) {
      m_isQuitting = false;
      onWouldLose.Raise();
      co_return;
    }
  }
  // Changing the icon ends the program on a phone, so ForceExit() is needed only without a change.
  SDKManager* const phone = SDKManager::Instance();
  if (!ScreenOpeners::ApplyIconChange() && phone)
    phone->ForceExit();
  Application::Quit();
}

}  // namespace vessa
