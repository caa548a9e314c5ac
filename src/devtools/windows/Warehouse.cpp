#include "config/ConfigTableLoader.h"
#include "devtools/WindowSamples.h"
#include "season/Panel_GotFlowerView.h"
#include "season/Panel_WarehouseCupDetail.h"
#include "season/Panel_WarehouseFlowerDetail.h"
#include "season/SeasonMgr.h"
#include "ui/UIManager.h"

namespace vessa {

static const GameConfig::TbSeasonFlowerConfig* GetFlower()
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  return season ? SeasonMgr::GetSeasonFlowerConfig(season->Flowers[0]) : nullptr;
}

void AddWarehouseWindows()
{
  constexpr char when[] = "while a season runs";
  WindowSamples::Add({
      {.window = "Panel_WarehouseMainView",
       .open = [] { UIManager::Instance()->ShowWindow("Panel_WarehouseMainView"); },
       .comesOnly = when},
      {.window = "Panel_WarehouseFlowerDetail",
       .open = [] { Panel_WarehouseFlowerDetail::ShowView(GetFlower()); },
       .comesOnly = when},
      {.window = "Panel_WarehouseCupDetail",
       .open =
           [] {
             const auto& cups = ConfigTableLoader::Configs().TbSeasonCup->DataList();
             Panel_WarehouseCupDetail::ShowView(cups.empty() ? nullptr : &cups[0]);
           },
       .comesOnly = when},
      {.window = "Panel_GotFlowerView",
       .open = [] { Panel_GotFlowerView::ShowView(GetFlower(), nullptr, {}); },
       .comesOnly = when},
  });
}

}  // namespace vessa
