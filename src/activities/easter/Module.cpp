#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EasterEggGamePanel.h"
#include "activities/easter/EasterEggReports.h"
#include "activities/easter/EasterGameGuideCtrl.h"
#include "activities/easter/EatserEntranceComp.h"
#include "activities/easter/Panel_ActvityEasterDetailView.h"
#include "activities/easter/Panel_EasterEggDownAndShare.h"
#include "engine/scene/Templates.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterEaster()
{
  Templates::Register<EasterCard>();
  Templates::Register<EasterEggCollider>();
  Templates::Register<EasterEggFlag>();
  Templates::Register<EasterEggFlags>();
  Templates::Register<EasterEggReports>();
  Templates::Register<EasterGameGuideCtrl>();
  Templates::Register<EggPicture>();
  Templates::Register<EggSelectItem>();
  Templates::Register<EggStickerCell>();
  Templates::Register<ImgEgg>();
  Templates::Register<ImgEgg_AlphaCut>();
  Templates::Register<MySliderScrollRect>();
  Templates::Register<MySliderScrollRectItem>();
  Templates::Register<SelectionCtrl>();
  Templates::Register<EasterGiftItemComp>();
  Templates::Register<EasterLevelItemComp>();
  Templates::Register<EatserEntranceComp>();
  Templates::Register<EggSample>();
  UIManager::RegisterWindow<EasterEggGamePanel>();
  UIManager::RegisterWindow<Panel_ActvityEasterDetailView>();
  UIManager::RegisterWindow<Panel_EasterEggDownAndShare>();
  EatserEntranceComp::AddPlaces();
  DataSets<ServerData>::Fill<EasterActivityDataProxy>(ServerData::EasterActivity);
}

}  // namespace vessa
