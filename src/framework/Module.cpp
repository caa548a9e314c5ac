#include "framework/StartUp.h"
#include "framework/TimeEventManager.h"
#include "framework/TimeManager.h"

namespace vessa {

void RegisterFramework()
{
  StartUp::Fill<TimeManager>(StartUpStep::TimeManager);
  StartUp::Fill<TimeEventManager>(StartUpStep::TimeEventManager);
}

}  // namespace vessa
