/*
 * Drives the egg event through its window as a player would, with helpers to start it, hand in
 * eggs, take presents and compare the display with the record. BeginEggs has to come first, since
 * the other functions use the event it creates, and those that look into the window need it open.
 * The lists in the window run from the last level to the first, so the functions turn the index
 * round to match items with levels.
 */
#pragma once

#include "activities/egg/EggActivityMemoryData.h"
#include "activities/egg/EggLevels.h"
#include "tests/activities/DigPlayer.h"

namespace vessa {

// Plays the egg event by touches.
struct NestPlayer : DigPlayer {
  // The device clock is set before the caller's prepare runs, so prepare can still change it. The
  // lambda holds copies, because it may run after the constructor's arguments are gone.
  explicit NestPlayer(PlayerOptions options = {}, DateTime time = {2026, 3, 2, 12, 0, 0},
                      std::function<void()> prepare = {})
      : DigPlayer(CommonActivityType::egg, std::move(options), [time, prepare] {
          Clock::SetDeviceTime(time.ToUnixSeconds(), 0);
          if (prepare)
            prepare();
        })
  {
  }
  // The pointer is used unchecked, so the event must exist.
  static EggActivityMemoryData& Eggs() { return *ActivityKinds::Find<EggActivityMemoryData>(); }
  void BeginEggs()
  {
    EXPECT_EQ(DebugOptions::Do("Activity egg"), "");
    ASSERT_TRUE(WaitFor([] { return ActivityKinds::Find<EggActivityMemoryData>(); }, 100));
    // The guide would otherwise cover the window and catch the first touches.
    ButtonGuide::MarkSeen("Guide_Activity_Egg_1");
  }
  // Checks that the window shows the saved state: totals, badges and rewards.
  void ExpectTruth()
  {
    const SceneObject& window = *App().Find(GetWindowName());
    const EggCurrentTokenInfo& totals = Eggs().save.currentTokenInfo;
    // The shown totals run behind the real ones during an animation, so the check is valid only
    // once the window has come to rest.
    EXPECT_EQ(totals.globalToken_show, totals.globalToken);
    EXPECT_EQ(totals.userToken_show, totals.userToken);
    const auto levels = window.GetAllBelow<EggGlobaLevelListItemComp>();
    // With different sizes, the reversed index below would reach outside the list of levels.
    ASSERT_EQ(levels.size(), Eggs().GetGlobalLevels().size());
    for (std::size_t i = 0; i < levels.size(); ++i) {
      // With five levels, item 0 shows level 4 and item 4 shows level 0.
      const EggGlobalLevelConfig& level = Eggs().GetGlobalLevels()[levels.size() - 1 - i];
      const SceneObject& object = levels[i]->GetObject();
      // Both totals are passed, since a level of all players can also depend on the player's own
      // share.
      const bool isReached = level.IsFinish(totals.globalToken, totals.userToken);
      EXPECT_EQ(object.Find("redTip")->IsActive(), isReached && !Eggs().IsGot(level)) << level.id;
      EXPECT_EQ(object.Find("got")->IsActive(), Eggs().IsGot(level)) << level.id;
    }
    // The label shows the eggs of all players and the goal of the next level, even if the player has handed
    // in few.
    int wanted = 0;
    // The goal moves up as long as it is reached, which needs levels in rising order. With goals
    // 100, 300 and 500 and a total of 300, it goes from 0 over 100 and 300 to 500. With a total of
    // 700 it stays at 500, and min() limits the label to 500 of 500.
    for (const EggGlobalLevelConfig& level : Eggs().GetGlobalLevels()) {
      if (wanted <= totals.globalToken)
        wanted = level.targetGlobleToken;
    }
    EXPECT_EQ(
        window.Find("view/total/text")->Get<Text>()->GetText(),
        Format("{0}M / {1}M", EggGlobaLevelListItemComp::GetMillionStr(std::min(totals.globalToken, wanted)),
               EggGlobaLevelListItemComp::GetMillionStr(wanted)));
    EXPECT_EQ(window.Find("text_submit")->Get<Text>()->GetText(), std::to_string(totals.userToken));
    EXPECT_EQ(window.Find("basket/count/text")->Get<Text>()->GetText(), std::to_string(Eggs().save.token));
  }

  // Hands in all eggs and waits until the animations of both progress bars have ended.
  void Submit()
  {
    // Both numbers must be read before the touch, which empties the basket and raises the total.
    const int before = Eggs().save.currentTokenInfo.userToken, count = Eggs().save.token;
    Touch(GetWindowName() + "/btn_submit");
    EXPECT_EQ(Eggs().save.token, 0);
    EXPECT_EQ(Eggs().save.currentTokenInfo.userToken, before + count);
    Wait(12);
  }
  void TakePresents()
  {
    const SceneObject& window = *App().Find(GetWindowName());
    const auto& own = Eggs().GetUserLevels();
    const auto ownItems = window.GetAllBelow<EggUserLevelInfoComp>();
    for (std::size_t i = 0; i < own.size(); ++i) {
      // Levels already taken are skipped, so the function can be called again after more eggs were
      // handed in.
      if (own[i].IsFinish(Eggs().save.currentTokenInfo.userToken) && !Eggs().IsGot(own[i]))
        Take(*ownItems[own.size() - 1 - i]->GetObject().Find("btn"), own[i].rewards.Read());
    }
    const auto& world = Eggs().GetGlobalLevels();
    const auto worldItems = window.GetAllBelow<EggGlobaLevelListItemComp>();
    for (std::size_t i = 0; i < world.size(); ++i) {
      const SceneObject& item = worldItems[world.size() - 1 - i]->GetObject();
      // Here the badge in the window decides whether a present is waiting, not the record.
      if (!item.Find("redTip")->IsActiveInTree())
        continue;
      const Rect list = PlaceOnScreen(*window.Find("scrollList"));
      // An item outside the visible list cannot be tapped. If its y is larger than the middle of
      // the list, the finger moves 300 towards smaller y and takes the item along. The number of
      // tries is limited, so a list that does not move cannot hang the test.
      for (int tries = 0; tries < 9 && !list.Contains(MiddleOf(item)); ++tries) {
        const float way = MiddleOf(item).y > list.Center().y ? -300.0f : 300.0f;
        App().Drag({400, list.Center().y}, {400, list.Center().y + way}, 0.5f);
        // The list has to come to rest before the item's place is measured again.
        Wait(1);
      }
      Take(*item.Find("card"), world[i].rewards.Read());
    }
  }

private:
  void Take(const SceneObject& button, const PromisedRewards& present)
  {
    // The tap opens the present, and TakePresent gets the rewards that the level promised.
    App().Tap(MiddleOf(button));
    TakePresent(present);
  }
};

}  // namespace vessa
