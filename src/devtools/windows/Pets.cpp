#include "data/PetTypes.h"
#include "devtools/WindowSamples.h"
#include "pets/PetClothingMgr.h"
#include "pets/PetClothingWindow.h"
#include "pets/PetSettingWindow.h"

namespace vessa {

void AddPetWindows()
{
  WindowSamples::Add({
      {.window = "PetClothingDetailWindow",
       .open = [] { PetClothingMgr::Instance()->OpenPetClothingPictureWindow(1001); }},
      {.window = "PetClothingWindow", .open = [] { PetClothingWindow::ShowView(true); }},
      {.window = "PetEntranceWindow", .comesOnly = "with the gallery"},
  });
}

}  // namespace vessa
