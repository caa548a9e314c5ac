#pragma once

#include "config/ConfigTableLoader.h"
#include "data/DataHelper.h"
#include "data/GamePrefs.h"
#include "devtools/DebugOptions.h"
#include "engine/base/Clock.h"
#include "engine/base/DateTime.h"
#include "framework/GameEvents.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "tests/play/Player.h"

namespace vessa {

// A player who has the garden. Tests can add finished flowers to the warehouse.
class GardenPlayer : public Player {
public:
  explicit GardenPlayer(PlayerOptions options = {}, std::function<void()> prepare = {})
      : Player(std::move(options), [prepare = std::move(prepare)] {
          Clock::SetDeviceTime(DateTime(2026, 5, 20, 12).ToUnixSeconds(), 0);
          if (prepare)
            prepare();
        })
  {
    GamePrefs::SetBool(GamePrefsKey::IsNeedShowNewUserGuide, false);
    EXPECT_EQ(DebugOptions::Do("AddTenActiveDay"), "");
    eventOf<AppEventType::GMTimeChanged>.Raise();
    EXPECT_TRUE(WaitFor([] { return SeasonMgr::Instance()->CanShowEntrance(); }, 100));
    CloseQuestions();
  }

  // Adds the first `count` flowers of the table to the warehouse, but none of seasons after the current one.
  void LetBloom(int count)
  {
    auto* const warehouse = SeasonProxy::Get()->GetWarehouseSaveData();
    const int present = SeasonProxy::Get()->GetSaveData().currentSeasonId;
    for (const auto& season : ConfigTableLoader::Configs().TbSeason->DataList()) {
      for (const int flower : season.Flowers) {
        if (season.Id > present || count-- <= 0)
          return;
        warehouse->AddFinishedFlower(flower, season.CupId, DataHelper::GetTimeStamp());
      }
    }
  }
  void OpenWarehouse()
  {
    UIManager::Instance()->PrepareWindow(
        "Panel_WarehouseMainView", [] { UIManager::Instance()->ShowWindow("Panel_WarehouseMainView"); });
    ASSERT_TRUE(WaitForWindow("Panel_WarehouseMainView"));
    Wait(1);
  }
};

}  // namespace vessa
