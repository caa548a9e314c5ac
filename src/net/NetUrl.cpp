#include "net/NetUrl.h"

#include "engine/Settings.h"
#include "framework/Engine.h"

namespace vessa {

static std::string GetHost(int index)
{
  return Settings::Get(index == 0 ? "cdn-host" : "cdn-host-2");
}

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
  return m_isUseCDN ? WithScheme(GetHost(m_currentCDNIndex)) + m_urlContent : m_urlContent;
}

void NetUrl::ChangeCDN()
{
  if (m_isUseCDN)
    m_currentCDNIndex = 1 - m_currentCDNIndex;
}

}  // namespace vessa
