#include "activities/common/ActivityKinds.h"
#include "activities/common/Panel_ActivityInfo.h"
#include "activities/common/Panel_GetTokens.h"
#include "activities/easter/EasterActivityDataProxy.h"
#include "activities/easter/EasterEggMemoryData.h"
#include "activities/easter/Panel_ActvityEasterDetailView.h"
#include "devtools/WindowSamples.h"
#include "framework/time/TimeManager.h"
#include "framework/tools/ZephTools.h"
#include "ui/guides/ButtonGuide.h"
#include "ui/windows/UIManager.h"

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

static WindowSample::Event MakeEvent(CommonActivityType type)
{
  return {"Activity " + ZephTools::GetEnumName(type),
          [type] { return ActivityKinds::Find(type) != nullptr; }};
}

static WindowSample MainWindow(const char* window, CommonActivityType type)
{
  return {.window = window, .open = [type] { ActivityKinds::Open(type); }, .event = MakeEvent(type)};
}

static void ShowNotice()
{
  Panel_ActivityInfo::ShowView(nullptr,
                               {.content = ActivityKinds::GetKind(CommonActivityType::season_dig)->notice,
                                .startTime = TimeManager::Instance()->GetTime().AddHours(53)});
}

void AddActivityWindows()
{
  WindowSamples::Add({
      {.window = "ButtonGuide",
       .open =
           [] {
             ButtonGuide::Show(nullptr, "", {{ButtonGuide::Touch, "settingsBtn", "A present", true}});
           }},
      MainWindow("Panel_ActivityMainView_BreakBlock", CommonActivityType::dig),
      MainWindow("Panel_ActivityMainView_SubmitEgg", CommonActivityType::egg),
      MainWindow("Panel_ActivityMainView_SeasonDig", CommonActivityType::season_dig),
      MainWindow("Panel_ActivityMainView_SeasonFlip", CommonActivityType::season_flip),
      MainWindow("Panel_ActivityMainView_SeasonRoll", CommonActivityType::season_roll),
      {.window = "Panel_ActvityEasterDetailView",
       .open = [] { Panel_ActvityEasterDetailView::ShowView({}); },
       .event = {"Easter", [] { return NetDataHelper::GetValidEasterActivityData() != nullptr; }}},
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
       .open = &ShowNotice,
       .event = MakeEvent(CommonActivityType::season_dig)},
      {.window = "Panel_GetTokens", .open = &ShowTokens},
  });
}

}  // namespace vessa
