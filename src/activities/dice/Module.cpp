#include "activities/common/ActivityKinds.h"
#include "activities/dice/SeasonRollGame.h"

namespace vessa {

void RegisterDice()
{
  ActivityKinds::Add<SeasonRollActivityMemoryData>({.type = CommonActivityType::season_roll,
                                                    .saveKey = "seasonRollSaveData",
                                                    .table = "SeasonRollActivityConfigData",
                                                    .window = "Panel_ActivityMainView_SeasonRoll",
                                                    .gardenEntrance = "SeasonRoll_EntranceContent"});
}

}  // namespace vessa
