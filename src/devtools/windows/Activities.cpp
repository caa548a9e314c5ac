#include "activities/common/ActivityKinds.h"
#include "activities/common/Panel_ActivityInfo.h"
#include "activities/common/Panel_GetTokens.h"
#include "activities/easter/EasterEggMemoryData.h"
#include "devtools/DebugOptions.h"
#include "devtools/WindowSamples.h"
#include "framework/TimeManager.h"
#include "framework/ZephTools.h"
#include "ui/ButtonGuide.h"
#include "ui/UIManager.h"

namespace vessa {

static void ShowTokens()
{
  using enum TokenTask::Look;
  std::vector<TokenTask> tasks;
  for (const auto& state : {TokenTask::State{Claim, 3, 1, 1}, {ToDo, 2}, {Wait, 2, 2, 3}, {Done, 2, 0, 3}})
    tasks.push_back({.icon = state.look == Claim ? "event/task-day" : "event/task-picture",
                     .title = "Finish a picture",
                     .button = "Color now",
                     .getState = [state] { return state; }});
  Panel_GetTokens::ShowView(
      nullptr,
      {.icon = "reward/hammer", .title = "A present", .tasks = tasks, .getCount = [] { return 12; }});
}

static Routine OpenWindowOf(CommonActivityType type)
{
  DebugOptions::Do("Activity " + ZephTools::GetEnumName(type));
  co_yield Until{[type] { return ActivityKinds::Find(type) != nullptr; }};
  ActivityKinds::Open(type);
}

void AddActivityWindows()
{
  WindowSamples::Add({
      {.window = "ButtonGuide",
       .open =
           [] {
             ButtonGuide::Show(nullptr, "", {{ButtonGuide::Touch, "settingsBtn", "A present", true}});
           }},
      {.window = "Panel_ActivityMainView_BreakBlock",
       .open = [] { OpenWindowOf(CommonActivityType::dig).Start(); }},
      {.window = "Panel_ActivityMainView_SubmitEgg",
       .open = [] { OpenWindowOf(CommonActivityType::egg).Start(); }},
      {.window = "Panel_ActivityMainView_SeasonDig",
       .open = [] { OpenWindowOf(CommonActivityType::season_dig).Start(); }},
      {.window = "Panel_ActivityMainView_SeasonFlip",
       .open = [] { OpenWindowOf(CommonActivityType::season_flip).Start(); }},
      {.window = "Panel_ActivityMainView_SeasonRoll",
       .open = [] { OpenWindowOf(CommonActivityType::season_roll).Start(); }},
      {.window = "Panel_ActvityEasterDetailView", .comesOnly = "in Easter week"},
      {.window = "EasterEggGamePanel", .open = [] { EasterEggMemoryData::LoadGame(0); }},
      {.window = "Panel_EasterEggDownAndShare",
       .open =
           [] {
             const EasterGameRecord egg{.baseColorIndex = 1,
                                        .patternIndex = 3,
                                        .expressionIndex = 3,
                                        .stickerRecords = {{.index = 7, .deltaPos = {160, 191}}}};
             UIManager::Instance()->ShowWindow("Panel_EasterEggDownAndShare",
                                               std::make_shared<UIWindowContextData>("", egg));
           }},
      {.window = "Panel_ActivityInfo",
       .open =
           [] {
             Panel_ActivityInfo::ShowView(
                 nullptr,
                 {.content = "ActivityNotice", .startTime = TimeManager::Instance()->GetTime().AddHours(53)});
           }},
      {.window = "Panel_GetTokens", .open = &ShowTokens},
  });
}

}  // namespace vessa
