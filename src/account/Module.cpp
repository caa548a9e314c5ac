#include <cmath>

#include "account/CloudFields.h"
#include "account/PlayerDataSyncMerge.h"
#include "account/PlayerLoginProxy.h"
#include "analytics/ReportedState.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "framework/Ask.h"
#include "framework/ScreenOpeners.h"
#include "framework/StartUp.h"
#include "framework/tools/GameUtil.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

namespace {

// Replaces this device's test group by that of the account. A stored value that isn't a number is ignored.
void MergeGroup(const JsonValue& stored)
{
  const std::int64_t group = stored.GetInteger(-1);
  if (group == -1 || group == GlobalData::UserGroupId)
    return;
  GlobalData::UserGroupId = int(group);
  GlobalData::UserGroupIdSource = "sync";
}

JsonValue GetGroup()
{
  const int group = GlobalData::UserGroupId;
  return group == -1 ? JsonValue() : JsonValue(group);
}

void MergeActiveDays(const JsonValue& stored)
{
  GlobalData::activeDayCount = std::max(int(GlobalData::activeDayCount), int(stored.GetInteger()));
}

// Merges the date of the first start. The earliest date of all devices counts.
void MergeFirstDay(const JsonValue& stored)
{
  const std::int64_t time = ParseHelper::TryParseLong(stored.ToText(), 0);
  DateTime mine;
  if (time <= 0 || !GlobalData::TryGetRegisterDateTime(mine) ||
      GameUtil::GetDateTimeFromTimestamp(time) >= mine)
    return;
  GlobalData::SetRegisterDateTime(GameUtil::GetDateTimeFromTimestamp(time));
  GlobalData::CountRetentionDays(DataHelper::GetTime());
}

JsonValue GetFirstDay()
{
  DateTime mine;
  return GlobalData::TryGetRegisterDateTime(mine)
             ? JsonValue(std::to_string(GameUtil::GetTimestampFromDateTime(mine)))
             : JsonValue();
}

void MergePaintTime(const JsonValue& stored)
{
  const double more = double(stored.GetInteger()) - std::floor(DataHelper::GetTotalPaintTime());
  if (more > 0)
    DataHelper::AddTotalPaintTime(float(more));
}

}  // namespace

void RegisterAccount()
{
  StartUp::Fill<PlayerDataSyncMerge>(StartUpStep::PlayerDataSyncMerge);
  DataSets<LocalData>::Fill<PlayerLoginProxy>(LocalData::PlayerLogin);
  CloudFields::Add({.name = "groupId", .merge = &MergeGroup, .get = &GetGroup});
  CloudFields::Add({.name = "activityDay", .merge = &MergeActiveDays, .get = [] {
                      return JsonValue(int(GlobalData::activeDayCount));
                    }});
  CloudFields::Add({.name = "registerTimestamp", .merge = &MergeFirstDay, .get = &GetFirstDay});
  CloudFields::Add({.name = "totalPaintTime", .merge = &MergePaintTime, .get = [] {
                      return JsonValue(std::int64_t(DataHelper::GetTotalPaintTime()));
                    }});
  ScreenOpeners::IsInLoginProcessing.Fill([] { return Ask(&PlayerLoginProxy::IsInLoginProcessing); });
  ReportedState::GetLoginState.Fill([]() -> std::optional<ReportedState::LoginState> {
    const PlayerLoginData* const login = DataHelper::GetPlayerLoginData();
    if (!login)
      return {};
    return ReportedState::LoginState{login->userId, login->platformType};
  });
}

}  // namespace vessa
