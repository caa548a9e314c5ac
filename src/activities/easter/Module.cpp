#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EasterEggGamePanel.h"
#include "activities/easter/EasterEggReports.h"
#include "activities/easter/EasterGameGuideCtrl.h"
#include "engine/Templates.h"
#include "ui/UIManager.h"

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
  UIManager::RegisterWindow<EasterEggGamePanel>();
  DataSets<ServerData>::Fill<EasterActivityDataProxy>(ServerData::EasterActivity);
}

}  // namespace vessa
