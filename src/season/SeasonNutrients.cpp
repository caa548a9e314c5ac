#include "season/SeasonNutrients.h"

#include "activities/common/ActivityWindow.h"
#include "activities/common/Panel_GetTokens.h"
#include "analytics/ActivityEvents.h"
#include "framework/AppConst.h"
#include "framework/events/Screens.h"
#include "framework/tools/StaticTools_parse.h"
#include "net/NetDataHelper.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"

namespace vessa {

// Returns the state of a task. "bonus" is what the first such picture of a day earns in addition to the usual
// nutrients.
static TokenTask::State GetBonus(int takenToday, int bonus)
{
  const auto* const season = SeasonMgr::Instance()->GetCurSeasonConfig();
  using enum TokenTask::Look;
  return {.look = takenToday < 1 ? ToDo : Done, .gain = (season ? season->PaintNpkCount : 0) + bonus};
}

static TokenTask MakeTask(const char* icon, const char* title, std::function<TokenTask::State()> getState,
                          void (*lead)())
{
  return {.icon = icon,
          .title = title,
          .button = "Color now",
          .getState = std::move(getState),
          .act =
              [lead](const Tracked*, const TokenTask::Done& done) {
                CloseActivityWindows();
                lead();
                done();
              },
          .doneTip = "Completed today, please come back tomorrow"};
}

void SeasonNutrients::ShowView(Ref<const Tracked> owner)
{
  const std::int64_t end = SeasonMgr::Instance()->GetValidEndTimestamp();
  const auto get = [](int SeasonSaveData::*taken) { return SeasonProxy::Get()->GetSaveData().*taken; };
  std::vector<TokenTask> tasks{TokenTask::ForPainting([] { return GetBonus(0, 0); })};
  if (NetDataHelper::GetPicClassById(AppConst::kPicClassId_TextureMap))
    tasks.push_back(MakeTask(
        "event/task-picture", "Finish a special picture",
        [get] {
          return GetBonus(get(&SeasonSaveData::dailyPaintTextureMapCount), SeasonProxy::animatedBonus);
        },
        [] {
          UIBridge::onRequestPageChange.Raise({.type = GameMainPanelType::Gallery});
          ScreenOpeners::ChangeGalleryClass(AppConst::kPicClassId_TextureMap, false);
        }));
  tasks.push_back(MakeTask(
      "event/task-day", "Finish the picture of the day",
      [get] { return GetBonus(get(&SeasonSaveData::dailyPaintDailyCount), SeasonProxy::dailyBonus); },
      [] { UIBridge::onRequestPageChange.Raise({.type = GameMainPanelType::Daily}); }));
  Panel_GetTokens::ShowView(std::move(owner), {.icon = "garden/drop",
                                               .title = "More water",
                                               .tasks = std::move(tasks),
                                               .end = StaticTools_parse::TimeTickToDt_Local(end),
                                               .getCount = [] { return SeasonProxy::Get()->GetNpkCount(); }});
  StatisticsHelper::Send_Act_Season(StatisticsHelper::ActionSeason::show_nutrients_page);
}

}  // namespace vessa
