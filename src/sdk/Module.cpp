/*
 * Makes RegisterSdk() enter GameVersion::Init for the start-up step GameVersion.
 */
#include "framework/StartUp.h"
#include "sdk/GameVersion.h"

namespace vessa {

void RegisterSdk()
{
  StartUp::Fill(StartUpStep::GameVersion, &GameVersion::Init);
}

}  // namespace vessa
