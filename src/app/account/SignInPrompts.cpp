#include "app/account/SignInPrompts.h"

#include <algorithm>

#include "account/PlayerLoginProxy.h"
#include "analytics/LaunchEvents.h"
#include "app/PopUITaskMananger.h"
#include "app/account/FacebookLoginGateWindow.h"
#include "app/account/Panel_AccountLoginChoice.h"
#include "config/ConfigTableLoader.h"
#include "data/DataHelper.h"
#include "data/GlobalData.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Json.h"
#include "framework/tools/GameUtil.h"

namespace vessa {

void SignInPrompts::CheckToShowFaceBookGateWindow()
{
  const auto isDue = [] {
    return !DataHelper::IsPlayerLogined() && GameUtil::IsNetworkAvailable() &&
           ServerConfigHelper::IsThisLevelFinishedCountNeedShowFaceBookGate(
               DataHelper::GetAllFinishPicCount());
  };
  PopUITaskMananger::Instance()->QueueWhenDue(
      {.window = std::string(FacebookLoginGateWindow::className), .isDue = isDue, .useUp = [] {
         GlobalData::FaceBookGateLastOpenCount = DataHelper::GetAllFinishPicCount();
       }});
}

// Offers to sign in when the player has reached one of the days that a table lists. Each row of the table is
// used once, and rows that are due at the same time share one question.
void SignInPrompts::Check2ShowLoginView()
{
  const auto isDue = [] {
    if (DataHelper::IsPlayerLogined())
      return false;
    JsonValue asked;
    FromJson(std::string(GlobalData::CheckToLoginConfig), asked);
    return std::ranges::any_of(ConfigTableLoader::GetCheckLoginConfigs(), [&](const auto& row) {
      return row.Retention <= GlobalData::retentionDayCount && !asked[row.Id].GetBool();
    });
  };
  const auto useUp = [] {
    JsonValue asked = JsonValue::Object();
    int latest = 0;
    for (const auto& row : ConfigTableLoader::GetCheckLoginConfigs()) {
      const bool isReached = row.Retention <= GlobalData::retentionDayCount;
      asked.Set(row.Id, isReached);
      latest = isReached ? std::max(latest, int(row.Retention)) : latest;
    }
    GlobalData::CheckToLoginConfig = ToJson(asked);
    StatisticsHelper::Send_AutoShowLogin(latest);
  };
  PopUITaskMananger::Instance()->QueueWhenDue(
      {.window = std::string(Panel_AccountLoginChoice::className), .isDue = isDue, .useUp = useUp});
}

}  // namespace vessa
