#include "activities/common/ActivityKinds.h"
#include "activities/egg/EggActivityMemoryData.h"
#include "activities/egg/Panel_ActivityMainView_SubmitEgg.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterEgg()
{
  Templates::Register<EggGlobaLevelListItemComp>();
  Templates::Register<EggUserLevelInfoComp>();
  UIManager::RegisterWindow<Panel_ActivityMainView_SubmitEgg>();
  ActivityKinds::Add<EggActivityMemoryData>({.type = CommonActivityType::egg,
                                             .saveKey = "eggSaveData",
                                             .table = "EggActivityConfigData",
                                             .window = "Panel_ActivityMainView_SubmitEgg",
                                             .entrance = "SubmitEggEntrance",
                                             .card = "SubmitEggCard"});
}

}  // namespace vessa
