#include "engine/scene/Templates.h"
#include "framework/GameSystem.h"
#include "framework/StartUp.h"
#include "framework/pools/PoolEffect.h"
#include "framework/time/TimeEventManager.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/YTools.h"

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
