#include <algorithm>
#include <stdexcept>

#include "activities/common/ActivityKinds.h"
#include "activities/dig/DigKinds.h"
#include "devtools/DebugOptions.h"
#include "framework/events/Data.h"
#include "framework/time/TimeManager.h"
#include "net/ServerRecords.h"
#include "sample/SampleRounds.h"
#include "season/SeasonMgr.h"
#include "season/SeasonProxy.h"

namespace vessa {

namespace {

SeasonProxy& GetProxy()
{
  SeasonProxy* const proxy = SeasonProxy::Get();
  if (!proxy || !proxy->IsDone())
    throw std::runtime_error("The player's garden isn't loaded yet");
  return *proxy;
}

// Opens today's season, whatever the server says and however far the player is. On the next day, the server
// decides again.
void OpenSeason()
{
  const DateTime now = TimeManager::Instance()->GetTime();
  const int number = std::max(1, SampleRounds::GetSeason(now));
  constexpr char pattern[] = "yyyy-MM-dd-HH-mm-ss";
  SeasonMgr::Instance()->OnGetNetData({.length = 1,
                                       .list = {{.start = now.AddDays(-1).ToString(pattern),
                                                 .end = now.AddDays(1).ToString(pattern),
                                                 .type = "season",
                                                 .content = {number, "debug", "debug"}}}});
}

DebugOption Press(int order, const char* name, const char* label, void (*press)())
{
  return {DebugCategory::Season, order, name, label, DebugOption::Button{press}};
}

// Returns an option that passes a number to the function "give". It always shows the minimum, as the present
// number can't be read.
DebugOption Give(int order, const char* name, const char* label, int min, int max, void (*give)(int))
{
  return {DebugCategory::Season, order, name, label,
          DebugOption::Number{.min = min, .max = max, .get = [min] { return min; }, .set = give}};
}

// Returns an option for a number in the garden's dig game. It is 0 while the game is closed.
DebugOption Dig(int order, const char* name, const char* label, int max, int dig::SaveData_SeasonDig::*value)
{
  const auto find = [] { return ActivityKinds::Find<dig::ActivityMemoryData_SeasonDig>(); };
  const auto get = [=] { return find() ? find()->save.*value : 0; };
  const auto set = [=](int number) {
    auto* const game = find();
    if (!game)
      throw std::runtime_error("SeasonDig数据未初始化");
    game->save.*value = number;
    if (value == &dig::SaveData_SeasonDig::levelIndex)
      game->save.haveHitIndexV2.clear();
    game->Store();
    game->onRecordReplaced.Raise();
  };
  return {DebugCategory::Season, order, name, label, DebugOption::Number{.max = max, .get = get, .set = set}};
}

}  // namespace

void AddSeasonOptions()
{
  DebugOptions::Add(
      {Press(59, "Season", "打开赛季", &OpenSeason),
       Give(60, "GetFlower", "获得指定花朵", 1, 1000, [](int flower) { GetProxy().GetFlower(flower); }),
       Give(61, "AddNpk", "添加养料", 1, 500,
            [](int count) {
              GetProxy().AddNpkCount(count, GetNpkWay::editor);
              GameResponse::Data::UpdateNpkCount.Raise();
            }),
       Press(62, "ClearNpkCount", "清除肥料数量", [] { GetProxy().GmClearNpkCount(); }),
       Give(62, "ClearFlowerData", "清除某朵花数据", 1, 1000,
            [](int flower) { GetProxy().GmClearFlowerData(flower); }),
       Press(62, "ClearSeasonData", "清空赛季数据", [] { GetProxy().GmClearData(); }),
       Dig(65, "SetDigToken", "挖掘_token", 100, &dig::SaveData_SeasonDig::token),
       Dig(66, "SetDigRound", "挖掘_轮次", 100, &dig::SaveData_SeasonDig::levelIndex),
       Dig(67, "SetDigColorToken", "挖掘_填色获取token数", 300,
           &dig::SaveData_SeasonDig::haveCollectToken_byPaint)});
}

}  // namespace vessa
