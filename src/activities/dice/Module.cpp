#include "activities/common/ActivityKinds.h"
#include "activities/dice/Panel_ActivityMainView_SeasonRoll.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterDice()
{
  Templates::Register<RollItemComp>();
  Templates::Register<RollRing>();
  UIManager::RegisterWindow<Panel_ActivityMainView_SeasonRoll>();
  ActivityKinds::Add<SeasonRollActivityMemoryData>({.type = CommonActivityType::season_roll,
                                                    .saveKey = "seasonRollSaveData",
                                                    .table = "SeasonRollActivityConfigData",
                                                    .window = "Panel_ActivityMainView_SeasonRoll",
                                                    .gardenEntrance = "SeasonRoll_EntranceContent"});
}

}  // namespace vessa
