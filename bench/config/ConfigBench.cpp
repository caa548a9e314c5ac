#include "analytics/StatisticsHelper.h"
#include "bench/Bench.h"
#include "config/Tables.h"
#include "data/ServerConfig.h"
#include "engine/app/Application.h"
#include "framework/events/NetLoad.h"

using namespace vessa;
using namespace bench;

namespace {

void TakeTenThousandSwitches(benchmark::State& state)
{
  Application app;
  ServerConfig::Instance();
  FinishLoadGroupConfigArgs args;
  for (int i = 0; i < 10'000; ++i)
    args.globalConfig["some_switch_" + std::to_string(i)] = std::to_string(i);
  for (auto _ : state)
    GameResponse::NetLoad::onFinishLoadGroupConfig.Raise(args);
}
BENCH(TakeTenThousandSwitches, 16ms);

void LoadTenThousandRows(benchmark::State& state)
{
  using namespace GameConfig;
  std::vector<PetClothingTableData> rows(10'000);
  for (int i = 0; i < int(rows.size()); ++i) {
    rows[i] = {.Id = i,
               .Name = "Woollen hat",
               .UISkeletalRes = {"pets/hat", "pets/hat_small"},
               .Icon = "pets/woollen_hat",
               .UnlockParams = {"10"},
               .Desc = "Warm ears for cold days"};
  }
  std::string bytes;
  TableFormat::Write(TypeOf<std::int32_t>(), &PetClothingTable::typeId, bytes);
  TableFormat::Write(TypeOf<std::vector<PetClothingTableData>>(), &rows, bytes);
  for (auto _ : state)
    benchmark::DoNotOptimize(PetClothingTable(bytes).DataList().data());
}
BENCH(LoadTenThousandRows, 20ms);

void SendOneEvent(benchmark::State& state)
{
  Application app;
  for (auto _ : state) {
    StatisticsHelper::Send("act_image_funnel", {{StatisticsBaseEvent::e_action, "show"},
                                                {StatisticsBaseEvent::e_object, "hummingbird"},
                                                {StatisticsBaseEvent::e_scenes, "gallery"},
                                                {StatisticsBaseEvent::e_type, "Bird"}});
  }
}
BENCH(SendOneEvent, 20us);

}  // namespace
