#include "engine/scene/Templates.h"
#include "season/Panel_GotFlowerView.h"
#include "season/Panel_WarehouseCupDetail.h"
#include "season/Panel_WarehouseFlowerDetail.h"
#include "season/Panel_WarehouseMainView.h"
#include "season/SeasonPicture.h"
#include "season/WarehouseItems.h"
#include "ui/windows/UIManager.h"

namespace vessa {

void RegisterWarehouse()
{
  Templates::Register<SeasonPicture>();
  Templates::Register<StageInfoComp>();
  Templates::Register<MainFlowerListItem>();
  Templates::Register<MainCupListItem>();
  Templates::Register<SmallCupItemComp>();
  UIManager::RegisterWindow<Panel_WarehouseMainView>();
  UIManager::RegisterWindow<Panel_WarehouseFlowerDetail>();
  UIManager::RegisterWindow<Panel_WarehouseCupDetail>();
  UIManager::RegisterWindow<Panel_GotFlowerView>();
}

}  // namespace vessa
