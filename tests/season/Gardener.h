#pragma once

#include "config/Texts.h"
#include "framework/events/Rewards.h"
#include "season/SeasonFlowers.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"
#include "season/SeasonUIFlowerComp.h"
#include "season/SeasonWarehouse.h"
#include "support/TimedGuides.h"
#include "tests/activities/DigPlayer.h"

namespace vessa {

// Grows flowers in the garden by touches.
class Gardener : public DigPlayer {
public:
  explicit Gardener(DateTime now, PlayerOptions options = {}, std::function<void()> prepare = {})
      : DigPlayer(CommonActivityType::season_dig, std::move(options), [this, now, prepare] {
          Clock::SetDeviceTime(now.ToUnixSeconds(), 0);
          if (prepare)
            prepare();
        })
  {
    // Marks guides for hesitating players as seen, since they would cover other windows.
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

  // Starts the garden's season on any date, with the developers' option "Season".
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
  // Touches the places at which the guide's hand points, until there is no hand or another window covers the
  // garden. Returns the number of touches.
  int FollowGuide()
  {
    int steps = 0;
    while (WaitFor([] { return UIManager::Instance()->IsWindowShown<ButtonGuide>(); }, 5) && steps < 20) {
      Wait(0.6f);
      const SceneObject* const hand = App().Find("ButtonGuide/hand");
      if (!hand || !hand->IsActiveInTree())
        break;
      const std::string text = App().Find("ButtonGuide/tip/label")->Get<Text>()->GetText();
      const std::function<bool()> isKept = IsInGarden() ? GetPromise(text) : nullptr;
      App().Tap(MiddleOf(*hand));
      if (isKept) {
        EXPECT_TRUE(WaitFor(isKept, 3)) << text;
      }
      Wait(1);
      ++steps;
      if (!IsInGarden())
        break;
    }
    return steps;
  }
  // Returns a function that checks whether the action requested by this text of the guide has happened.
  // Returns null if the text requests nothing.
  std::function<bool()> GetPromise(const std::string& text) const
  {
    const int unsown = GetFlowers().GetUnsownId(), seed = SeasonFlowers::CanShowClickSeedGuide();
    const int water = Record().GetNpkCount();
    const auto opens = [](const char* window) {
      return [window] { return UIManager::Instance()->IsWindowShown(window); };
    };
    const std::pair<const char*, std::function<bool()>> steps[] = {
        {"Touch the bag to sow it", [=, this] { return GetFlowers().GetUnsownId() != unsown; }},
        {"Your seed waits in its pot", [=, this] { return GetShownFlower() == unsown; }},
        {"Here is your seed. Sow it!", [=, this] { return GetShownFlower() == seed; }},
        {"Touch the can to water your flower", [=, this] { return Record().GetNpkCount() < water; }},
        {"Your flower has brought you a present", opens("GetRewardWindow")},
        {"All that has bloomed stands on your shelves", opens("Panel_WarehouseMainView")},
        {"All your flowers bloom. Choose a special one!", opens("SeasonSpecialFlowerWindow")}};
    for (const auto& [key, isKept] : steps) {
      if (text == DataHelper::GetLocalizationText(key))
        return isKept;
    }
    EXPECT_EQ(text, "") << "no such step";
    return nullptr;
  }
  // Opens the garden for the first time in a season and follows the guide to its end.
  void BeginInGarden()
  {
    ASSERT_TRUE(GoHome());
    ASSERT_NO_FATAL_FAILURE(BeginSeason());
    ASSERT_NO_FATAL_FAILURE(Enter());
    FollowGuide();
  }
  // Waters the visible flower until it blooms. Adds the necessary water.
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
