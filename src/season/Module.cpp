#include "account/CloudFields.h"
#include "analytics/ReportedState.h"
#include "data/UserPropDataProxy.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "season/SeasonWarehouse.h"

namespace vessa {

void RegisterWarehouse();

static std::optional<ReportedState::SeasonState> GetSeasonState()
{
  const SeasonProxy* const proxy = SeasonProxy::Get();
  if (!proxy)
    return {};
  ReportedState::SeasonState state{.warehouseFlowers = DataHelper::GetWarehouseFlowerCount(),
                                   .warehouseCups = DataHelper::GetWarehouseCupCount()};
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  for (const int flower : season ? season->Flowers : std::vector<int>()) {
    const SeasonFlowerSaveData* const data = proxy->GetFlowerData(flower);
    state.flowerLevels.push_back(data ? data->Level : 0);
  }
  return state;
}

void RegisterSeason()
{
  RegisterWarehouse();
  StartUp::Fill<SeasonMgr>(StartUpStep::SeasonMgr);
  DataSets<LocalData>::Fill<SeasonProxy>(LocalData::Season);
  ReportedState::GetSeasonState.Fill(&GetSeasonState);
  PropOwners::GetNpkCount.Fill([] {
    const SeasonProxy* const proxy = SeasonProxy::Get();
    return proxy ? proxy->GetNpkCount() : 0;
  });
  PropOwners::AddNpkCount.Fill([](int count) {
    if (SeasonProxy* const proxy = SeasonProxy::Get())
      proxy->AddNpkCount(count, GetNpkWay::activity);
  });
  CloudFields::Add({.name = SeasonProxy::cloudField,
                    .merge = [](const JsonValue& stored) { SeasonProxy::Get()->MergeData(stored.ToText()); },
                    .get = [] { return JsonValue(ToJson(SeasonProxy::Get()->GetSaveData())); }});
}

}  // namespace vessa
