#include <algorithm>

#include "account/CloudFields.h"
#include "activities/common/ActivityKinds.h"
#include "analytics/ReportedState.h"
#include "app/Entrances.h"
#include "data/UserPropDataProxy.h"
#include "engine/scene/Templates.h"
#include "framework/Ask.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "framework/events/Screens.h"
#include "season/SeasonFlowers.h"
#include "season/SeasonLoadingWindow.h"
#include "season/SeasonMainWindow.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "season/SeasonSpecialFlowerWindow.h"
#include "season/SeasonTime.h"
#include "season/SeasonVase.h"
#include "season/SeasonWarehouse.h"
#include "ui/windows/UIManager.h"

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

// Returns the badge of the garden's entrance: -1: a dot, 0: none. The games in the garden can cause the dot,
// too.
static int GetBadge()
{
  using enum CommonActivityType;
  const bool hasGames = std::ranges::any_of(std::initializer_list{season_roll, season_flip, season_dig},
                                            [](auto game) { return ActivityKinds::GetBadge(game) != 0; });
  const bool waits =
      SeasonFlowers::CanShowSeasonRedDot() || DataHelper::GetWarehouseFlowerRewardCount() > 0 || hasGames;
  return waits ? -1 : 0;
}

static bool CanEnter()
{
  return SeasonMgr::Instance()->CanShowEntrance();
}

static void Enter()
{
  SeasonMgr::Instance()->EnterSeason();
}

static void AddPlaces()
{
  Entrance entrance;
  entrance.templateName = "SeasonEntrance";
  entrance.order = 40;
  entrance.tabs = {GameMainPanelType::Gallery, GameMainPanelType::Daily, GameMainPanelType::Mine};
  entrance.canShow = &CanEnter;
  entrance.open = &Enter;
  entrance.getBadge = &GetBadge;
  Entrances::Add(entrance);
  BannerPlace banner;
  banner.templateName = "SeasonBanner";
  banner.alone = true;
  banner.canShow = &CanEnter;
  banner.open = &Enter;
  TopBanners::Add(banner);
}

void RegisterSeason()
{
  RegisterWarehouse();
  for (const auto add : {&Templates::Register<SeasonEndClock>, &Templates::Register<SeasonLevelItem>,
                         &Templates::Register<SeasonSpecialItem>, &Templates::Register<SeasonTime>,
                         &Templates::Register<SeasonUIFlowerComp>, &Templates::Register<SeasonUIProgressComp>,
                         &Templates::Register<SeasonUISeed>, &Templates::Register<SeasonUISeedComp>,
                         &Templates::Register<SeasonVase>})
    add();
  UIManager::RegisterWindow<SeasonLoadingWindow>();
  UIManager::RegisterWindow<SeasonMainWindow>();
  UIManager::RegisterWindow<SeasonSpecialFlowerWindow>();
  UIManager::RegisterWindow<SeasonSpecialSecondWindow>();
  ScreenOpeners::CanEnterSeason.Fill(&CanEnter);
  ScreenOpeners::EnterSeason.Fill(&Enter);
  ScreenOpeners::CheckSeasonNotice.Fill([] { SeasonMgr::Instance()->CheckToShowNoticeWindow(); });
  AddPlaces();
  StartUp::Fill<SeasonMgr>(StartUpStep::SeasonMgr);
  DataSets<LocalData>::Fill<SeasonProxy>(LocalData::Season);
  ReportedState::GetSeasonState.Fill(&GetSeasonState);
  PropOwners::GetNpkCount.Fill([] { return Ask(&SeasonProxy::GetNpkCount); });
  PropOwners::AddNpkCount.Fill([](int count) {
    if (SeasonProxy* const proxy = SeasonProxy::Get())
      proxy->AddNpkCount(count, GetNpkWay::activity);
  });
  CloudFields::Add({.name = SeasonProxy::cloudField,
                    .merge = [](const JsonValue& stored) { SeasonProxy::Get()->MergeData(stored.ToText()); },
                    .get = [] { return JsonValue(ToJson(SeasonProxy::Get()->GetSaveData())); }});
}

}  // namespace vessa
