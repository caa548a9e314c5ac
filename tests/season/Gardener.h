#pragma once

#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "season/SeasonUIFlowerComp.h"
#include "season/SeasonWarehouse.h"
#include "support/TimedGuides.h"
#include "tests/activities/DigPlayer.h"

namespace vessa {

// Grows flowers by touches.
class Gardener : public DigPlayer {
public:
  explicit Gardener(DateTime now, RunOptions options = {}, std::function<void()> prepare = {})
      : DigPlayer(CommonActivityType::season_dig, std::move(options), [this, now, prepare] {
          Clock::SetDeviceTime(now.ToUnixSeconds(), 0);
          if (prepare)
            prepare();
        })
  {
    // Hands that help who hesitates would hold up everything else.
    for (const TimedGuides::Guide& guide : TimedGuides::GetAll())
      TimedGuides::MarkSeen(guide.key);
  }

  SeasonProxy& Record() const { return *SeasonProxy::Get(); }
  SeasonMgr& Season() const { return *SeasonMgr::Instance(); }
  bool IsInGarden() const
  {
    const BaseWindow* const top = UIManager::Instance()->GetCurrentTopWindow();
    return top && top->GetClass().name == "SeasonMainWindow";
  }
  int GetShownFlower() const { return GetFlowers().GetCurrentId(); }
  SeasonUIFlowerComp& GetFlowers() const
  {
    return *Application::Current()->Find("SeasonMainWindow")->GetAllBelow<SeasonUIFlowerComp>().front();
  }

  // Whatever day of whatever season it is; see the console's option.
  void BeginSeason()
  {
    EXPECT_EQ(DebugOptions::Do("Season"), "");
    ASSERT_TRUE(WaitFor([this] { return Season().CanShowEntrance(); }));
  }
  void Enter()
  {
    Season().EnterSeason();
    ASSERT_TRUE(WaitForWindow("SeasonMainWindow"));
  }
  // Touches what the hand points at, as long as there is one.
  int FollowGuide()
  {
    int steps = 0;
    while (WaitFor([] { return UIManager::Instance()->IsWindowShown<ButtonGuide>(); }, 5) && steps < 20) {
      Wait(0.6f);
      const SceneObject* const hand = App().Find("ButtonGuide/hand");
      if (!hand || !hand->IsActiveInTree())
        break;
      App().Tap(MiddleOf(*hand));
      Wait(1);
      ++steps;
      if (!IsInGarden())
        break;
    }
    return steps;
  }
  // On the first visit of a season, until nothing leads the player any more.
  void BeginInGarden()
  {
    ASSERT_TRUE(GoHome());
    ASSERT_NO_FATAL_FAILURE(BeginSeason());
    ASSERT_NO_FATAL_FAILURE(Enter());
    FollowGuide();
  }
  // Until the flower that shows blooms, with as much water as that takes.
  void GrowShownFlower()
  {
    const int flower = GetShownFlower();
    for (int i = 0; i < 8 && !Record().IsFlowerFinished(flower); ++i) {
      Record().AddNpkCount(100, GetNpkWay::editor);
      ASSERT_TRUE(WaitFor([this] { return IsInGarden(); }));
      Touch("btnWatering");
      Wait(5.5f);
    }
    EXPECT_TRUE(Record().IsFlowerFinished(flower));
    Wait(5);
  }
};

}  // namespace vessa
