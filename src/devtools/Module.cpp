#include <ostream>
#include <stdexcept>

#include "app/Modules.h"
#include "devtools/DebugOptions.h"
#include "engine/ScriptPlayer.h"

namespace vessa {

const char* const programName = "vessa-dev";

// Each stands in options/, in the file of this name.
void AddActivityOptions();
void AddBaseOptions();
void AddClockOptions();
void AddPaintingOptions();
void AddPropOptions();
void AddSignInOptions();
// And in windows/.
void AddActivityWindows();
void AddAppWindows();
void AddGalleryWindows();
void AddPaintViewWindows();
void AddPictureWindows();
void AddPayWindows();
void AddRewardWindows();
void AddPetWindows();
void AddSignInWindows();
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
  AddActivityOptions();
  AddBaseOptions();
  AddClockOptions();
  AddPaintingOptions();
  AddPropOptions();
  AddSignInOptions();
  AddActivityWindows();
  AddAppWindows();
  AddGalleryWindows();
  AddPaintViewWindows();
  AddPictureWindows();
  AddPayWindows();
  AddRewardWindows();
  AddPetWindows();
  AddSignInWindows();
  AddUiWindows();
  ScriptPlayer::AddWord("debug", &PlayDebugWord);
}

}  // namespace vessa
