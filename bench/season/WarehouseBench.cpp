#include <algorithm>

#include "app/GameManager.h"
#include "app/Modules.h"
#include "bench/Bench.h"
#include "config/ConfigTableLoader.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/kit/StepFor.h"
#include "framework/GameEvents.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "ui/lists/GridView.h"
#include "ui/windows/UIManager.h"

using namespace vessa;
using namespace bench;

namespace {

// Scrolls through the flower collection of a player who has grown every flower of ten years.
void FlingThroughTwoHundredFlowers(benchmark::State& state)
{
  Application app({.drawing = Drawing::Headless});
  RegisterModules();
  const DateTime now(2034, 11, 20);
  Clock::SetDeviceTime(now.ToUnixSeconds(), 0);
  app.Start("Game");
  GameManager::Instance();
  StepFor(app, 3);
  DebugOptions::Do("AddTenActiveDay");
  eventOf<AppEventType::GMTimeChanged>.Raise();
  app.StepUntil([] { return SeasonMgr::Instance()->CanShowEntrance(); }, 60);
  auto* const warehouse = SeasonProxy::Get()->GetWarehouseSaveData();
  for (const auto& season : ConfigTableLoader::Configs().TbSeason->DataList()) {
    for (const int flower : season.Id <= 40 ? season.Flowers : std::vector<int>())
      warehouse->AddFinishedFlower(flower, season.CupId, std::int64_t(now.ToUnixSeconds()));
  }

  std::vector<double> frames;
  const auto step = [&] {
    const double start = ThreadMilliseconds();
    app.Step();
    frames.push_back(ThreadMilliseconds() - start);
  };
  std::size_t entries = 0;
  for (auto _ : state) {
    UIManager::Instance()->PrepareWindow(
        "Panel_WarehouseMainView", [] { UIManager::Instance()->ShowWindow("Panel_WarehouseMainView"); });
    for (int frame = 0; frame < 60; ++frame)
      step();
    for (const char* const page : {"flower", "cup"}) {
      app.Tap("list_tag/" + std::string(page));
      GridView* const list = app.Find(page + std::string("DetailComp"))->Get<GridView>();
      entries += list->GetDataCount();
      for (const float speed : {6000.0f, -6000.0f}) {
        for (int frame = 0; frame < 500; ++frame) {
          list->SetVelocity({0, speed});
          step();
        }
      }
    }
  }
  if (entries != 240)
    state.SkipWithError("the shelves are empty");
  std::ranges::sort(frames);
  SetFigure(state, "ms, 99 of 100 frames", frames[frames.size() * 99 / 100], 3);
  SetFigure(state, "ms, longest frame", frames.back(), 8);
}
BENCH(FlingThroughTwoHundredFlowers, 10s)->Iterations(1);

}  // namespace
