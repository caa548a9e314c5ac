#include "engine/Templates.h"
#include "framework/GameSystem.h"
#include "framework/PoolEffect.h"
#include "framework/StartUp.h"
#include "framework/TimeEventManager.h"
#include "framework/TimeManager.h"
#include "framework/YTools.h"

namespace vessa {

void RegisterFramework()
{
  Templates::Register<BaseEffect>();
  Templates::Register<PoolEffect>();
  StartUp::Fill<TimeManager>(StartUpStep::TimeManager);
  StartUp::Fill<TimeEventManager>(StartUpStep::TimeEventManager);
  StartUp::Fill(StartUpStep::YTools, &YTools::Init);
  StartUp::Fill<GameSystem>(StartUpStep::GameSystem);
}

}  // namespace vessa
