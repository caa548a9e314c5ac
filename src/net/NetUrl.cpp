#include "net/NetUrl.h"

#include "net/CDNTestManager.h"

namespace vessa {

std::string NetUrl::WithScheme(const std::string& host)
{
  const bool isLoopback = host.starts_with("127.") && host.find(':') != host.npos;
  return (isLoopback ? "http://" : "https://") + host;
}

NetUrl NetUrl::OnCdn(std::string path)
{
  NetUrl url = Full(std::move(path));
  url.m_isUseCDN = true;
  return url;
}

NetUrl NetUrl::Full(std::string content)
{
  NetUrl url;
  url.m_urlContent = std::move(content);
  return url;
}

std::string NetUrl::GetCurrentUrl() const
{
  if (!m_isUseCDN)
    return m_urlContent;
  const auto hosts = CDNTestManager::GetHosts();
  return WithScheme(hosts[m_attempt % hosts.size()]) + m_urlContent;
}

}  // namespace vessa
