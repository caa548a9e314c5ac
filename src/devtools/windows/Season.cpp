#include "config/ConfigTableLoader.h"
#include "devtools/WindowSamples.h"
#include "engine/drawing/Resources.h"
#include "season/Panel_GotFlowerView.h"
#include "season/Panel_WarehouseCupDetail.h"
#include "season/Panel_WarehouseFlowerDetail.h"
#include "season/SeasonMgr.h"
#include "season/SeasonSpecialFlowerWindow.h"
#include "season/SeasonWarehouse.h"
#include "ui/windows/UIManager.h"

namespace vessa {

static const GameConfig::TbSeasonFlowerConfig* GetFlower()
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  return season ? SeasonMgr::GetSeasonFlowerConfig(season->Flowers[0]) : nullptr;
}

// Loads the flower's template first. In the game, the garden has done that already.
static void ShowBloom()
{
  const auto* const flower = GetFlower();
  const std::string name = WarehouseDataModel::WarehouseFlowerInfo::GetFlowerSkeletalTemplateName(flower);
  Resources::Preload({"ui/" + name}, SeasonMgr::Instance(),
                     [flower] { Panel_GotFlowerView::ShowView(flower, nullptr, {}); });
}

static void ShowCup()
{
  const auto& cups = ConfigTableLoader::Configs().TbSeasonCup->DataList();
  Panel_WarehouseCupDetail::ShowView(cups.empty() ? nullptr : &cups[0]);
}

void AddSeasonWindows()
{
  const WindowSample::Event season{"Season", [] { return SeasonMgr::Instance()->CanShowEntrance(); }};
  WindowSamples::Add({
      {.window = "SeasonMainWindow", .open = [] { SeasonMgr::Instance()->EnterSeason(); }, .event = season},
      {.window = "SeasonSpecialFlowerWindow", .open = &SeasonSpecialFlowerWindow::ShowView, .event = season},
      {.window = "SeasonSpecialSecondWindow",
       .open = [] { SeasonSpecialSecondWindow::ShowView(1); },
       .event = season},
      {.window = "Panel_GotFlowerView", .open = &ShowBloom, .event = season},
      {.window = "Panel_WarehouseMainView", .event = season},
      {.window = "Panel_WarehouseFlowerDetail",
       .open = [] { Panel_WarehouseFlowerDetail::ShowView(GetFlower()); },
       .event = season},
      {.window = "Panel_WarehouseCupDetail", .open = &ShowCup, .event = season},
  });
}

}  // namespace vessa
