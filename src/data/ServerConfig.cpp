#include "data/ServerConfig.h"

#include "data/DataHelper.h"
#include "framework/events/Common.h"
#include "framework/events/NetLoad.h"
#include "sdk/SDKManager.h"

namespace vessa {

void ServerConfig::OnInit()
{
  GameResponse::NetLoad::onFinishLoadGroupConfig.Subscribe(this, &ServerConfig::OnFinishLoadGroupConfig);
}

std::optional<std::string> ServerConfig::GetConfig(const std::string& key) const
{
  const auto found = m_configDic.find(key);
  return found == m_configDic.end() ? std::nullopt : std::optional(found->second);
}

void ServerConfig::OnFinishLoadGroupConfig(const FinishLoadGroupConfigArgs& args)
{
  const DateTime today = DataHelper::GetDate();
  if (std::exchange(m_day, today) != today)
    m_configDic.clear();
  for (const auto& [key, value] : args.globalConfig)
    m_configDic.insert_or_assign(key, value);
  m_isReceivedConfig = true;
  if (SDKManager* const sdk = SDKManager::Instance())
    sdk->SetB2BFlag(true);
  GameResponse::Common::onRefreshNetGlobalConfig.Raise({});
}

}  // namespace vessa
