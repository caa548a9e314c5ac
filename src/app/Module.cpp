#include "app/GameHelper.h"
#include "framework/StartUp.h"

namespace vessa {

void RegisterApp()
{
  StartUp::Fill(StartUpStep::ClearTempCacheFile, &GameHelper::ClearTempCacheFile);
}

}  // namespace vessa
