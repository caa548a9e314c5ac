#include "app/GameHelper.h"
#include "app/GameManager.h"
#include "app/UILogicController.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "framework/TimeManager.h"

namespace vessa {

void RegisterApp()
{
  StartUp::Fill(StartUpStep::CheckActiveDay,
                [] { GameManager::CheckActiveDay(TimeManager::Instance()->GetTime()); });
  StartUp::Fill(StartUpStep::ClearTempCacheFile, &GameHelper::ClearTempCacheFile);
  StartUp::Fill<UILogicController>(StartUpStep::UILogicController);
  ScreenOpeners::CheckActiveDay.Fill(&GameManager::CheckActiveDay);
}

}  // namespace vessa
