#include "app/notifications/NotificationCenter.h"

#include "config/Texts.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/events/NetLoad.h"
#include "framework/tools/ParseHelper.h"
#include "sdk/GameUtilSDK.h"
#include "sdk/SDKManager.h"

namespace vessa {

namespace {

// Passes the server's schedule of notifications to the phone.
struct Listener : Tracked {
  // Uses only the first schedule of a run. A later one is used from the next start.
  void OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args)
  {
    const auto config = args.globalConfig.find("notification");
    if (m_hasSchedule || config == args.globalConfig.end() || config->second.empty())
      return;
    m_hasSchedule = true;
    const std::vector<NotifInfo> schedule = NotificationCenter::Parse(config->second);
    if (schedule.empty())
      return;
    if (GameUtil::IsIOS())
      PushManager::Instance()->RegisterPush(schedule);
    else
      SDKManager::Instance()->OpenPush(ToJson(schedule));
  }

  bool m_hasSchedule = false;
};
PerRun<Listener> listener;

}  // namespace

void NotificationCenter::Init()
{
  GameResponse::NetLoad::onFinishLoadGroupConfig.Subscribe(&*listener, &Listener::OnFinishLoadGroupConfig);
}

// Skips entries with an invalid hour, and days with an incomplete entry.
std::vector<NotifInfo> NotificationCenter::Parse(std::string_view config)
{
  std::vector<NotifInfo> schedule;
  const auto groups = ParseHelper::Split(config, '|');
  for (std::size_t day = 0; day < groups.size(); ++day) {
    const auto items = ParseHelper::Split(groups[day], ',');
    if (items.size() % 3 != 0)
      continue;
    for (std::size_t i = 0; i < items.size(); i += 3) {
      const int hour = ParseHelper::TryParseInt(items[i], -1);
      if (hour < 0 || hour > 23) {
        Log::Error("parse notify error: " + std::string(config));
        continue;
      }
      schedule.push_back({int(day), hour, DataHelper::GetLocalizationText(std::string(items[i + 1])),
                          DataHelper::GetLocalizationText(std::string(items[i + 2]))});
    }
  }
  return schedule;
}

}  // namespace vessa
