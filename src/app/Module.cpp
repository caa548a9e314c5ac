#include "app/GameHelper.h"
#include "app/GameManager.h"
#include "app/Panel_EnterGame.h"
#include "app/Panel_PreLoading.h"
#include "app/UILogicController.h"
#include "engine/Templates.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "framework/TimeManager.h"
#include "ui/UIManager.h"

namespace vessa {

void RegisterApp()
{
  StartUp::Fill(StartUpStep::CheckActiveDay,
                [] { GameManager::CheckActiveDay(TimeManager::Instance()->GetTime()); });
  StartUp::Fill(StartUpStep::ClearTempCacheFile, &GameHelper::ClearTempCacheFile);
  StartUp::Fill<UILogicController>(StartUpStep::UILogicController);
  Templates::Register<Panel_EnterGame>();
  UIManager::RegisterWindow<Panel_PreLoading>();
  ScreenOpeners::CheckActiveDay.Fill(&GameManager::CheckActiveDay);
}

}  // namespace vessa
