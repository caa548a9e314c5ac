#include "config/ConfigTableLoader.h"
#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "season/Panel_WarehouseCupDetail.h"
#include "season/Panel_WarehouseFlowerDetail.h"
#include "season/SeasonMgr.h"
#include "season/SeasonSpecialFlowerWindow.h"
#include "ui/UIManager.h"

namespace vessa {

static Routine OpenInSeason(void (*open)())
{
  DebugOptions::Do("Season");
  co_yield Until{[] { return SeasonMgr::Instance()->CanShowEntrance(); }};
  open();
}

template <void (*open)()>
static WindowSample Sample(const char* window)
{
  return {.window = window, .open = [] { OpenInSeason(open).Start(); }};
}

static void ShowGarden()
{
  SeasonMgr::Instance()->EnterSeason();
}

static void ShowQuestion()
{
  SeasonSpecialSecondWindow::ShowView(1);
}

// The warehouse

static void ShowWarehouse()
{
  UIManager::Instance()->ShowWindow("Panel_WarehouseMainView");
}

static const GameConfig::TbSeasonFlowerConfig* GetFlower()
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  return season ? SeasonMgr::GetSeasonFlowerConfig(season->Flowers[0]) : nullptr;
}

static void ShowFlower()
{
  Panel_WarehouseFlowerDetail::ShowView(GetFlower());
}

static void ShowCup()
{
  const auto& cups = ConfigTableLoader::Configs().TbSeasonCup->DataList();
  Panel_WarehouseCupDetail::ShowView(cups.empty() ? nullptr : &cups[0]);
}

void AddSeasonWindows()
{
  WindowSamples::Add({Sample<&ShowGarden>("SeasonMainWindow"),
                      Sample<&SeasonSpecialFlowerWindow::ShowView>("SeasonSpecialFlowerWindow"),
                      Sample<&ShowQuestion>("SeasonSpecialSecondWindow"),
                      Sample<&ShowWarehouse>("Panel_WarehouseMainView"),
                      Sample<&ShowFlower>("Panel_WarehouseFlowerDetail"),
                      Sample<&ShowCup>("Panel_WarehouseCupDetail"),
                      {.window = "Panel_GotFlowerView", .comesOnly = "after a flower's last watering"}});
}

}  // namespace vessa
