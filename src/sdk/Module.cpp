#include "framework/StartUp.h"
#include "sdk/GameVersion.h"
#include "sdk/NotificationCenter.h"

namespace vessa {

void RegisterSdk()
{
  StartUp::Fill(StartUpStep::GameVersion, &GameVersion::Init);
  StartUp::Fill(StartUpStep::NotificationCenter, &NotificationCenter::Init);
  StartUp::Fill(StartUpStep::PushManager, [] { PushManager::Instance(); });
}

}  // namespace vessa
