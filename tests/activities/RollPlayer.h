#pragma once

#include "activities/common/CommonActivityDataProxy.h"
#include "activities/dice/RollRing.h"
#include "activities/dice/SeasonRollGame.h"
#include "framework/time/TimeManager.h"
#include "tests/activities/DigPlayer.h"

namespace vessa {

// Plays the garden's dice game by touches.
struct RollPlayer : DigPlayer {
  explicit RollPlayer(PlayerOptions options = {}, std::function<void()> prepare = {})
      : DigPlayer(CommonActivityType::season_roll, std::move(options), std::move(prepare))
  {
  }

  static SeasonRollActivityMemoryData* FindRoll()
  {
    return ActivityKinds::Find<SeasonRollActivityMemoryData>();
  }
  // Starts the event with the given settings. If they are empty, the settings shipped to players are used.
  void BeginRoll(const std::string& settings = {})
  {
    ASSERT_TRUE(GoHome());
    const DateTime now = TimeManager::Instance()->GetTime();
    if (settings.empty())
      EXPECT_EQ(DebugOptions::Do("Activity season_roll"), "");
    else
      CommonActivityDataProxy::Get()->AddConfig(
          {.type = CommonActivityType::season_roll,
           .id = 1,
           .startDt = now.AddDays(-9),
           .endDt = now.AddDays(5),
           .trigger = R"([{"logic": "and", "op": ">=", "field": "active_day", "value": 0}])",
           .settings = settings,
           .asset = "v1"});
    ASSERT_TRUE(WaitFor([] { return FindRoll() != nullptr; }, 100));
    FindRoll()->save.showGuide = true;
  }
  void SetDice(int count)
  {
    FindRoll()->save.token = count;
    FindRoll()->Store();
  }
  RollRing& GetRing() { return *App().Find(GetWindowName())->GetAllBelow<RollRing>().at(0); }
  Vec2 GetTokenPlace() { return App().Find(GetWindowName())->Find("coordComp")->GetPosition(); }

  // Checks that the window shows the saved state: tokens, the current cell and the position of the figure.
  void ExpectRollInStep()
  {
    const SceneObject& window = *App().Find(GetWindowName());
    const SeasonRollActivityMemoryData& game = *FindRoll();
    EXPECT_EQ(window.Find("propCount")->Get<Text>()->GetText(), std::to_string(game.save.token));
    EXPECT_FALSE(window.Find("touch")->IsActive());
    for (int i = 0; i < GetRing().GetCount(); ++i)
      EXPECT_EQ(GetRing().GetCell(i).GetObject().Find("rect_bg")->IsActive(), i == game.GetCell()) << i;
    EXPECT_LT((GetTokenPlace() - GetRing().GetPoint(float(game.GetCell()))).Length(), 40);
  }
};

}  // namespace vessa
