#include <ostream>
#include <stdexcept>

#include "app/Modules.h"
#include "devtools/DebugConsole.h"
#include "devtools/TestPanels.h"
#include "engine/app/ScriptPlayer.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Templates.h"
#include "framework/events/Common.h"
#include "ui/windows/UIManager.h"

namespace vessa {

const char* const programName = "vessa-dev";

// Functions from the files in options/.
void AddActivityOptions();
void AddAdOptions();
void AddBaseOptions();
void AddCardOptions();
void AddClockOptions();
void AddPaintingOptions();
void AddPropOptions();
void AddSeasonGameOptions();
void AddSeasonOptions();
void AddSignInOptions();
// Functions from the files in windows/.
void AddActivityWindows();
void AddAchievementWindows();
void AddAppWindows();
void AddCardWindows();
void AddCollectionWindows();
void AddGalleryWindows();
void AddPaintViewWindows();
void AddPictureWindows();
void AddPayWindows();
void AddRewardWindows();
void AddPetWindows();
void AddSeasonWindows();
void AddSignInWindows();
void AddSupportWindows();
void AddUiWindows();

static void PlayDebugWord(const std::string& rest, std::ostream& output)
{
  if (rest.empty()) {
    output << DebugOptions::Describe();
    return;
  }
  for (const DebugOption* const option : DebugOptions::GetAll()) {
    if (option->name == rest && !std::holds_alternative<DebugOption::Button>(option->kind)) {
      output << DebugOptions::GetValue(*option) << "\n";
      return;
    }
  }
  if (const std::string mistake = DebugOptions::Do(rest); !mistake.empty())
    throw std::runtime_error(mistake);
}

// Creates objects that need a scene, which doesn't exist yet in RegisterDevtools().
struct Start : Tracked {
  void Begin() { DebugConsoleKey::Instance(); }
  void End() { UIManager::Instance()->ShowWindow<Panel_Test>(); }
};
static PerRun<Start> start;

void RegisterDevtools();
void RegisterDevtools()
{
  AddActivityOptions();
  AddAdOptions();
  AddBaseOptions();
  AddCardOptions();
  AddClockOptions();
  AddPaintingOptions();
  AddPropOptions();
  AddSeasonGameOptions();
  AddSeasonOptions();
  AddSignInOptions();
  AddActivityWindows();
  AddAchievementWindows();
  AddAppWindows();
  AddCardWindows();
  AddCollectionWindows();
  AddGalleryWindows();
  AddPaintViewWindows();
  AddPictureWindows();
  AddPayWindows();
  AddRewardWindows();
  AddPetWindows();
  AddSeasonWindows();
  AddSignInWindows();
  AddSupportWindows();
  AddUiWindows();
  ScriptPlayer::AddWord("debug", &PlayDebugWord);
  Templates::Register<DebugRow>();
  Templates::Register<SkeletalAnimTest>();
  Templates::Register<TestWindowItem>();
  UIManager::RegisterWindow<DebugConsole>();
  UIManager::RegisterWindow<GameTestWindow>();
  UIManager::RegisterWindow<Panel_LanguageTest>();
  UIManager::RegisterWindow<Panel_Test>();
  GameResponse::Common::onDataInitStart.Subscribe(&*start, &Start::Begin);
  GameResponse::Common::onDataInitFinish.Subscribe(&*start, &Start::End);
}

}  // namespace vessa
