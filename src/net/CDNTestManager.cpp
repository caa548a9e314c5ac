#include "net/CDNTestManager.h"

#include <algorithm>
#include <cctype>

#include "data/GamePrefs.h"
#include "data/ServerConfigHelper.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include "framework/events/Common.h"
#include "framework/tools/ParseHelper.h"

namespace vessa {

static constexpr const char* savedHosts = "__CDNTestUrlSaveKey";

static bool IsHostName(std::string_view text)
{
  const auto isLabel = [](std::string_view label) {
    return !label.empty() && label.size() < 64 && label.front() != '-' && label.back() != '-' &&
           std::ranges::all_of(label,
                               [](unsigned char c) { return (c < 128 && std::isalnum(c)) || c == '-'; });
  };
  const auto labels = ParseHelper::Split(text, '.');
  return labels.size() > 1 && text.size() < 254 && std::ranges::all_of(labels, isLabel);
}

static std::vector<std::string> ReadHosts(std::string_view text)
{
  std::vector<std::string> hosts;
  for (const std::string_view part : ParseHelper::Split(text, ',')) {
    if (const std::string_view host = ParseHelper::Trim(part); IsHostName(host))
      hosts.emplace_back(host);
  }
  return hosts;
}

void CDNTestManager::OnInit()
{
  const std::string saved = GamePrefs::GetString(savedHosts);
  m_hosts = ReadHosts(saved);
  if (!saved.empty())
    Log::Info("<color=#00FFFF>本地缓存的cdn测试配置:" + saved + "</color>");
  GameResponse::Common::onRefreshNetGlobalConfig.Subscribe(this, &CDNTestManager::OnRefreshNetGlobalConfig);
}

// Takes the hosts from the server's switches. A text without a valid host name is ignored.
void CDNTestManager::OnRefreshNetGlobalConfig()
{
  const auto named = ServerConfigHelper::GetCDNTestScheme();
  auto hosts = ReadHosts(named.value_or(""));
  if ((named && hosts.empty()) || hosts == m_hosts)
    return;
  m_hosts = std::move(hosts);
  const std::string text = ParseHelper::ParseListToString(m_hosts, ",");
  GamePrefs::SetString(savedHosts, text);
  GamePrefs::Save();
  Log::Info("<color=#00FFFF>使用网络获取的cdn测试配置:" + text + "</color>");
}

std::vector<std::string> CDNTestManager::GetHosts()
{
  const CDNTestManager* const manager = InstanceNotAutoCreate();
  if (manager && !manager->m_hosts.empty())
    return manager->m_hosts;
  return {Settings::Get("cdn-host"), Settings::Get("cdn-host-2")};
}

}  // namespace vessa
