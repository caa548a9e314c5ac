#include <ostream>
#include <stdexcept>

#include "app/Modules.h"
#include "devtools/DebugOptions.h"
#include "engine/ScriptPlayer.h"

namespace vessa {

const char* const programName = "vessa-dev";

// Each stands in options/, in the file of this name.
void AddBaseOptions();
void AddClockOptions();
void AddPaintingOptions();
void AddPropOptions();
void AddSignInOptions();
// And in windows/.
void AddAchievementWindows();
void AddAppWindows();
void AddGalleryWindows();
void AddPaintViewWindows();
void AddPictureWindows();
void AddRewardWindows();
void AddPetWindows();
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

void RegisterDevtools();
void RegisterDevtools()
{
  AddBaseOptions();
  AddClockOptions();
  AddPaintingOptions();
  AddPropOptions();
  AddSignInOptions();
  AddAchievementWindows();
  AddAppWindows();
  AddGalleryWindows();
  AddPaintViewWindows();
  AddPictureWindows();
  AddRewardWindows();
  AddPetWindows();
  AddSignInWindows();
  AddSupportWindows();
  AddUiWindows();
  ScriptPlayer::AddWord("debug", &PlayDebugWord);
}

}  // namespace vessa
